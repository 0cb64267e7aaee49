namespace Vantrel.Game.Core;

/// <summary>For the sockets of equipment.</summary>
public class SocketEnhancerItem : BaseItem, ISocketEnhancerItem
{
    public EquipmentBonus socketEnhanceEffect = new();

    public override ItemType ItemType => ItemType.SocketEnhancer;

    public virtual EquipmentBonus SocketEnhanceEffect => socketEnhanceEffect;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        SocketEnhanceEffect.PrepareRelatesData();
    }
}
