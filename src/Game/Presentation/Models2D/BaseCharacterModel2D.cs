namespace Vantrel.Game.Presentation;

/// <summary>A 2D model. It shows the clip for its facing direction, which also sets the duration of an action.</summary>
public abstract class BaseCharacterModel2D : BaseCharacterModelWithCacheAnims<WeaponAnimations2D, SkillAnimations2D>
{
    public CharacterAnimation2D? idleAnimation2D;
    public CharacterAnimation2D? moveAnimation2D;
    public CharacterAnimation2D? deadAnimation2D;

    // Of both hands, for weapons and skills that bring nothing of their own.
    public ActionAnimation2D? defaultAttackAnimation2D;
    public ActionAnimation2D? defaultSkillActivateAnimation2D;
    public ActionAnimation2D? defaultReloadAnimation2D;

    public List<WeaponAnimations2D> weaponAnimations2D = [];
    public List<SkillAnimations2D> skillAnimations2D = [];

    public DirectionType2D DirectionType2D => GameplayUtils.GetDirectionTypeByVector2(Direction2D);

    /// <summary>The renderer of the model's sprites.</summary>
    protected virtual SpriteRenderer? Picture => SceneObject.Get<SpriteRenderer>();

    protected bool IsMoving => (MovementState & MovementState.Directions) != 0;

    protected bool IsSprinting => ExtraMovementState.HasFlag(ExtraMovementState.IsSprinting);

    /// <summary>A weapon's or skill's own one counts even where it is missing.</summary>
    public ActionAnimation2D? GetActionAnimation(AnimActionType animActionType, int dataId)
    {
        var weapon = FindWeaponAnims(dataId);
        return animActionType switch
        {
            AnimActionType.AttackRightHand => weapon == null ? defaultAttackAnimation2D : weapon.rightHandAttackAnimation,
            AnimActionType.AttackLeftHand => weapon == null ? defaultAttackAnimation2D : weapon.leftHandAttackAnimation,
            AnimActionType.ReloadRightHand => weapon == null ? defaultReloadAnimation2D : weapon.rightHandReloadAnimation,
            AnimActionType.ReloadLeftHand => weapon == null ? defaultReloadAnimation2D : weapon.leftHandReloadAnimation,
            AnimActionType.SkillRightHand or AnimActionType.SkillLeftHand =>
                FindSkillAnims(dataId) is { } skill ? skill.activateAnimation : defaultSkillActivateAnimation2D,
            _ => null,
        };
    }

    public CharacterAnimation2D? GetCastAnimation(int dataId) =>
        FindSkillAnims(dataId) is { } skill ? skill.castAnimation : defaultSkillActivateAnimation2D;

    /// <summary>Swaps the sprite renderers too, as for a rider's model.</summary>
    public override void SwitchModel(BaseCharacterModel? previousModel)
    {
        base.SwitchModel(previousModel);
        (previousModel as BaseCharacterModel2D)?.Picture?.IsEnabled = false;
        Picture?.IsEnabled = true;
    }

    public override SkillActivateAnimationType UseSkillActivateAnimationType(int dataId) =>
        FindSkillAnims(dataId)?.activateAnimationType ?? SkillActivateAnimationType.UseActivateAnimation;

    protected override IEnumerable<WeaponAnimations2D> GetWeaponAnims() => weaponAnimations2D;

    protected override IEnumerable<SkillAnimations2D> GetSkillAnims() => skillAnimations2D;

    protected sealed override int CountAttacks(AnimActionType animActionType, int dataId) => 1;

    protected sealed override ActionTiming? FindTiming(AnimActionType animActionType, int dataId, int index)
    {
        var action = GetActionAnimation(animActionType, dataId);
        return action?.GetClipByDirection(DirectionType2D) is { } clip ? action.GetTiming(clip.Length) : null;
    }

    protected void PlaySound(ActionAnimation2D action) =>
        AudioManager.PlaySfxAt(action.GetRandomAudioClip(), Transform.Position);
}
