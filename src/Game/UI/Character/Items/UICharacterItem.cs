namespace Vantrel.Game.UI;

/// <summary>
/// The entry with which every screen shows an item: inventory slot, equipment slot, reward or details window. It fills
/// the widgets that its layout has, and raises events for the item's state.
/// </summary>
public partial class UICharacterItem : UIDataForCharacter<UICharacterItemData>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyRarityTitle = UIFormatKeys.UI_FORMAT_ITEM_RARITY;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeyRefineLevel = UIFormatKeys.UI_FORMAT_ITEM_REFINE_LEVEL;
    public UILocaleKeySetting formatKeyTitleWithRefineLevel = UIFormatKeys.UI_FORMAT_ITEM_TITLE_WITH_REFINE_LEVEL;
    public UILocaleKeySetting formatKeySellPrice = UIFormatKeys.UI_FORMAT_SELL_PRICE;
    public UILocaleKeySetting formatKeyStack = UIFormatKeys.UI_FORMAT_ITEM_STACK;
    public UILocaleKeySetting formatKeyDurability = UIFormatKeys.UI_FORMAT_ITEM_DURABILITY;
    public UILocaleKeySetting formatKeyWeight = UIFormatKeys.UI_FORMAT_WEIGHT;
    public UILocaleKeySetting formatKeyExp = UIFormatKeys.UI_FORMAT_CURRENT_EXP;
    public UILocaleKeySetting formatKeyLockRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyBuilding = UIFormatKeys.UI_FORMAT_ITEM_BUILDING;
    public UILocaleKeySetting formatKeyPet = UIFormatKeys.UI_FORMAT_ITEM_PET;
    public UILocaleKeySetting formatKeyMount = UIFormatKeys.UI_FORMAT_ITEM_MOUNT;
    public UILocaleKeySetting formatKeySkill = UIFormatKeys.UI_FORMAT_ITEM_SKILL;
    public UILocaleKeySetting formatKeyItemType = UIFormatKeys.UI_FORMAT_ITEM_TYPE;

    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextRarity;
    public TextWrapper? uiTextLevel;
    public Image? imageIcon;
    public Image? imageRarity;
    public TextWrapper? uiTextItemType;
    public TextWrapper? uiTextSellPrice;
    public TextWrapper? uiTextStack;
    public TextWrapper? uiTextDurability;
    public TextWrapper? uiTextWeight;
    public TextWrapper? uiTextExp;
    public TextWrapper? uiTextLockRemainsDuration;
    public UIEquipmentItemRequirement? uiRequirement;
    public UICharacterStats? uiIncreaseStats;
    public UICharacterStats? uiIncreaseStatsRate;
    public UIAttributeAmounts? uiIncreaseAttributes;
    public UIAttributeAmounts? uiIncreaseAttributesRate;
    public UIResistanceAmounts? uiIncreaseResistances;
    public UIArmorAmounts? uiIncreaseArmors;
    public UIDamageElementAmounts? uiIncreaseDamages;
    public UISkillLevels? uiIncreaseSkillLevels;
    public UIEquipmentSet? uiEquipmentSet;
    public UIEquipmentSockets? uiEquipmentSockets;
    public UIRefineItem? uiRefineItem;
    public UIDismantleItem? uiDismantleItem;
    public UIRepairItem? uiRepairItem;
    public UIArmorAmount? uiArmorAmount;
    public UIDamageElementAmount? uiDamageAmount;
    public TextWrapper? uiTextBuilding;
    public TextWrapper? uiTextPet;
    public TextWrapper? uiTextMount;
    public TextWrapper? uiTextSkill;

    /// <summary>The potion's buff.</summary>
    public UIBuff? uiPotionBuff;

    /// <summary>Entries that mirror this one's item.</summary>
    public List<UICharacterItem?> clones = [];

    /// <summary>The item as it would be one level higher.</summary>
    public UICharacterItem? uiNextLevelItem;

    /// <summary>Entries for the equipped items that this one is compared with.</summary>
    public List<UICharacterItem?> uiComparingEquipments = [];
    public bool showAmountWhenMaxIsOne;

    /// <summary>"Lv: 3" instead of "+2".</summary>
    public bool showLevelAsDefault;
    public bool dontAppendRefineLevelToTitle;

    private ShownCountdown lockRemains;
    private PlayerWatch? wornItems;

    public CharacterItem? CharacterItem => Data.characterItem;

    /// <summary>The displayed level.</summary>
    public short Level => Data.targetLevel;

    public InventoryType InventoryType => Data.inventoryType;

    public BaseItem? Item => Filled?.GetItem();

    // These accessors are null for an empty slot or another kind of item.
    public IUsableItem? UsableItem => Filled?.GetUsableItem();
    public IEquipmentItem? EquipmentItem => Filled?.GetEquipmentItem();
    public IArmorItem? ArmorItem => Filled?.GetArmorItem();
    public IShieldItem? ShieldItem => Filled?.GetShieldItem();
    public IDefendEquipmentItem? DefendItem => Filled?.GetDefendItem();
    public IWeaponItem? WeaponItem => Filled?.GetWeaponItem();
    public IPotionItem? PotionItem => Filled?.GetPotionItem();
    public IAmmoItem? AmmoItem => Filled?.GetAmmoItem();
    public IBuildingItem? BuildingItem => Filled?.GetBuildingItem();
    public IPetItem? PetItem => Filled?.GetPetItem();
    public ISocketEnhancerItem? SocketEnhancerItem => Filled?.GetSocketEnhancerItem();
    public IMountItem? MountItem => Filled?.GetMountItem();
    public ISkillItem? SkillItem => Filled?.GetSkillItem();

    /// <summary>It lies on the ground, where it costs nothing to take another one than was meant.</summary>
    public bool IsOnGround { get; set; }

    public override object? Subject => IsOnGround ? null : RecordId;

    /// <summary>Null for an empty slot.</summary>
    internal string? RecordId => Filled?.id;

    /// <summary>Null for an empty slot.</summary>
    private CharacterItem? Filled => CharacterItem.NotEmptySlot() ? CharacterItem : null;

    /// <summary>Details also tell of what is worn now, which may change beside them.</summary>
    protected override void OnActivated()
    {
        base.OnActivated();
        if (uiComparingEquipments.Count == 0)
            return;
        wornItems ??= new PlayerWatch(this, PlayerParts.Weapons | PlayerParts.EquipItems, () =>
        {
            ShowBonuses();
            ShowComparison();
        });
        wornItems.Begin();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        lockRemains.Run(
            CharacterItem?.lockRemainsDuration ?? 0, World.DeltaTime, 0, default,
            (uiTextLockRemainsDuration, formatKeyLockRemainsDuration));
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        wornItems?.End();
        lockRemains.Start(0);
    }
}

public struct UICharacterItemData(CharacterItem characterItem, short targetLevel, InventoryType inventoryType)
{
    /// <summary>It may be an empty slot.</summary>
    public CharacterItem? characterItem = characterItem;

    /// <summary>Above the item's own level for a preview of the next one.</summary>
    public short targetLevel = targetLevel;
    public InventoryType inventoryType = inventoryType;

    public UICharacterItemData(CharacterItem characterItem, InventoryType inventoryType)
        : this(characterItem, characterItem.level, inventoryType) { }

    /// <summary>For an item that no character owns, such as a shop's offer.</summary>
    public UICharacterItemData(BaseItem item, short targetLevel, InventoryType inventoryType)
        : this(CharacterItem.Create(item, targetLevel), targetLevel, inventoryType) { }
}

public sealed class CharacterItemEvent : ContentEvent<UICharacterItemData>;

public sealed class UICharacterItemEvent : ContentEvent<UICharacterItem>;

public sealed class UICharacterItemSelectionManager
    : UISelectionManager<UICharacterItemData, UICharacterItem, CharacterItemEvent, UICharacterItemEvent>;
