namespace Vantrel.Game.UI;

/// <summary>The local player's bag.</summary>
public class UINonEquipItems : UICharacterItems
{
    private ShownPlayer ShownPlayer => field ??= new ShownPlayer(this, PlayerParts.NonEquipItems, UpdateData);

    public void UpdateOwningCharacterData() => ShownPlayer.Refill();

    public void UpdateData(ICharacterData character) => UpdateData(character, character.NonEquipItems);

    protected override void OnActivated()
    {
        base.OnActivated();
        ShownPlayer.Begin();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ShownPlayer.End();
    }
}
