namespace Vantrel.Game.Core;

/// <summary>A part of the body to cover.</summary>
public class ArmorType : BaseGameData
{
    /// <summary>How many pieces are worn at once, such as rings.</summary>
    public byte equippableSlots = 1;

    /// <summary>The fallback for armour items without a type.</summary>
    public static ArmorType GenerateDefaultArmorType() =>
        new() { Name = GameDataConst.UNKNOW_ARMOR_TYPE_ID, title = GameDataConst.UNKNOW_ARMOR_TYPE_TITLE };
}
