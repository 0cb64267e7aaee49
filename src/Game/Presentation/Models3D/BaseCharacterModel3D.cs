namespace Vantrel.Game.Presentation;

/// <summary>A skinned 3D model: chooses the clips for actions and binds equipment meshes to its bones.</summary>
public abstract class BaseCharacterModel3D : BaseCharacterModelWithCacheAnims<WeaponAnimations, SkillAnimations>
{
    /// <summary>The body mesh, whose bones the equipment meshes use.</summary>
    public SkinnedMeshRenderer? skinnedMeshRenderer;
    public List<WeaponAnimations> weaponAnimations = [];
    public List<SkillAnimations> skillAnimations = [];

    /// <summary>Movement input: X to the right, Y forward, -1 to 1 each.</summary>
    protected Vector2 Way => new(
        MovementState.Has(MovementState.Right) ? 1 : MovementState.Has(MovementState.Left) ? -1 : 0,
        MovementState.Has(MovementState.Forward) ? 1 : MovementState.Has(MovementState.Backward) ? -1 : 0);

    /// <summary>For every weapon and skill without movements of its own.</summary>
    protected abstract DefaultAnimations Defaults { get; }

    public override void SetEquipWeapons(EquipWeapons? equipWeapons)
    {
        base.SetEquipWeapons(equipWeapons);
        SetupComponent();
        SetClipBasedOnWeapon(equipWeapons);
    }

    public override SkillActivateAnimationType UseSkillActivateAnimationType(int dataId) =>
        FindSkillAnims(dataId)?.activateAnimationType ?? SkillActivateAnimationType.UseActivateAnimation;

    /// <summary>A weapon's own list counts even when it is empty.</summary>
    public IReadOnlyList<ActionAnimation> GetRightHandAttackAnimations(int dataId) =>
        FindWeaponAnims(dataId)?.rightHandAttackAnimations ?? Defaults.rightHandAttackAnimations ?? [];

    /// <inheritdoc cref="GetRightHandAttackAnimations(int)"/>
    public IReadOnlyList<ActionAnimation> GetLeftHandAttackAnimations(int dataId) =>
        FindWeaponAnims(dataId)?.leftHandAttackAnimations ?? Defaults.leftHandAttackAnimations ?? [];

    public IReadOnlyList<ActionAnimation> GetRightHandAttackAnimations(WeaponType weaponType) =>
        GetRightHandAttackAnimations(weaponType.DataId);

    public IReadOnlyList<ActionAnimation> GetLeftHandAttackAnimations(WeaponType weaponType) =>
        GetLeftHandAttackAnimations(weaponType.DataId);

    public ActionAnimation GetRightHandReloadAnimation(int dataId) =>
        FindWeaponAnims(dataId)?.rightHandReloadAnimation is { clip: not null } own
            ? own
            : Defaults.rightHandReloadAnimation;

    public ActionAnimation GetLeftHandReloadAnimation(int dataId) =>
        FindWeaponAnims(dataId)?.leftHandReloadAnimation is { clip: not null } own
            ? own
            : Defaults.leftHandReloadAnimation;

    public ActionAnimation GetSkillActivateAnimation(int dataId) =>
        FindSkillAnims(dataId)?.activateAnimation is { clip: not null } own ? own : Defaults.skillActivateAnimation;

    public Clip? GetSkillCastClip(int dataId) => FindSkillAnims(dataId)?.castClip ?? Defaults.skillCastClip;

    /// <summary>Whether the legs take part too.</summary>
    public bool IsSkillCastClipPlayingAllLayers(int dataId) => FindSkillAnims(dataId) is { castClip: not null } own
        ? own.playCastClipAllLayers
        : Defaults.playSkillCastClipAllLayers;

    /// <summary>Plays nothing where there is none.</summary>
    public ActionAnimation GetActionAnimation(AnimActionType animActionType, int dataId, int index) => animActionType switch
    {
        AnimActionType.AttackRightHand => GetRightHandAttackAnimations(dataId).ElementAtOrDefault(index),
        AnimActionType.AttackLeftHand => GetLeftHandAttackAnimations(dataId).ElementAtOrDefault(index),
        AnimActionType.SkillRightHand or AnimActionType.SkillLeftHand => GetSkillActivateAnimation(dataId),
        AnimActionType.ReloadRightHand => GetRightHandReloadAnimation(dataId),
        AnimActionType.ReloadLeftHand => GetLeftHandReloadAnimation(dataId),
        _ => null,
    } ?? new ActionAnimation();

    /// <summary>Moves as with the weapon in hand: the right one, else the left one, else the bare fists.</summary>
    public void SetClipBasedOnWeapon(EquipWeapons? equipWeapons)
    {
        if (World.Singleton<GameInstance>() is not { } gameInstance)
            return;
        var weapon = equipWeapons.GetRightHandWeaponItem() ?? equipWeapons.GetLeftHandWeaponItem()
            ?? gameInstance.DefaultWeaponItem;
        SetClipBasedOnWeaponType(weapon.WeaponType);
    }

    public void SetClipBasedOnWeaponType(WeaponType weaponType) =>
        SetupClips(FindWeaponAnims(weaponType.DataId)?.Movements ?? MovementSet.Empty);

    /// <summary>Once; a weapon may come before the model has been created.</summary>
    protected abstract void SetupComponent();

    /// <summary>Applies a weapon's movement clips; missing ones fall back to the defaults.</summary>
    internal abstract void SetupClips(MovementSet movements);

    protected override void AddingNewModel(SceneObject newModel, EquipmentContainer equipmentContainer)
    {
        var bones = equipmentContainer.defaultModel?.GetInChildren<SkinnedMeshRenderer>(includeInactive: true)
            ?? skinnedMeshRenderer;
        if (bones == null)
            return;
        foreach (var mesh in newModel.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true))
            (mesh.bones, mesh.rootBone) = (bones.bones, bones.rootBone);
    }

    protected override IEnumerable<WeaponAnimations> GetWeaponAnims() => weaponAnimations;

    protected override IEnumerable<SkillAnimations> GetSkillAnims() => skillAnimations;

    protected sealed override int CountAttacks(AnimActionType animActionType, int dataId) =>
        animActionType == AnimActionType.AttackLeftHand
            ? GetLeftHandAttackAnimations(dataId).Count
            : GetRightHandAttackAnimations(dataId).Count;

    protected sealed override ActionTiming? FindTiming(AnimActionType animActionType, int dataId, int index)
    {
        bool isAttack = animActionType is AnimActionType.AttackRightHand or AnimActionType.AttackLeftHand;
        return isAttack && (index < 0 || index >= CountAttacks(animActionType, dataId))
            ? null
            : GetActionAnimation(animActionType, dataId, index).Timing;
    }
}
