namespace Vantrel.Game.UI;

/// <summary>Keeps a panel showing the local player's character.</summary>
/// <param name="isOther">True while the panel shows another character, which its caller supplies.</param>
internal sealed class ShownPlayer(
    UIBase panel, PlayerParts parts, Action<BasePlayerCharacterEntity> show, Func<bool>? isOther = null)
{
    private PlayerWatch Watch => field ??= new PlayerWatch(panel, parts, Refill);

    private bool IsOther => isOther?.Invoke() == true;

    /// <summary>Call when the panel is activated.</summary>
    public void Begin()
    {
        Refill();
        Follow();
    }

    public void End() => Watch.End();

    /// <summary>Call again when the panel's choice between the player and another character changes.</summary>
    public void Follow() => Watch.Begin(!IsOther);

    public void Refill()
    {
        if (!IsOther && BasePlayerCharacterController.OwningCharacter is { } player)
            show(player);
    }
}
