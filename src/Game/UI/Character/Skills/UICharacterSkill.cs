namespace Vantrel.Game.UI;

/// <summary>One skill at one level: in the player's list, on the hotkey bar, or with all details in a window.</summary>
public class UICharacterSkill : UIDataForCharacter<UICharacterSkillData>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public UILocaleKeySetting formatKeyAvailableWeapons = UIFormatKeys.UI_FORMAT_AVAILABLE_WEAPONS;
    public UILocaleKeySetting formatKeyConsumeHp = UIFormatKeys.UI_FORMAT_CONSUME_HP;
    public UILocaleKeySetting formatKeyConsumeMp = UIFormatKeys.UI_FORMAT_CONSUME_MP;
    public UILocaleKeySetting formatKeyConsumeStamina = UIFormatKeys.UI_FORMAT_CONSUME_STAMINA;
    public UILocaleKeySetting formatKeyCoolDownDuration = UIFormatKeys.UI_FORMAT_SKILL_COOLDOWN_DURATION;
    public UILocaleKeySetting formatKeyCoolDownRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;

    /// <summary>{0}: the monster, {1}: its level, {2}: the amount per use, {3}: the maximum amount, {4}: seconds.</summary>
    public UILocaleKeySetting formatKeySummon = UIFormatKeys.UI_FORMAT_SKILL_SUMMON;
    public UILocaleKeySetting formatKeyMount = UIFormatKeys.UI_FORMAT_SKILL_MOUNT;
    public UILocaleKeySetting formatKeySkillType = UIFormatKeys.UI_FORMAT_SKILL_TYPE;

    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextLevel;
    public Image? imageIcon;
    public TextWrapper? uiTextSkillType;
    public TextWrapper? uiTextAvailableWeapons;
    public TextWrapper? uiTextConsumeHp;
    public TextWrapper? uiTextConsumeMp;
    public TextWrapper? uiTextConsumeStamina;
    public TextWrapper? uiTextCoolDownDuration;
    public TextWrapper? uiTextCoolDownRemainsDuration;

    /// <summary>Empties as the time runs out.</summary>
    public Image? imageCoolDownGage;
    public UISkillRequirement? uiRequirement;
    public TextWrapper? uiTextSummon;
    public TextWrapper? uiTextMount;
    public UICraftItem? uiCraftItem;
    public UIDamageElementAmount? uiDamageAmount;
    public UIDamageElementInflictions? uiDamageInflictions;
    public UIDamageElementAmounts? uiAdditionalDamageAmounts;
    public UIBuff? uiSkillBuff;
    public UIBuff? uiSkillDebuff;
    public ContentEvent onSetLevelZeroData = new();
    public ContentEvent onSetNonLevelZeroData = new();

    // Whether the local player may spend a point on it now.
    public ContentEvent onAbleToLevelUp = new();
    public ContentEvent onUnableToLevelUp = new();

    /// <summary>Entries that mirror this one's skill.</summary>
    public List<UICharacterSkill?> clones = [];
    public UICharacterSkill? uiNextLevelSkill;

    private ShownCountdown coolDown;

    /// <summary>The skill whose cool-down is being counted; another skill must not inherit it.</summary>
    private BaseSkill? countedSkill;

    public CharacterSkill? CharacterSkill => Data.characterSkill;

    /// <summary>The displayed level.</summary>
    public short Level => Data.targetLevel;

    public BaseSkill? Skill => CharacterSkill?.GetSkill();

    private float ServerCoolDown
    {
        get
        {
            int index = Character == null || Skill == null
                ? -1
                : Character.IndexOfSkillUsage(Skill.DataId, SkillUsageType.Skill);
            return index < 0 ? 0 : Character!.SkillUsages[index].coolDownRemainsDuration;
        }
    }

    public void OnClickAdd()
    {
        if (Skill != null)
            OwningCharacter?.CallServerAddSkill(Skill.DataId);
    }

    protected override void UpdateData()
    {
        if (ServerCoolDown > 0 || countedSkill != Skill)
            coolDown.Start(ServerCoolDown);
        countedSkill = Skill;
        (Level < 1 ? onSetLevelZeroData : onSetNonLevelZeroData).Invoke();
        ShowIdentity();
        ShowCosts();
        ShowEffects();
        foreach (var clone in clones)
            clone?.Data = Data;
        if (uiNextLevelSkill == null)
            return;
        if (Skill == null || Skill.maxLevel >= 1 && Level >= Skill.maxLevel)
        {
            uiNextLevelSkill.Hide();
            return;
        }
        uiNextLevelSkill.Show();
        uiNextLevelSkill.Setup(new UICharacterSkillData(CharacterSkill!, (short)(Level + 1)), Character, IndexOfData);
    }

    protected override void UpdateUI()
    {
        bool isAble = IsOwningCharacter() && Skill?.CanLevelUp(OwningCharacter, CharacterSkill!.level, out _) == true;
        (isAble ? onAbleToLevelUp : onUnableToLevelUp).Invoke();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        coolDown.Run(
            ServerCoolDown, World.DeltaTime, Skill?.GetCoolDownDuration(Level) ?? 0,
            (uiTextCoolDownDuration, formatKeyCoolDownDuration),
            (uiTextCoolDownRemainsDuration, formatKeyCoolDownRemainsDuration), imageCoolDownGage);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        coolDown.Start(0);
    }

    private void ShowIdentity()
    {
        Skill.ShowTitle(uiTextTitle, formatKeyTitle);
        Skill.ShowDescription(uiTextDescription, formatKeyDescription);
        Skill.ShowIcon(imageIcon);
        uiTextLevel?.text = formatKeyLevel.Format(Level.ToText());
        uiTextSkillType?.text = formatKeySkillType.Format(Skill?.TypeTitle ?? LanguageManager.GetUnknowTitle());
        string weapons = Skill?.AvailableWeaponsText ?? "";
        uiTextAvailableWeapons?.ShowIf(weapons != "", formatKeyAvailableWeapons.Format(weapons));
    }

    private void ShowCosts()
    {
        ShowCost(uiTextConsumeHp, formatKeyConsumeHp, Skill?.GetConsumeHp(Level));
        ShowCost(uiTextConsumeMp, formatKeyConsumeMp, Skill?.GetConsumeMp(Level));
        ShowCost(uiTextConsumeStamina, formatKeyConsumeStamina, Skill?.GetConsumeStamina(Level));
        bool hasRequirements =
            Skill != null && (Skill.GetRequireCharacterLevel(Level) != 0 || Skill.CacheRequireSkillLevels.Count > 0);
        uiRequirement?.ShowIf(hasRequirements, Data);
    }

    private void ShowCost(TextWrapper? text, UILocaleKeySetting format, int? cost) =>
        text?.text = cost == null || Level < 1 ? LanguageManager.GetUnknowDescription() : format.Format(cost.Value.ToText());

    private void ShowEffects()
    {
        var summon = Skill?.IsActive == true ? Skill.GetSummon() : default;
        uiTextSummon?.ShowIf(summon.monsterEntity != null, formatKeySummon.Format(
            summon.monsterEntity?.Title, summon.level.GetAmount(Level).ToText(),
            summon.amountEachTime.GetAmount(Level).ToText(),
            summon.maxStack.GetAmount(Level).ToText(), summon.duration.GetAmount(Level).ToText()));
        var mount = Skill?.IsActive == true ? Skill.GetMount().mountEntity : null;
        uiTextMount?.ShowIf(mount != null, formatKeyMount.Format(mount?.Title));
        if (Skill?.IsCraftItem == true)
        {
            uiCraftItem?.Show();
            uiCraftItem?.Setup(CrafterType.Character, null, Skill.GetItemCraft());
        }
        else
            uiCraftItem?.Hide();

        ShowDamage(Character != null && Skill is { IsAttack: true } ? Skill : null);
        uiSkillBuff?.ShowIf(Skill is { IsBuff: true }, new UIBuffData(Skill?.GetBuff(), Level));
        uiSkillDebuff?.ShowIf(Skill is { IsDebuff: true }, new UIBuffData(Skill?.GetDebuff(), Level));
    }

    private void ShowDamage(BaseSkill? attack)
    {
        var (element, amount) = attack?.GetBaseAttackDamageAmount(Character!, Level, false) ?? default;
        uiDamageAmount?.ShowIf(attack != null, new UIDamageElementAmountData(element, amount));
        var inflictions = attack?.GetAttackWeaponDamageInflictions(Character!, Level);
        uiDamageInflictions?.ShowIf(inflictions?.Count > 0, inflictions);
        var additional = attack?.GetAttackAdditionalDamageAmounts(Character!, Level);
        uiAdditionalDamageAmounts?.isBonus = false;
        uiAdditionalDamageAmounts?.ShowIf(additional?.Count > 0, additional);
    }
}

public sealed class CharacterSkillEvent : ContentEvent<UICharacterSkillData>;

public sealed class UICharacterSkillEvent : ContentEvent<UICharacterSkill>;

public sealed class UICharacterSkillSelectionManager
    : UISelectionManager<UICharacterSkillData, UICharacterSkill, CharacterSkillEvent, UICharacterSkillEvent>;
