namespace Vantrel.Game.Entities;

// Where the character's attacks go, how far they reach, and when they hit.
public abstract partial class BaseCharacterEntity
{
    private const float LEAST_ATTACK_SPEED = 0.1f;

    /// <summary>The aim point when the player gives none: the target, or straight ahead.</summary>
    public Vector3 GetDefaultAttackAimPosition(bool isLeftHand) =>
        GetDefaultAttackAimPosition(this.GetWeaponDamageInfo(ref isLeftHand), isLeftHand);

    public Vector3 GetDefaultAttackAimPosition(DamageInfo damageInfo, bool isLeftHand)
    {
        if (GetTargetEntity() is { } target)
            return (target as DamageableEntity)?.OpponentAimTransform.Position ?? target.Transform.Position;
        var start = damageInfo.GetDamageTransform(this, isLeftHand) ?? Transform;
        return start.Position + Transform.Forward * damageInfo.GetDistance();
    }

    public virtual float GetAttackDistance(bool isLeftHand) =>
        GetHeldWeapon(isLeftHand).WeaponType.damageInfo.GetDistance() + StoppingDistance;

    /// <summary>Degrees.</summary>
    public virtual float GetAttackFov(bool isLeftHand) => GetHeldWeapon(isLeftHand).WeaponType.damageInfo.GetFov();

    /// <summary>With two weapons the average of both, without recoil.</summary>
    public virtual CrosshairSetting GetCrosshairSetting()
    {
        var weapons = EquipWeapons;
        if (weapons.GetRightHandWeaponItem() is not { } rightHand || weapons.GetLeftHandWeaponItem() is not { } leftHand)
            return GetHeldWeapon(isLeftHand: false).CrosshairSetting;
        var (right, left) = (rightHand.CrosshairSetting, leftHand.CrosshairSetting);
        return new CrosshairSetting
        {
            hidden = right.hidden || left.hidden,
            expandPerFrameWhileMoving = (right.expandPerFrameWhileMoving + left.expandPerFrameWhileMoving) / 2,
            expandPerFrameWhileAttacking = (right.expandPerFrameWhileAttacking + left.expandPerFrameWhileAttacking) / 2,
            shrinkPerFrame = (right.shrinkPerFrame + left.shrinkPerFrame) / 2,
            minSpread = (right.minSpread + left.minSpread) / 2,
            maxSpread = (right.maxSpread + left.maxSpread) / 2,
        };
    }

    public virtual float GetAttackSpeed() => Math.Max(LEAST_ATTACK_SPEED, this.GetCaches().AtkSpeed);

    /// <summary>Attack speed applies to attacks only, not to reloads or skills.</summary>
    public virtual float GetAnimSpeedRate(AnimActionType animActionType) =>
        animActionType is AnimActionType.AttackRightHand or AnimActionType.AttackLeftHand ? GetAttackSpeed() : 1;

    /// <summary>For the server, which picks one animation variant for all peers.</summary>
    /// <param name="dataId">Of the weapon's type, or of the skill.</param>
    public ActionTiming GetRandomAnimationData(AnimActionType animActionType, int dataId, out int animationIndex)
    {
        animationIndex = 0;
        if (animActionType == AnimActionType.AttackRightHand)
            CharacterModel?.GetRandomRightHandAttackAnimation(dataId, out animationIndex, out _);
        else if (animActionType == AnimActionType.AttackLeftHand)
            CharacterModel?.GetRandomLeftHandAttackAnimation(dataId, out animationIndex, out _);
        return GetAnimationData(animActionType, dataId, animationIndex);
    }

    public ActionTiming GetAnimationData(AnimActionType animActionType, int dataId, int animationIndex)
    {
        var timing = ActionTiming.Immediate;
        switch (animActionType)
        {
            case AnimActionType.AttackRightHand:
                CharacterModel?.GetRightHandAttackAnimation(dataId, animationIndex, out timing);
                break;
            case AnimActionType.AttackLeftHand:
                CharacterModel?.GetLeftHandAttackAnimation(dataId, animationIndex, out timing);
                break;
            case AnimActionType.SkillRightHand or AnimActionType.SkillLeftHand:
                CharacterModel?.GetSkillActivateAnimation(dataId, out timing);
                break;
            case AnimActionType.ReloadRightHand:
                CharacterModel?.GetRightHandReloadAnimation(dataId, out timing);
                break;
            case AnimActionType.ReloadLeftHand:
                CharacterModel?.GetLeftHandReloadAnimation(dataId, out timing);
                break;
        }
        return timing;
    }

    /// <summary>The weapon in that hand, else in the other, else the default weapon.</summary>
    private IWeaponItem GetHeldWeapon(bool isLeftHand)
    {
        var (rightHand, leftHand) = (EquipWeapons.GetRightHandWeaponItem(), EquipWeapons.GetLeftHandWeaponItem());
        return (isLeftHand ? leftHand ?? rightHand : rightHand ?? leftHand) ?? CurrentGameInstance.DefaultWeaponItem;
    }
}
