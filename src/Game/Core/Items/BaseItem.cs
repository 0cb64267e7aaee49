namespace Vantrel.Game.Core;

/// <summary>Base of all inventory items.</summary>
public abstract partial class BaseItem : BaseGameData, IItem
{
    public SceneObject? dropModel;
    public int sellPrice;
    public float weight;
    public short maxStack = 1;

    /// <summary>Its rarity, with what refining and repairing cost. None: it can be neither refined nor repaired.</summary>
    public ItemRefine? itemRefine;

    /// <summary>Seconds for which a new piece of equipment is locked.</summary>
    public float lockDuration;

    /// <summary>For each one that is dismantled.</summary>
    public int dismantleReturnGold;
    public List<ItemAmount> dismantleReturnItems = [];

    /// <summary>In the colour of its rarity, when that has one.</summary>
    public override string Title =>
        ItemRefine is { titleColor.A: not 0 } ? ItemRefine.Colored(base.Title) : base.Title;

    public virtual string RarityTitle => ItemRefine == null ? "Normal" : ItemRefine.Colored(ItemRefine.Title);

    /// <summary>The name of its item type; weapons and armour return their own type's title.</summary>
    public virtual string TypeTitle => LanguageManager.GetText(ItemType switch
    {
        ItemType.Junk => "UI_ITEM_TYPE_JUNK",
        ItemType.Shield => "UI_ITEM_TYPE_SHIELD",
        ItemType.Potion => "UI_ITEM_TYPE_POTION",
        ItemType.Ammo => "UI_ITEM_TYPE_AMMO",
        ItemType.Building => "UI_ITEM_TYPE_BUILDING",
        ItemType.Pet => "UI_ITEM_TYPE_PET",
        ItemType.SocketEnhancer => "UI_ITEM_TYPE_SOCKET_ENHANCER",
        ItemType.Mount => "UI_ITEM_TYPE_MOUNT",
        ItemType.Skill => "UI_ITEM_TYPE_SKILL",
        _ => "",
    }, "");

    public abstract ItemType ItemType { get; }

    public virtual int MaxLevel => ItemRefine is { levels.Count: > 0 } ? ItemRefine.levels.Count : 1;

    public virtual SceneObject? DropModel => dropModel;

    public virtual int SellPrice => sellPrice;

    public virtual float Weight => weight;

    public virtual short MaxStack => maxStack;

    public virtual ItemRefine? ItemRefine => itemRefine;

    public virtual float LockDuration => lockDuration;

    public virtual int DismantleReturnGold => dismantleReturnGold;

    public virtual List<ItemAmount> DismantleReturnItems => dismantleReturnItems;

    /// <summary>Equipment, pets and mounts have per-instance state, so they never stack.</summary>
    public override bool Validate()
    {
        bool isSingle = ItemType is ItemType.Armor or ItemType.Weapon or ItemType.Shield or ItemType.Pet or ItemType.Mount;
        if (maxStack == 1 || maxStack > 1 && !isSingle)
            return false;
        if (maxStack < 1)
            NetLog.Warning(this, $"A stack holds at least 1, not {maxStack}: set maxStack.");
        maxStack = 1;
        return true;
    }

    /// <summary>
    /// Registers its refine materials and dismantle returns too: an unregistered item would count as an empty slot.
    /// </summary>
    public override void PrepareRelatesData()
    {
        GameInstance.AddItems(DismantleReturnItems);
        GameInstance.AddItems(ItemRefine?.levels.SelectMany(level => level.requireItems));
    }
}
