namespace Vantrel.Game.Core;

/// <summary>For the left hand.</summary>
public class ShieldItem : BaseDefendEquipmentItem, IShieldItem
{
    public override ItemType ItemType => ItemType.Shield;
}
