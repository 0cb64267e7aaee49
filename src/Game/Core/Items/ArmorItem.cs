namespace Vantrel.Game.Core;

public class ArmorItem : BaseDefendEquipmentItem, IArmorItem
{
    public ArmorType? armorType;

    /// <summary>Normally empty: the armour type's id is then used, by which the equipment screen finds its slots.</summary>
    public string equipPosition = "";

    public override ItemType ItemType => ItemType.Armor;

    public override string TypeTitle => ArmorType.Title;

    public virtual ArmorType ArmorType => armorType ?? GameInstance.Singleton.DefaultArmorType;

    public virtual string EquipPosition => equipPosition.Length > 0 ? equipPosition : ArmorType.Id;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddArmorTypes([armorType]);
    }
}
