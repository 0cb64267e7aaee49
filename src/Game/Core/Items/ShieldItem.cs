namespace Vantrel.Game.Core;

/// <summary>For the left hand.</summary>
public sealed class ShieldItem : BaseDefendEquipmentItem, IShieldItem
{
    public override ItemType ItemType => ItemType.Shield;
}
