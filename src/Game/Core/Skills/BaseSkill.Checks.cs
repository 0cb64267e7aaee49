namespace Vantrel.Game.Core;

// Who may learn and use the skill. A refusal may carry a message for the player.
public abstract partial class BaseSkill
{
    /// <summary>Whether the character has it at some level, by itself or by what it wears.</summary>
    public bool IsAvailable(ICharacterData character) => character.GetCaches().Skills.GetValueOrDefault(this) > 0;

    /// <summary>Attributes count without what equipment and buffs add.</summary>
    /// <param name="level">The character's current level in this skill.</param>
    /// <param name="checkSkillPoint">False when an item is consumed instead of a skill point.</param>
    public virtual bool CanLevelUp(
        IPlayerCharacterData? character, short level, out GameMessage.Type gameMessageType, bool checkSkillPoint = true)
    {
        gameMessageType = GameMessage.Type.None;
        if (character == null || character.GetDatabase()?.CacheSkillLevels.ContainsKey(this) != true)
            return false;
        var attributes = character.GetAttributes(false, false, null);
        if (CacheRequireAttributeAmounts.Any(required => attributes.GetValueOrDefault(required.Key) < required.Value))
            gameMessageType = GameMessage.Type.NotEnoughAttributeAmounts;
        else if (CacheRequireSkillLevels.Any(required => GetLearnedLevel(character, required.Key) < required.Value))
            gameMessageType = GameMessage.Type.NotEnoughSkillLevels;
        else if (character.Level < GetRequireCharacterLevel(level))
            gameMessageType = GameMessage.Type.NotEnoughLevel;
        else if (maxLevel >= 1 && level >= maxLevel)
            gameMessageType = GameMessage.Type.SkillReachedMaxLevel;
        else if (checkSkillPoint && character.SkillPoint <= 0)
            gameMessageType = GameMessage.Type.NotEnoughSkillPoint;
        return gameMessageType == GameMessage.Type.None;
    }

    /// <summary>Monsters needn't have learned it and use it with any weapon, but they pay for it like everybody.</summary>
    /// <param name="isItem">An item uses it, so it needn't be learned.</param>
    public virtual bool CanUse(
        BaseCharacterEntity? character, short level, bool isLeftHand, out GameMessage.Type gameMessageType,
        bool isItem = false)
    {
        gameMessageType = GameMessage.Type.None;
        if (character == null)
            return false;
        if (level <= 0)
            gameMessageType = GameMessage.Type.SkillLevelIsZero;
        else if (character is BasePlayerCharacterEntity player && !CanUseAsPlayer(player, out gameMessageType, isItem))
            return false;
        else if (character.CurrentHp < GetConsumeHp(level))
            gameMessageType = GameMessage.Type.NotEnoughHp;
        else if (character.CurrentMp < GetConsumeMp(level))
            gameMessageType = GameMessage.Type.NotEnoughMp;
        else if (character.CurrentStamina < GetConsumeStamina(level))
            gameMessageType = GameMessage.Type.NotEnoughStamina;
        else if (IsCoolingDown(character))
            gameMessageType = GameMessage.Type.SkillIsCoolingDown;
        else if (RequiredTarget && !character.TryGetTargetEntity<BaseCharacterEntity>(out _))
            gameMessageType = GameMessage.Type.NoSkillTarget;
        else if (RequiredTarget && !IsTargetInReach(character, level, isLeftHand))
            gameMessageType = GameMessage.Type.CharacterIsTooFar;
        else if (IsAttack && GetUseAmmoAmount() > 0
            && !character.ValidateAmmo(character.GetAvailableWeapon(ref isLeftHand), GetUseAmmoAmount()))
            gameMessageType = GameMessage.Type.NoAmmo;
        return gameMessageType == GameMessage.Type.None;
    }

    private static short GetLearnedLevel(ICharacterData character, BaseSkill skill)
    {
        int index = character.IndexOfSkill(skill.DataId);
        return index < 0 ? (short)-1 : character.Skills[index].level;
    }

    private bool CanUseAsPlayer(BasePlayerCharacterEntity player, out GameMessage.Type gameMessageType, bool isItem)
    {
        gameMessageType = GameMessage.Type.None;
        if (!isItem && !IsAvailable(player))
            gameMessageType = GameMessage.Type.SkillIsNotLearned;
        else if (IsCraftItem)
            return GetItemCraft().CanCraft(player, out gameMessageType);
        else if (IsActive && availableWeapons.Count > 0 && !HasAvailableWeapon(player))
            gameMessageType = GameMessage.Type.CannotUseSkillByCurrentWeapon;
        return !IsPassive && gameMessageType == GameMessage.Type.None;
    }

    /// <summary>Checks both hands; an unarmed character counts as holding the default weapon.</summary>
    private bool HasAvailableWeapon(ICharacterData character)
    {
        var rightHand = character.EquipWeapons.GetRightHandWeaponItem();
        var leftHand = character.EquipWeapons.GetLeftHandWeaponItem();
        if (rightHand == null && leftHand == null)
            rightHand = GameInstance.Singleton.DefaultWeaponItem;
        return rightHand != null && availableWeapons.Contains(rightHand.WeaponType)
            || leftHand != null && availableWeapons.Contains(leftHand.WeaponType);
    }

    private bool IsCoolingDown(ICharacterData character)
    {
        int index = character.IndexOfSkillUsage(DataId, SkillUsageType.Skill);
        return index >= 0 && character.SkillUsages[index].coolDownRemainsDuration > 0;
    }

    private bool IsTargetInReach(BaseCharacterEntity character, short level, bool isLeftHand) =>
        character.TryGetTargetEntity<BaseCharacterEntity>(out var target)
        && character.IsGameEntityInDistance(
            GetReceiver(character, target), GetCastDistance(character, level, isLeftHand), true);
}
