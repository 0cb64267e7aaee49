namespace Vantrel.Game.Core;

/// <summary>Passes when the player has that amount of the item in the inventory.</summary>
public sealed class CarriesItemCondition : NpcDialogConditionData
{
    public ItemAmount itemAmount;

    public override bool Invoke(IPlayerCharacterData character) =>
        itemAmount.item != null && character.CountNonEquipItems(itemAmount.item.DataId) >= itemAmount.amount;
}
