namespace Vantrel.Game.Entities;

// Monsters attack with their definition's damage, always with the right hand and without a weapon.
public abstract partial class BaseMonsterCharacterEntity
{
    public override float GetMoveSpeed() => ExtraMovementState == ExtraMovementState.IsWalking && characterDatabase != null
        ? characterDatabase.wanderMoveSpeed
        : base.GetMoveSpeed();

    public override float GetMoveSpeedRateWhileAttackOrUseSkill(AnimActionType animActionType, BaseSkill? skill) =>
        animActionType switch
        {
            AnimActionType.SkillRightHand or AnimActionType.SkillLeftHand => skill?.moveSpeedRateWhileUsingSkill ?? 1,
            AnimActionType.AttackRightHand or AnimActionType.AttackLeftHand =>
                characterDatabase?.moveSpeedRateWhileAttacking ?? 1,
            _ => 1,
        };

    public override float GetAttackDistance(bool isLeftHand) => characterDatabase?.damageInfo.GetDistance() ?? 0;

    public override float GetAttackFov(bool isLeftHand) => characterDatabase?.damageInfo.GetFov() ?? 0;

    /// <summary>Sets the target unless the monster already has a living one.</summary>
    public void SetAttackTarget(DamageableEntity? target)
    {
        if (target == null || target == this || target.IsDead() || !target.CanReceiveDamageFrom(this)
            || TryGetTargetEntity<DamageableEntity>(out var current) && !current.IsDead())
            return;
        SetTargetEntity(target);
    }

    /// <summary>The first attackable entity in visual range. Called every frame, so it doesn't allocate.</summary>
    /// <param name="layer">Of characters or of structures.</param>
    public DamageableEntity? FindVictim(LayerReference layer, bool isNeutralWanted)
    {
        int count = FindPhysicFunctions.OverlapObjects(Transform.Position, characterDatabase?.visualRange ?? 0, layer.Mask);
        for (int i = 0; i < count; i++)
        {
            if (GetOverlapped<DamageableEntity>(i) is { } victim && IsVictim(victim, isNeutralWanted))
                return victim;
        }
        return null;
    }

    /// <summary>Assist monsters alert all allies in visual range.</summary>
    public override void NotifyEnemySpottedToAllies(BaseCharacterEntity enemy)
    {
        base.NotifyEnemySpottedToAllies(enemy);
        if (characterDatabase?.characteristic != MonsterCharacteristic.Assist)
            return;
        foreach (var ally in FindAliveCharacters<BaseCharacterEntity>(
            characterDatabase.visualRange, findForAlly: true, findForEnemy: false, findForNeutral: false))
            ally.NotifyEnemySpotted(this, enemy);
    }

    public override void NotifyEnemySpotted(BaseCharacterEntity ally, BaseCharacterEntity attacker)
    {
        if (IsSummoned && ally == Summoner || characterDatabase?.characteristic == MonsterCharacteristic.Assist)
            SetAttackTarget(attacker);
    }

    protected override void GetAttackingData(
        ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId, out CharacterItem? weapon)
    {
        isLeftHand = false;
        (animActionType, animationDataId, weapon) = (AnimActionType.AttackRightHand, 0, null);
    }

    protected override void GetUsingSkillData(
        BaseSkill? skill, ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId,
        out CharacterItem? weapon)
    {
        GetAttackingData(ref isLeftHand, out animActionType, out animationDataId, out weapon);
        if (skill != null
            && CharacterModel?.UseSkillActivateAnimationType(skill.DataId)
                == SkillActivateAnimationType.UseActivateAnimation)
            (animActionType, animationDataId) = (AnimActionType.SkillRightHand, skill.DataId);
    }

    protected override void ApplyReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel,
        out CombatAmountType combatAmountType, out int totalDamage)
    {
        base.ApplyReceiveDamage(
            fromPosition, attacker, damageAmounts, weapon, skill, skillLevel, out combatAmountType, out totalDamage);
        if (attacker.GetCharacter() is not { } attackingCharacter || this.IsDead())
            return;
        // Without a target it takes the attacker; with one it tries to switch half of the time.
        if (!TryGetTargetEntity<BaseCharacterEntity>(out var target)
            || target != attackingCharacter && World.Random.Value > 0.5f)
            SetAttackTarget(attackingCharacter);
    }

    private bool IsVictim(DamageableEntity entity, bool isNeutralWanted) => entity switch
    {
        BaseCharacterEntity character => IsCharacterWhichLookingFor(
            character, findForAlive: true, findForAlly: false, findForEnemy: true,
            isNeutralWanted, findInFov: false, fov: 0),
        BuildingEntity building => !building.IsDead(),
        _ => false,
    } && entity.CanReceiveDamageFrom(this);
}
