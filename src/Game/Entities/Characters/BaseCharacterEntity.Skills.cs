using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

// Using skills: a cast, which a hit may interrupt, then an action with its hits.
public abstract partial class BaseCharacterEntity
{
    /// <summary>On every peer, when a hit or the user itself has broken a cast off.</summary>
    public ContentEvent onSkillCastingInterrupt = new();

    private readonly List<GameEffect> castEffects = [];

    /// <summary>Raised at each hit of a skill.</summary>
    public event UseSkillRoutineDelegate? onUseSkillRoutine;

    public bool CallServerUseSkill(int dataId, bool isLeftHand) =>
        ValidateRequestUseSKill(dataId, isLeftHand) && AwaitAction() && Call(ServerUseSkill, dataId, isLeftHand);

    /// <param name="aimPosition">Where the player has put the marker, for skills with aim controls of their own.</param>
    public bool CallServerUseSkill(int dataId, bool isLeftHand, Vector3 aimPosition) =>
        ValidateRequestUseSKill(dataId, isLeftHand) && AwaitAction()
            && Call(ServerUseSkillWithAimPosition, dataId, isLeftHand, aimPosition);

    public bool ValidateRequestUseSKill(int dataId, bool isLeftHand)
    {
        if (!CanUseSkill() || !IsTimeForAction() || !TryGetSkill(dataId, out var skill, out short level))
            return false;
        if (skill.CanUse(this, level, isLeftHand, out var gameMessageType))
            return true;
        QueueGameMessage(gameMessageType);
        return false;
    }

    public bool CallServerSkillCastingInterrupt() => !this.IsDead() && Call(ServerSkillCastingInterrupt);

    /// <summary>On the server; does nothing when no cast runs that can be interrupted.</summary>
    public void InterruptCastingSkill()
    {
        if (IsServer && IsCastingSkillCanBeInterrupted)
            CallAllOnSkillCastingInterrupt();
    }

    public bool CallAllOnSkillCastingInterrupt() => Call(AllOnSkillCastingInterrupt);

    public bool CallAllPlaySkillAnimation(bool isLeftHand, byte animationIndex, int skillDataId, short skillLevel) =>
        Call(AllPlayUseSkillAnimation, isLeftHand, animationIndex, skillDataId, skillLevel);

    public bool CallAllPlaySkillAnimationWithAimPosition(
        bool isLeftHand, byte animationIndex, int skillDataId, short skillLevel, Vector3 aimPosition) =>
        Call(AllPlayUseSkillAnimationWithAimPosition, isLeftHand, animationIndex, skillDataId, skillLevel, aimPosition);

    [ToServer]
    protected void ServerUseSkill(int dataId, bool isLeftHand) => UseSkillFunction(dataId, isLeftHand, null);

    [ToServer]
    protected void ServerUseSkillWithAimPosition(int dataId, bool isLeftHand, Vector3 aimPosition) =>
        UseSkillFunction(dataId, isLeftHand, aimPosition);

    [ToServer]
    protected virtual void ServerSkillCastingInterrupt() => InterruptCastingSkill();

    /// <summary>On the server; monsters call it directly.</summary>
    public virtual void UseSkillFunction(int dataId, bool isLeftHand, Vector3? aimPosition)
    {
        if (!GameInstance.Skills.ContainsKey(dataId))
            Notify(GameMessage.Type.UnknownToHost);
        else if (CanUseSkill() && TryGetSkill(dataId, out var skill, out short level)
            && skill.CanUse(this, level, isLeftHand, out _))
            BeginSkill(skill, level, isLeftHand, aimPosition, static () => true);
    }

    /// <summary>Of a skill that may be used.</summary>
    /// <param name="pay">Called after all checks to pay an extra cost, such as an item.</param>
    private protected void BeginSkill(BaseSkill skill, short level, bool isLeftHand, Vector3? aimPosition, Func<bool> pay)
    {
        GetUsingSkillData(skill, ref isLeftHand, out var animActionType, out int animationDataId, out _);
        if (!pay())
            return;
        GetRandomAnimationData(animActionType, animationDataId, out int animationIndex);
        IsAttackingOrUsingSkill = true;
        if (aimPosition is { } point)
        {
            point = skill.ClampAimPosition(this, level, point);
            CallAllPlaySkillAnimationWithAimPosition(isLeftHand, (byte)animationIndex, skill.DataId, level, point);
        }
        else
            CallAllPlaySkillAnimation(isLeftHand, (byte)animationIndex, skill.DataId, level);
    }

    /// <summary>Chooses the skill's animation and weapon.</summary>
    protected virtual void GetUsingSkillData(
        BaseSkill? skill,
        ref bool isLeftHand,
        out AnimActionType animActionType,
        out int animationDataId,
        out CharacterItem? weapon)
    {
        weapon = this.GetAvailableWeapon(ref isLeftHand);
        (animActionType, animationDataId) = (AnimActionType.None, 0);
        if (skill == null)
            return;
        if (CharacterModel?.UseSkillActivateAnimationType(skill.DataId) != SkillActivateAnimationType.UseAttackAnimation)
            (animActionType, animationDataId) =
                (isLeftHand ? AnimActionType.SkillLeftHand : AnimActionType.SkillRightHand, skill.DataId);
        else if (skill.IsAttack)
            GetAttackingData(ref isLeftHand, out animActionType, out animationDataId, out weapon);
    }

    [ToAll]
    protected void AllPlayUseSkillAnimation(bool isLeftHand, byte animationIndex, int skillDataId, short skillLevel) =>
        PlayUseSkillFunction(isLeftHand, animationIndex, skillDataId, skillLevel, null);

    [ToAll]
    protected void AllPlayUseSkillAnimationWithAimPosition(
        bool isLeftHand, byte animationIndex, int skillDataId, short skillLevel, Vector3 aimPosition) =>
        PlayUseSkillFunction(isLeftHand, animationIndex, skillDataId, skillLevel, aimPosition);

    protected virtual void PlayUseSkillFunction(
        bool isLeftHand, byte animationIndex, int skillDataId, short skillLevel, Vector3? aimPosition)
    {
        if (GameInstance.Skills.TryGetValue(skillDataId, out var skill) && skillLevel > 0)
        {
            Run(ActionKind.Skill, () => UseSkill(skill, skillLevel, isLeftHand, animationIndex, aimPosition));
        }
        else
            ClearActionStates();
    }

    [ToAll]
    protected virtual void AllOnSkillCastingInterrupt()
    {
        IsCastingSkillInterrupted = true;
        (CastingSkillDuration, CastingSkillCountDown) = (0, 0);
        CancelSkill();
        StopActionAnimations();
        onSkillCastingInterrupt.Invoke();
    }

    /// <summary>Only what the character has learned or wears.</summary>
    private bool TryGetSkill(int dataId, [NotNullWhen(true)] out BaseSkill? skill, out short level)
    {
        level = 0;
        return GameInstance.Skills.TryGetValue(dataId, out skill) && this.GetCaches().Skills.TryGetValue(skill, out level);
    }

    private ActionPlan UseSkill(
        BaseSkill skill, short skillLevel, bool isLeftHand, byte animationIndex, Vector3? skillAimPosition)
    {
        GetUsingSkillData(skill, ref isLeftHand, out var animActionType, out int animationDataId, out var weapon);
        var timing = GetAnimationData(animActionType, animationDataId, animationIndex);
        SetUseSkillActionStates(animActionType, animationDataId, skill, skillLevel);
        var damageInfo = this.GetWeaponDamageInfo(ref isLeftHand);
        var damageAmounts = skill.GetAttackDamages(this, skillLevel, isLeftHand);
        MoveSpeedRateWhileAttackOrUseSkill = GetMoveSpeedRateWhileAttackOrUseSkill(animActionType, skill);
        BeginCast(skill, skillLevel);
        PayForSkill(skill, skillLevel);
        return new ActionPlan(timing, animationIndex, GetAnimSpeedRate(animActionType), hitIndex =>
        {
            PlayWeaponLaunchEffect();
            var aimPosition = skill.HasCustomAimControls && skillAimPosition is { } chosen ? chosen
                : HasAimPosition ? skill.ClampAimPosition(this, skillLevel, AimPosition)
                : GetDefaultAttackAimPosition(damageInfo, isLeftHand);
            onUseSkillRoutine?.Invoke(skill, skillLevel, isLeftHand, weapon, hitIndex, damageAmounts, aimPosition);
            skill.ApplySkill(this, skillLevel, isLeftHand, weapon, hitIndex, damageAmounts, aimPosition);
        }, CastingSkillDuration);
    }

    /// <summary>The cool-down begins with the cast, and stays when that is interrupted.</summary>
    private void PayForSkill(BaseSkill skill, short skillLevel)
    {
        if (!IsServer)
            return;
        var usage = CharacterSkillUsage.Create(SkillUsageType.Skill, skill.DataId);
        usage.Use(this, skillLevel);
        SkillUsages.Add(usage);
        // A skill may cost the last hit points.
        ValidateRecovery(this);
    }

    private void BeginCast(BaseSkill skill, short skillLevel)
    {
        IsCastingSkillInterrupted = false;
        CastingSkillDuration = CastingSkillCountDown = skill.GetCastDuration(skillLevel);
        if (CastingSkillDuration <= 0)
            return;
        IsCastingSkillCanBeInterrupted = skill.canBeInterruptedWhileCasting;
        ForShownModels((Character: this, Skill: skill), static (model, cast) =>
        {
            // The body's effects are seen at the arms, too.
            if (model != cast.Character.FpsModel)
                cast.Character.castEffects.AddRange(model.InstantiateEffect(cast.Skill.GetSkillCastEffect()) ?? []);
            model.PlaySkillCastClip(cast.Skill.DataId, cast.Character.CastingSkillDuration);
        });
    }

    /// <summary>They fade, whether the cast was finished or broken off.</summary>
    private void EndCastEffects()
    {
        foreach (var effect in castEffects)
        {
            if (effect.IsAlive())
                effect.DestroyEffect();
        }
        castEffects.Clear();
    }
}

public delegate void UseSkillRoutineDelegate(
    BaseSkill skill,
    short level,
    bool isLeftHand,
    CharacterItem? weapon,
    int hitIndex,
    Dictionary<DamageElement, MinMaxFloat> damageAmounts,
    Vector3 aimPosition);
