namespace Vantrel.Game.UI;

/// <summary>
/// The character sheet. It follows the local player unless set to show another character or a saved record.
/// </summary>
public class UICharacter : UISelectionEntry<ICharacterData>
{
    public UILocaleKeySetting formatKeyName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeyStatPoint = UIFormatKeys.UI_FORMAT_STAT_POINTS;
    public UILocaleKeySetting formatKeySkillPoint = UIFormatKeys.UI_FORMAT_SKILL_POINTS;
    public UILocaleKeySetting formatKeyGold = UIFormatKeys.UI_FORMAT_GOLD;

    /// <summary>For weight and slots, {0}: the amount in use, {1}: the limit.</summary>
    public UILocaleKeySetting formatKeyWeightLimitStats = UIFormatKeys.UI_FORMAT_CURRENT_WEIGHT;
    public UILocaleKeySetting formatKeySlotLimitStats = UIFormatKeys.UI_FORMAT_CURRENT_SLOT;

    /// <summary>{0}: the minimum, {1}: the maximum.</summary>
    public UILocaleKeySetting formatKeyWeaponDamage = UIFormatKeys.UI_FORMAT_DAMAGE_AMOUNT;
    public TextWrapper? uiTextName;
    public TextWrapper? uiTextLevel;
    public UIGageValue? uiGageExp;
    public UIGageValue? uiGageHp;
    public UIGageValue? uiGageMp;
    public UIGageValue? uiGageStamina;
    public UIGageValue? uiGageFood;
    public UIGageValue? uiGageWater;
    public TextWrapper? uiTextStatPoint;
    public TextWrapper? uiTextSkillPoint;
    public TextWrapper? uiTextGold;
    public TextWrapper? uiTextWeightLimit;
    public TextWrapper? uiTextSlotLimit;

    /// <summary>A line for each hand that holds a weapon; the default weapon's damage when unarmed.</summary>
    public TextWrapper? uiTextWeaponDamages;
    public UIDamageElementAmounts? uiRightHandDamages;
    public UIDamageElementAmounts? uiLeftHandDamages;
    public UICharacterStats? uiCharacterStats;
    public UICharacterBuffs? uiCharacterBuffs;
    public UIResistanceAmounts? uiCharacterResistances;
    public UIDamageElementAmounts? uiCharacterElementalDamages;
    public UIArmorAmounts? uiCharacterArmors;
    public List<UICharacterAttributePair> uiCharacterAttributes = [];
    public List<UICharacterCurrencyPair> uiCharacterCurrencies = [];
    public UICharacterClass? uiCharacterClass;

    // Whether the displayed values include buffs.
    public bool showStatsWithBuffs;
    public bool showAttributeWithBuffs;
    public bool showResistanceWithBuffs;
    public bool showArmorWithBuffs;
    public bool showDamageWithBuffs;

    [Authored] private bool notForOwningCharacter;

    /// <summary>Set it before showing another character, or the sheet reverts to the local player.</summary>
    public bool NotForOwningCharacter
    {
        get => notForOwningCharacter;
        set
        {
            notForOwningCharacter = value;
            ShownPlayer.Follow();
        }
    }

    public Dictionary<Attribute, UICharacterAttribute> CacheUICharacterAttributes =>
        field ??= MakeTable(uiCharacterAttributes.Select(static pair => (pair.attribute, pair.ui)));

    public Dictionary<Currency, UICharacterCurrency> CacheUICharacterCurrencies =>
        field ??= MakeTable(uiCharacterCurrencies.Select(static pair => (pair.currency, pair.ui)));

    private ShownPlayer ShownPlayer => field ??= new ShownPlayer(
        this,
        PlayerParts.Class | PlayerParts.Level | PlayerParts.Weapons | PlayerParts.Attributes | PlayerParts.Skills
            | PlayerParts.Summons | PlayerParts.Buffs | PlayerParts.EquipItems | PlayerParts.NonEquipItems
            | PlayerParts.Currencies,
        player => Data = player,
        () => notForOwningCharacter);

    public void UpdateOwningCharacterData() => ShownPlayer.Refill();

    protected override void OnActivated()
    {
        ShownPlayer.Begin();
        base.OnActivated();
    }

    protected override void OnDeactivated()
    {
        ShownPlayer.End();
        base.OnDeactivated();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        var caches = Data.GetCaches();
        uiGageHp?.Update(Data?.CurrentHp ?? 0, caches?.MaxHp ?? 0);
        uiGageMp?.Update(Data?.CurrentMp ?? 0, caches?.MaxMp ?? 0);
        uiGageStamina?.Update(Data?.CurrentStamina ?? 0, caches?.MaxStamina ?? 0);
        uiGageFood?.Update(Data?.CurrentFood ?? 0, caches?.MaxFood ?? 0);
        uiGageWater?.Update(Data?.CurrentWater ?? 0, caches?.MaxWater ?? 0);
    }

    protected override void UpdateUI()
    {
        var player = Data as IPlayerCharacterData;
        uiTextName?.text = formatKeyName.Format(ShownName.Of(Data, Data?.Title ?? LanguageManager.GetUnknowTitle()));
        uiTextLevel?.text = formatKeyLevel.Format((Data?.Level ?? 1).ToText());
        uiGageExp?.UpdateExp(Data?.Level ?? 0, Data?.Exp ?? 0, GameInstance.Singleton.ExpTree);
        uiTextStatPoint?.text = formatKeyStatPoint.Format((player?.StatPoint ?? 0).ToText());
        uiTextSkillPoint?.text = formatKeySkillPoint.Format((player?.SkillPoint ?? 0).ToText());
        uiTextGold?.text = formatKeyGold.Format((player?.Gold ?? 0).ToText());
        uiCharacterClass?.Data = Data.GetDatabase();
    }

    protected override void UpdateData()
    {
        if (Data is not { } character)
            return;
        var skills = character.GetSkills(sumWithEquipments: true);
        var stats = character.GetStats(true, showStatsWithBuffs, showStatsWithBuffs ? skills : null);
        var attributes = character.GetAttributes(true, showAttributeWithBuffs, showAttributeWithBuffs ? skills : null);
        var resistances = character.GetResistances(true, showResistanceWithBuffs, showResistanceWithBuffs ? skills : null);
        var armors = character.GetArmors(true, showArmorWithBuffs, showArmorWithBuffs ? skills : null);
        var damages = character.GetIncreaseDamages(true, showDamageWithBuffs, showDamageWithBuffs ? skills : null);
        character.GetEquipmentSetBonus(ref stats, attributes, resistances, armors, damages, skills, [], combine: true);

        var caches = character.GetCaches()!;
        uiTextWeightLimit?.text =
            formatKeyWeightLimitStats.Format(caches.TotalItemWeight.ToText("N2"), caches.LimitItemWeight.ToText("N2"));
        uiTextSlotLimit?.text = formatKeySlotLimitStats.Format(caches.TotalItemSlot.ToText(), caches.LimitItemSlot.ToText());
        ShowWeapons(character, damages);
        uiCharacterStats?.As(UICharacterStats.DisplayType.Simple).Data = stats;
        uiCharacterResistances?.isBonus = false;
        uiCharacterResistances?.Data = resistances;
        uiCharacterElementalDamages?.isBonus = false;
        uiCharacterElementalDamages?.Data = damages;
        uiCharacterArmors?.isBonus = false;
        uiCharacterArmors?.Data = armors;
        ShowAttributes(character, attributes);
        if (character is IPlayerCharacterData player)
            ShowCurrencies(player);
        uiCharacterBuffs?.UpdateData(character);
    }

    /// <summary>The first entry for a key counts.</summary>
    private static Dictionary<TKey, TUI> MakeTable<TKey, TUI>(IEnumerable<(TKey? Key, TUI? Entry)> pairs)
        where TKey : class where TUI : class
    {
        var table = new Dictionary<TKey, TUI>();
        foreach (var (key, entry) in pairs)
        {
            if (key != null && entry != null)
                table.TryAdd(key, entry);
        }
        return table;
    }

    private void ShowWeapons(ICharacterData character, Dictionary<DamageElement, MinMaxFloat> damages)
    {
        var right = AddWeapon(character, character.EquipWeapons.rightHand, damages);
        var left = AddWeapon(character, character.EquipWeapons.leftHand, damages);
        uiRightHandDamages?.isBonus = false;
        uiRightHandDamages?.ShowIf(right != null, right);
        uiLeftHandDamages?.isBonus = false;
        uiLeftHandDamages?.ShowIf(left != null, left);
        if (uiTextWeaponDamages == null)
            return;
        var hands = new[] { right, left }.Where(static hand => hand != null).Select(GameDataHelpers.GetSumDamages)
            .DefaultIfEmpty(GameInstance.Singleton.DefaultWeaponItem.GetDamageAmount(1, 1, character).Amount);
        uiTextWeaponDamages.text =
            string.Join("\n", hands.Select(sum => formatKeyWeaponDamage.Format(sum.min.ToText(), sum.max.ToText())));
    }

    /// <summary>The hand's total damage; null for a hand without a weapon.</summary>
    private static Dictionary<DamageElement, MinMaxFloat>? AddWeapon(
        ICharacterData character, CharacterItem item, Dictionary<DamageElement, MinMaxFloat> damages)
    {
        if (item.IsEmptySlot() || item.GetWeaponItem() == null)
            return null;
        var (element, amount) = item.GetDamageAmount(character);
        return GameDataHelpers.CombineDamages(new Dictionary<DamageElement, MinMaxFloat>(damages), element, amount);
    }

    private void ShowAttributes(ICharacterData character, Dictionary<Attribute, float> amounts)
    {
        foreach (var (attribute, entry) in CacheUICharacterAttributes)
        {
            int index = character.IndexOfAttribute(attribute.DataId);
            var record = index < 0 ? CharacterAttribute.Create(attribute, 0) : character.Attributes[index];
            entry.Setup(new UICharacterAttributeData(record, amounts.GetValueOrDefault(attribute)), character, index);
            entry.Show();
        }
    }

    private void ShowCurrencies(IPlayerCharacterData player)
    {
        foreach (var (currency, entry) in CacheUICharacterCurrencies)
        {
            int index = player.IndexOfCurrency(currency.DataId);
            var record = index < 0 ? CharacterCurrency.Create(currency, 0) : player.Currencies[index];
            entry.Setup(new UICharacterCurrencyData(record), player, index);
            entry.Show();
        }
    }
}

/// <summary>Where the sheet shows one attribute.</summary>
public struct UICharacterAttributePair
{
    public Attribute? attribute;
    public UICharacterAttribute? ui;
}

public struct UICharacterCurrencyPair
{
    public Currency? currency;
    public UICharacterCurrency? ui;
}

public sealed class CharacterDataEvent : ContentEvent<ICharacterData>;

public sealed class UICharacterEvent : ContentEvent<UICharacter>;

public sealed class UICharacterSelectionManager
    : UISelectionManager<ICharacterData, UICharacter, CharacterDataEvent, UICharacterEvent>;
