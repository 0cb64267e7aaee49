namespace Vantrel.Game.Presentation;

/// <summary>
/// What a character looks like, and when the blows of its actions land: servers ask it for these too, so that a weapon hits at
/// the moment at which players see it hit.
/// </summary>
public abstract class BaseCharacterModel : GameEntityModel, IMoveableModel, IHittableModel, IJumppableModel, IPickupableModel
{
    public virtual void SetIsDead(bool isDead) { } // not built yet

    public virtual void SetMoveAnimationSpeedMultiplier(float moveAnimationSpeedMultiplier) { } // not built yet

    public virtual void SetMovementState(
        MovementState movementState, ExtraMovementState extraMovementState, Vector2 direction2D) { } // not built yet

    public virtual void SetEquipWeapons(EquipWeapons equipWeapons) { } // not built yet

    public virtual void SetEquipItems(IList<CharacterItem> equipItems) { } // not built yet

    public virtual void SetBuffs(IList<CharacterBuff> buffs) { } // not built yet

    public virtual void PlayHitAnimation() { }

    public virtual float GetJumpAnimationDuration() => 0;

    public virtual void PlayJumpAnimation() { }

    public virtual void PlayPickupAnimation() { }

    public abstract void PlayMoveAnimation();

    /// <param name="dataId">Of the weapon's type, or of the skill.</param>
    public abstract void PlayActionAnimation(AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier = 1);

    /// <param name="duration">Seconds.</param>
    public abstract void PlaySkillCastClip(int dataId, float duration);

    public abstract void StopActionAnimation();

    public abstract void StopSkillCastAnimation();

    // How long actions take. False where the model has none for the question; the timing is then an immediate one.

    public abstract bool GetRandomRightHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing);

    public abstract bool GetRandomLeftHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing);

    public abstract bool GetRightHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing);

    public abstract bool GetLeftHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing);

    public abstract bool GetSkillActivateAnimation(int dataId, out ActionTiming timing);

    public abstract bool GetRightHandReloadAnimation(int dataId, out ActionTiming timing);

    public abstract bool GetLeftHandReloadAnimation(int dataId, out ActionTiming timing);

    public abstract SkillActivateAnimationType UseSkillActivateAnimationType(int dataId);

    /// <summary>Where shots leave the weapon; none without one in that hand.</summary>
    public virtual Transform? GetRightHandMissileDamageTransform() => null; // not built yet

    public virtual Transform? GetLeftHandMissileDamageTransform() => null; // not built yet

    /// <summary>Of the weapon that attacks.</summary>
    public virtual void PlayWeaponLaunchEffect(AnimActionType animActionType) { } // not built yet
}

public enum AnimActionType : byte
{
    None = 0,
    Generic = 1,
    AttackRightHand = 2,
    AttackLeftHand = 3,
    SkillRightHand = 4,
    SkillLeftHand = 5,
    ReloadRightHand = 6,
    ReloadLeftHand = 7,
}

/// <summary>How a skill is shown after its cast.</summary>
public enum SkillActivateAnimationType
{
    UseActivateAnimation = 0,

    /// <summary>The weapon's; for attacks only.</summary>
    UseAttackAnimation = 1,
}
