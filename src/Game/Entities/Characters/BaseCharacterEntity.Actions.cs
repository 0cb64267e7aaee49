namespace Vantrel.Game.Entities;

// What the character is doing and whether it may begin something. Every peer has its own view of it.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Seconds. Whether an action begins is usually known by then; a refusal isn't answered.</summary>
    private const double LONGEST_ANSWER = 0.5;

    /// <summary>On a guest: until when it waits for the requested action to begin.</summary>
    private double actionAwaitedUntil;

    /// <summary>The target at the start of the present skill.</summary>
    private uint skillTargetId;

    public AnimActionType AnimActionType { get; protected set; }

    /// <summary>Of the weapon's type, or of the skill that is used.</summary>
    public int AnimActionDataId { get; protected set; }

    public BaseSkill? UsingSkill { get; protected set; }

    public short UsingSkillLevel { get; protected set; }

    public short ReloadingAmmoAmount { get; protected set; }

    /// <summary>
    /// An action has been accepted and hasn't ended. On the server from the moment of the request, so that a second one that
    /// comes before the first has begun is refused.
    /// </summary>
    public bool IsAttackingOrUsingSkill { get; protected set; }

    public float MoveSpeedRateWhileAttackOrUseSkill { get; protected set; } = 1;

    public bool IsCastingSkillCanBeInterrupted { get; protected set; }

    public bool IsCastingSkillInterrupted { get; protected set; }

    /// <summary>Seconds.</summary>
    public float CastingSkillDuration { get; protected set; }

    /// <summary>Remaining cast time in seconds.</summary>
    public float CastingSkillCountDown { get; protected set; }

    /// <summary>Whether the player aims at a point of its own.</summary>
    public virtual bool HasAimPosition { get; set; }

    public virtual Vector3 AimPosition { get; set; }

    public virtual bool IsPlayingAttackOrUseSkillAnimation() => AnimActionType is AnimActionType.AttackRightHand
        or AnimActionType.AttackLeftHand or AnimActionType.SkillRightHand or AnimActionType.SkillLeftHand;

    public virtual bool IsPlayingActionAnimation() => IsPlayingAttackOrUseSkillAnimation()
        || AnimActionType is AnimActionType.ReloadRightHand or AnimActionType.ReloadLeftHand;

    /// <summary>Neither dead nor busy.</summary>
    public virtual bool CanDoActions() => !this.IsDead() && !IsPlayingActionAnimation() && !IsAttackingOrUsingSkill;

    public bool CanAttack() =>
        CanDoActions() && !this.GetCaches().DisallowAttack
        && (!IsRiding || PassengingVehicleEntity?.IsAttackable(PassengingVehicle.seatIndex) == true);

    public bool CanUseSkill() =>
        CanDoActions() && !this.GetCaches().DisallowUseSkill && (!IsRiding || PassengingVehicleSeat.canUseSkill);

    /// <summary>
    /// For the owner: between two blows a guest seems to be free, but the server may have begun the next one already.
    /// </summary>
    public bool IsAwaitingAction => World.RealTime < actionAwaitedUntil;

    /// <summary>For the owner: it has just used a skill or an item, and another one would be refused.</summary>
    public bool IsBetweenActions => World.RealTime - lastActionTime < ACTION_DELAY;

    /// <summary>For the owner: false while any skill would be refused.</summary>
    public bool IsFreeForSkill() =>
        !IsPlayingActionAnimation() && !IsAttackingOrUsingSkill && !IsAwaitingAction && !IsBetweenActions;

    public bool CanUseItem() => !this.IsDead() && !this.GetCaches().DisallowUseItem;

    protected virtual void SetAttackActionStates(AnimActionType animActionType, int animActionDataId)
    {
        ClearActionStates();
        (AnimActionType, AnimActionDataId, IsAttackingOrUsingSkill) = (animActionType, animActionDataId, true);
    }

    protected virtual void SetUseSkillActionStates(
        AnimActionType animActionType, int animActionDataId, BaseSkill usingSkill, short usingSkillLevel)
    {
        ClearActionStates();
        skillTargetId = targetEntityId.Value;
        (AnimActionType, AnimActionDataId, IsAttackingOrUsingSkill) = (animActionType, animActionDataId, true);
        (UsingSkill, UsingSkillLevel) = (usingSkill, usingSkillLevel);
    }

    protected virtual void SetReloadActionStates(AnimActionType animActionType, short reloadingAmmoAmount)
    {
        ClearActionStates();
        (AnimActionType, ReloadingAmmoAmount, IsAttackingOrUsingSkill) = (animActionType, reloadingAmmoAmount, true);
    }

    protected virtual void ClearActionStates()
    {
        (AnimActionType, AnimActionDataId, IsAttackingOrUsingSkill) = (AnimActionType.None, 0, false);
        (UsingSkill, UsingSkillLevel, ReloadingAmmoAmount) = (null, 0, 0);
    }

    /// <summary>To be called before each request for an action. Further ones don't prolong the wait.</summary>
    /// <returns>Always true.</returns>
    private protected bool AwaitAction()
    {
        if (!IsServer && !IsAwaitingAction)
            actionAwaitedUntil = World.RealTime + LONGEST_ANSWER;
        return true;
    }
}
