namespace Vantrel.Game.UI;

/// <summary>One skill at one level: in the player's list, on the hotkey bar, or with all details in a window.</summary>
public class UICharacterSkill : SkillEntry<UICharacterSkillData>
{
    public UILocaleKeySetting formatKeyAvailableWeapons = UIFormatKeys.UI_FORMAT_AVAILABLE_WEAPONS;
    public UILocaleKeySetting formatKeyConsumeHp = UIFormatKeys.UI_FORMAT_CONSUME_HP;
    public UILocaleKeySetting formatKeyConsumeMp = UIFormatKeys.UI_FORMAT_CONSUME_MP;
    public UILocaleKeySetting formatKeyConsumeStamina = UIFormatKeys.UI_FORMAT_CONSUME_STAMINA;

    /// <summary>{0}: the monster, {1}: its level, {2}: the amount per use, {3}: the maximum amount, {4}: seconds.</summary>
    public UILocaleKeySetting formatKeySummon = UIFormatKeys.UI_FORMAT_SKILL_SUMMON;
    public UILocaleKeySetting formatKeyMount = UIFormatKeys.UI_FORMAT_SKILL_MOUNT;

    public TextWrapper? uiTextAvailableWeapons;
    public TextWrapper? uiTextConsumeHp;
    public TextWrapper? uiTextConsumeMp;
    public TextWrapper? uiTextConsumeStamina;

    public UISkillRequirement? uiRequirement;
    public TextWrapper? uiTextSummon;
    public TextWrapper? uiTextMount;
    public UICraftItem? uiCraftItem;
    public UIDamageElementAmount? uiDamageAmount;
    public UIDamageElementInflictions? uiDamageInflictions;
    public UIDamageElementAmounts? uiAdditionalDamageAmounts;
    public UIBuff? uiSkillDebuff;

    /// <summary>Entries that mirror this one's skill.</summary>
    public List<UICharacterSkill?> clones = [];
    public UICharacterSkill? uiNextLevelSkill;

    /// <summary>The skill whose cool-down is being counted; another skill must not inherit it.</summary>
    private BaseSkill? countedSkill;

    public CharacterSkill? CharacterSkill => Data.characterSkill;

    public override short Level => Data.targetLevel;

    public override object? Subject => CharacterSkill?.dataId;

    public BaseSkill? Skill => CharacterSkill?.GetSkill();

    protected override float CoolDownDuration => Skill?.GetCoolDownDuration(Level) ?? 0;

    protected override float ServerCoolDown
    {
        get
        {
            int index = Character == null || Skill == null
                ? -1
                : Character.IndexOfSkillUsage(Skill.DataId, SkillUsageType.Skill);
            return index < 0 ? 0 : Character!.SkillUsages[index].coolDownRemainsDuration;
        }
    }

    /// <summary>What the next point raises. Equipment may add to it.</summary>
    private short LearnedLevel =>
        Character == null ? Level : Character.Skills.ElementAtOrDefault(IndexOfData)?.level ?? 0;

    private bool HasNextLevel => Skill != null && (Skill.maxLevel < 1 || LearnedLevel < Skill.maxLevel);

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
        ShowIdentity(Skill, Skill?.TypeTitle ?? LanguageManager.GetUnknowTitle());
        string weapons = Skill?.AvailableWeaponsText ?? "";
        uiTextAvailableWeapons?.ShowIf(weapons != "", formatKeyAvailableWeapons.Format(weapons));
        ShowCosts();
        ShowEffects();
        foreach (var clone in clones)
            clone?.Data = Data;
        if (uiNextLevelSkill == null)
            return;
        if (!HasNextLevel)
        {
            uiNextLevelSkill.Hide();
            return;
        }
        uiNextLevelSkill.Show();
        uiNextLevelSkill.Setup(new UICharacterSkillData(CharacterSkill!, (short)(Level + 1)), Character, IndexOfData);
    }

    protected override void UpdateUI()
    {
        bool isAble = IsOwningCharacter() && Skill?.CanLevelUp(OwningCharacter, LearnedLevel, out _) == true;
        (isAble ? onAbleToLevelUp : onUnableToLevelUp).Invoke();
    }

    private void ShowCosts()
    {
        ShowCost(uiTextConsumeHp, formatKeyConsumeHp, Skill?.GetConsumeHp(Level));
        ShowCost(uiTextConsumeMp, formatKeyConsumeMp, Skill?.GetConsumeMp(Level));
        ShowCost(uiTextConsumeStamina, formatKeyConsumeStamina, Skill?.GetConsumeStamina(Level));
        bool hasRequirements = HasNextLevel
            && (Skill!.GetRequireCharacterLevel(LearnedLevel) != 0 || Skill.CacheRequireSkillLevels.Count > 0);
        uiRequirement?.ShowIf(hasRequirements, Data with { targetLevel = LearnedLevel });
    }

    private void ShowCost(TextWrapper? text, UILocaleKeySetting format, int? cost) =>
        text?.ShowIf(cost != 0, cost == null || Level < 1
            ? LanguageManager.GetUnknowDescription()
            : format.Format(cost.Value.ToText()));

    private void ShowEffects()
    {
        var summon = Skill?.IsActive == true ? Skill.GetSummon() : default;
        uiTextSummon?.ShowIf(summon.monsterEntity != null, formatKeySummon.Format(
            summon.monsterEntity?.Title, summon.level.GetAmount(Level).ToText(),
            summon.amountEachTime.GetAmount(Level).ToText(),
            summon.maxStack.GetAmount(Level).ToText(), summon.duration.GetAmount(Level).ToSecondsText()));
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
