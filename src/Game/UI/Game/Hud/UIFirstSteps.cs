namespace Vantrel.Game.UI;

/// <summary>Tells who has just come into the world how to walk, until that is done.</summary>
public sealed class UIFirstSteps : Component
{
    /// <summary>How far one has to go.</summary>
    private const float WAY = 2;

    public SceneObject? signs;

    private Vector3? start;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player || !signs.IsAlive())
            return;
        start ??= player.Transform.Position;
        bool isNew = player is { Level: 1, Exp: 0 } && Vector3.Distance(player.Transform.Position, start.Value) < WAY;
        signs.SetActive(isNew);
        IsEnabled = isNew;
    }
}
