namespace Vantrel.Game.Core;

/// <summary>For those who have it in their bag.</summary>
public sealed class CarriesItemCondition : NpcDialogConditionData
{
    public ItemAmount itemAmount;

    public override bool Invoke(IPlayerCharacterData character) =>
        itemAmount.item != null && character.CountNonEquipItems(itemAmount.item.DataId) >= itemAmount.amount;
}
