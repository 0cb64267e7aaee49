namespace Vantrel.Game.UI;

/// <summary>The local player's bag.</summary>
public class UINonEquipItems : UICharacterItems
{
    private PlayerWatch? watch;

    private PlayerWatch Watch => watch ??= new PlayerWatch(this, PlayerParts.NonEquipItems, UpdateOwningCharacterData);

    public void UpdateOwningCharacterData()
    {
        if (BasePlayerCharacterController.OwningCharacter is { } player)
            UpdateData(player);
    }

    public void UpdateData(ICharacterData character) => UpdateData(character, character.NonEquipItems);

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateOwningCharacterData();
        Watch.Begin();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Watch.End();
    }
}
