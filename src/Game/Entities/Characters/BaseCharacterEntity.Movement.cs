namespace Vantrel.Game.Entities;

// Whether and how fast the character moves.
public abstract partial class BaseCharacterEntity
{
    /// <summary>The share of the stamina that has to come back before whoever ran out of it can sprint again.</summary>
    private const float BREATH = 0.25f;

    private bool isOutOfBreath;

    /// <summary>
    /// Move speed relative to the base speed. Sprinting and crouching are left out: they have their own clips.
    /// </summary>
    public override float MoveAnimationSpeedMultiplier => this.GetCaches().BaseMoveSpeed is > 0 and var baseMoveSpeed
        ? GetMoveSpeed(MovementState, ExtraMovementState.None) / baseMoveSpeed
        : 1;

    public override bool MuteFootstepSound => this.GetCaches().MuteFootstepSound;

    public override bool IsHide() => this.GetCaches().IsHide;

    public override bool CanMove() => !this.IsDead() && !this.GetCaches().DisallowMove;

    public override bool CanSprint() => CanCrouch() && !isOutOfBreath;

    public override bool CanCrouch() =>
        (MovementState & (MovementState.IsGrounded | MovementState.IsUnderWater)) == MovementState.IsGrounded;

    public override bool CanCrawl() => CanCrouch();

    public override float GetMoveSpeed() => GetMoveSpeed(MovementState, ExtraMovementState);

    public float GetMoveSpeed(MovementState movementState, ExtraMovementState extraMovementState)
    {
        float moveSpeed = this.GetCaches().MoveSpeed;
        if (IsAttackingOrUsingSkill)
            moveSpeed *= MoveSpeedRateWhileAttackOrUseSkill;
        if (movementState.Has(MovementState.IsUnderWater))
            return moveSpeed * CurrentGameplayRule.GetSwimMoveSpeedRate(this);
        return moveSpeed * extraMovementState switch
        {
            ExtraMovementState.IsSprinting => CurrentGameplayRule.GetSprintMoveSpeedRate(this),
            ExtraMovementState.IsWalking => CurrentGameplayRule.GetWalkMoveSpeedRate(this),
            ExtraMovementState.IsCrouching => CurrentGameplayRule.GetCrouchMoveSpeedRate(this),
            ExtraMovementState.IsCrawling => CurrentGameplayRule.GetCrawlMoveSpeedRate(this),
            _ => 1,
        };
    }

    /// <summary>What is left of the speed during an action.</summary>
    public virtual float GetMoveSpeedRateWhileAttackOrUseSkill(AnimActionType animActionType, BaseSkill? skill)
    {
        if (skill != null)
            return skill.moveSpeedRateWhileUsingSkill;
        var weapon = animActionType switch
        {
            AnimActionType.AttackRightHand => EquipWeapons.GetRightHandWeaponItem(),
            AnimActionType.AttackLeftHand => EquipWeapons.GetLeftHandWeaponItem(),
            _ => null,
        };
        if (weapon == null && animActionType is AnimActionType.AttackRightHand or AnimActionType.AttackLeftHand)
            weapon = CurrentGameInstance.DefaultWeaponItem;
        return weapon?.MoveSpeedRateWhileAttacking ?? 1;
    }

    /// <summary>A teleport clears the target and any pending fall damage.</summary>
    protected override void OnTeleport(Vector3 position)
    {
        landing = null;
        SetTargetEntity(null);
    }

    /// <summary>With the first point of stamina it would sprint for a second and fall back again, over and over.</summary>
    private void CatchBreath(bool isInitial, int stamina) =>
        isOutOfBreath = stamina <= 0 || isOutOfBreath && stamina < BREATH * MaxStamina;
}
