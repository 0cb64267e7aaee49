namespace Vantrel.Game.Presentation;

/// <summary>
/// A character's model and the timing of its actions. Servers read the timing too, so that damage matches the
/// animation. A character may have several models, of which one is active.
/// </summary>
public abstract partial class BaseCharacterModel
    : GameEntityModel, IMoveableModel, IHittableModel, IJumppableModel, IPickupableModel
{
    [Authored] private CharacterModelManager? modelManager;

    private Routine? clipRoutine;

    /// <summary>Null on models that belong to no entity.</summary>
    public CharacterModelManager? ModelManager
    {
        get
        {
            SetupModelManager();
            return modelManager;
        }
    }

    public bool IsMainModel => ModelManager == null || ModelManager.MainModel == this;

    public bool IsFpsModel => ModelManager == null || ModelManager.FpsModel == this;

    public bool IsMainOrFpsModel => IsMainModel || IsFpsModel;

    public bool IsDead { get; private set; }

    public float MoveAnimationSpeedMultiplier { get; private set; }

    public MovementState MovementState { get; private set; }

    public ExtraMovementState ExtraMovementState { get; private set; }

    /// <summary>Facing direction of a 2D model, which decides how long its actions take.</summary>
    public Vector2 Direction2D { get; set; }

    /// <summary>Links the manager on this object or above it, unless one is set.</summary>
    /// <returns>Whether it found one now.</returns>
    public bool SetupModelManager()
    {
        if (modelManager != null)
            return false;
        modelManager = SceneObject.GetInParents<CharacterModelManager>();
        return modelManager != null;
    }

    public void SetIsDead(bool isDead) => IsDead = isDead;

    public virtual void SetMoveAnimationSpeedMultiplier(float moveAnimationSpeedMultiplier) =>
        MoveAnimationSpeedMultiplier = moveAnimationSpeedMultiplier;

    /// <summary>In every frame of a client.</summary>
    public virtual void SetMovementState(
        MovementState movementState, ExtraMovementState extraMovementState, Vector2 direction2D)
    {
        (MovementState, ExtraMovementState, Direction2D) = (movementState, extraMovementState, direction2D);
        PlayMoveAnimation();
    }

    /// <summary>Alive, standing on the ground.</summary>
    public virtual void SetDefaultAnimations()
    {
        (IsDead, MoveAnimationSpeedMultiplier) = (false, 1);
        SetMovementState(MovementState.IsGrounded, ExtraMovementState.None, -Vector2.UnitY);
    }

    /// <summary>Becomes the active model and takes over the previous one's equipment, buffs and state.</summary>
    public virtual void SwitchModel(BaseCharacterModel? previousModel)
    {
        if (!IsMainOrFpsModel && ModelManager?.MainModel is { } mainModel)
            UseContainersOf(mainModel);
        if (previousModel == null)
            SetDefaultAnimations();
        else
        {
            previousModel.CopyCacheDataTo(this);
            (IsDead, MoveAnimationSpeedMultiplier) = (previousModel.IsDead, previousModel.MoveAnimationSpeedMultiplier);
            (MovementState, ExtraMovementState) = (previousModel.MovementState, previousModel.ExtraMovementState);
        }
        // What is shown already stays; the weapon also decides how the character moves.
        SetEquipWeapons(EquipWeapons);
        SetEquipItems(EquipItems);
        SetBuffs(Buffs);
        PlayMoveAnimation();
    }

    public virtual void PlayHitAnimation() { }

    public virtual float GetJumpAnimationDuration() => 0;

    public virtual void PlayJumpAnimation() { }

    public virtual void PlayPickupAnimation() { }

    /// <summary>Shows how the character moves now.</summary>
    public abstract void PlayMoveAnimation();

    /// <param name="dataId">Of the weapon's type, or of the skill.</param>
    public abstract void PlayActionAnimation(
        AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier = 1);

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

    // The same by the game data itself.

    public bool GetRandomRightHandAttackAnimation(WeaponType weaponType, out int animationIndex, out ActionTiming timing) =>
        GetRandomRightHandAttackAnimation(weaponType.DataId, out animationIndex, out timing);

    public bool GetRandomLeftHandAttackAnimation(WeaponType weaponType, out int animationIndex, out ActionTiming timing) =>
        GetRandomLeftHandAttackAnimation(weaponType.DataId, out animationIndex, out timing);

    public bool GetRightHandReloadAnimation(WeaponType weaponType, out ActionTiming timing) =>
        GetRightHandReloadAnimation(weaponType.DataId, out timing);

    public bool GetLeftHandReloadAnimation(WeaponType weaponType, out ActionTiming timing) =>
        GetLeftHandReloadAnimation(weaponType.DataId, out timing);

    public bool GetSkillActivateAnimation(BaseSkill skill, out ActionTiming timing) =>
        GetSkillActivateAnimation(skill.DataId, out timing);

    public SkillActivateAnimationType UseSkillActivateAnimationType(BaseSkill skill) =>
        UseSkillActivateAnimationType(skill.DataId);

    /// <summary>Replaces an action or a cast that still runs: at its end it would end this one, too.</summary>
    protected void StartClip(Func<Task> routine)
    {
        clipRoutine?.Stop();
        StopActionAnimation();
        StopSkillCastAnimation();
        clipRoutine = World.Start(this, routine);
    }

    /// <summary>Real time: a paused game still ends an attack.</summary>
    protected Wait Seconds(float seconds) => World.Delay((int)(seconds * 1000), Clock.Real);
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
