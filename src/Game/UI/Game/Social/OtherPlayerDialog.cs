namespace Vantrel.Game.UI;

/// <summary>A dialog about another player's character. It closes when that character is gone from this client.</summary>
public abstract class OtherPlayerDialog : UISelectionEntry<BasePlayerCharacterEntity>
{
    public UICharacter? uiAnotherCharacter;

    public override object? Subject => Data;

    protected static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    protected override void UpdateData()
    {
        uiAnotherCharacter?.NotForOwningCharacter = true;
        uiAnotherCharacter?.Data = Data;
    }

    protected override void UpdateUI()
    {
        if (!Data.IsAlive())
            Hide();
    }

    /// <summary>Sends the local player's request and closes.</summary>
    protected void Send(Action<BasePlayerCharacterEntity> request)
    {
        if (OwningCharacter is { } player)
            request(player);
        Hide();
    }
}
