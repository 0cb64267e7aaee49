namespace Vantrel.Game.Entities;

// Attacks with a weapon.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Least seconds from one attack that the owner requests to the next, and between its other actions.</summary>
    public const float ACTION_DELAY = 0.1f;

    /// <summary>Raised at each hit of an attack that no skill has taken over.</summary>
    public event AttackRoutineDelegate? onAttackRoutine;

    private double lastActionTime = double.NegativeInfinity;
    private double lastAttackTime = double.NegativeInfinity;

    public bool CallServerAttack(bool isLeftHand) =>
        ValidateRequestAttack(isLeftHand) && AwaitAction() && Call(ServerAttack, isLeftHand);

    /// <summary>An attack delays no other action: whoever holds the button could lose skills and draughts.</summary>
    public bool ValidateRequestAttack(bool isLeftHand)
    {
        if (!CanAttack() || World.RealTime - lastAttackTime < ACTION_DELAY)
            return false;
        lastAttackTime = World.RealTime;
        if (ValidateAmmo(this.GetAvailableWeapon(ref isLeftHand), 1))
            return true;
        QueueGameMessage(GameMessage.Type.NoAmmo);
        return false;
    }

    [ToServer]
    public virtual void ServerAttack(bool isLeftHand)
    {
        if (!CanAttack())
            return;
        GetAttackingData(ref isLeftHand, out var animActionType, out int animationDataId, out var weapon);
        if (!ValidateAmmo(weapon, 1))
            return;
        IsAttackingOrUsingSkill = true;
        int randomSeed = World.Random.Int(int.MinValue, int.MaxValue);
        GetRandomAnimationData(animActionType, animationDataId, out int animationIndex);
        CallAllPlayAttackAnimation(isLeftHand, (byte)animationIndex, randomSeed);
    }

    public bool CallAllPlayAttackAnimation(bool isLeftHand, byte animationIndex, int randomSeed) =>
        Call(AllPlayAttackAnimation, isLeftHand, animationIndex, randomSeed);

    /// <summary>
    /// The animation and weapon of an attack. Falls back to the other hand when this one holds no weapon.
    /// </summary>
    /// <param name="animationDataId">Of the weapon's type; 0 for the body's own weapons.</param>
    protected virtual void GetAttackingData(
        ref bool isLeftHand, out AnimActionType animActionType, out int animationDataId, out CharacterItem? weapon)
    {
        weapon = GetWeaponToUse(ref isLeftHand, out animationDataId);
        animActionType = isLeftHand ? AnimActionType.AttackLeftHand : AnimActionType.AttackRightHand;
    }

    [ToAll]
    protected void AllPlayAttackAnimation(bool isLeftHand, byte animationIndex, int randomSeed) =>
        Run(ActionKind.Attack, () => Attack(isLeftHand, animationIndex, randomSeed));

    /// <summary>One hit of an attack, on every peer.</summary>
    /// <param name="randomSeed">The same for all, so that they see the same shots.</param>
    protected virtual void ApplyAttack(
        bool isLeftHand,
        CharacterItem? weapon,
        DamageInfo damageInfo,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        Vector3 aimPosition,
        int randomSeed)
    {
        var hit = new Hit(this, weapon, SpendAmmo(weapon, isLeftHand, damageAmounts, 1), null, 0);
        var weaponItem = weapon?.GetWeaponItem();
        var stagger = weaponItem?.FireStagger ?? Vector2.Zero;
        // Shared by all shots of one hit.
        int pierceCount = damageInfo.pierceThroughEntities;
        for (int i = 0; i <= (weaponItem?.FireSpread ?? 0); i++)
        {
            var random = new ShotRandom(unchecked(randomSeed + i));
            float x = random.Float(-stagger.X, stagger.X);
            float y = random.Float(-stagger.Y, stagger.Y);
            damageInfo.LaunchDamageEntity(hit, isLeftHand, aimPosition, new Vector3(x, y, 0), ref pierceCount);
        }
    }

    private ActionPlan Attack(bool isLeftHand, byte animationIndex, int randomSeed)
    {
        GetAttackingData(ref isLeftHand, out var animActionType, out int animationDataId, out var weapon);
        var timing = GetAnimationData(animActionType, animationDataId, animationIndex);
        SetAttackActionStates(animActionType, animationDataId);
        var damageInfo = this.GetWeaponDamageInfo(ref isLeftHand);
        var damageAmounts = GetWeaponDamages(ref isLeftHand);
        MoveSpeedRateWhileAttackOrUseSkill = GetMoveSpeedRateWhileAttackOrUseSkill(animActionType, null);
        return new ActionPlan(timing, animationIndex, GetAnimSpeedRate(animActionType), hitIndex =>
        {
            PlayWeaponLaunchEffect();
            var aimPosition = HasAimPosition ? AimPosition : GetDefaultAttackAimPosition(damageInfo, isLeftHand);
            if (IsTakenOverBySkill(isLeftHand, weapon, hitIndex, damageAmounts, aimPosition))
                return;
            onAttackRoutine?.Invoke(isLeftHand, weapon, hitIndex, damageInfo, damageAmounts, aimPosition, randomSeed);
            ApplyAttack(isLeftHand, weapon, damageInfo, damageAmounts, aimPosition, randomSeed);
        });
    }

    private CharacterItem GetWeaponToUse(ref bool isLeftHand, out int weaponTypeDataId)
    {
        var weapon = this.GetAvailableWeapon(ref isLeftHand);
        weaponTypeDataId = weapon.GetWeaponItem()!.WeaponType.DataId;
        return weapon;
    }

    /// <summary>Calls every skill's OnAttack, even after one has returned true.</summary>
    private bool IsTakenOverBySkill(
        bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition)
    {
        bool isTakenOver = false;
        for (int i = 0; i < Skills.Count; i++)
        {
            var record = Skills[i];
            if (record.level > 0 && record.GetSkill() is { } skill)
                isTakenOver |= skill.OnAttack(this, record.level, isLeftHand, weapon, hitIndex, damageAmounts, aimPosition);
        }
        return isTakenOver;
    }

    protected Dictionary<DamageElement, MinMaxFloat> GetWeaponDamages(ref bool isLeftHand)
    {
        var (element, amount) = this.GetWeaponDamage(ref isLeftHand);
        var damageAmounts = new Dictionary<DamageElement, MinMaxFloat>();
        GameDataHelpers.CombineDamages(damageAmounts, element, amount);
        return GameDataHelpers.CombineDamages(damageAmounts, this.GetCaches().IncreaseDamages);
    }

    /// <summary>Throttles skills and items by ACTION_DELAY; a request that is refused later still counts.</summary>
    private protected bool IsTimeForAction()
    {
        if (World.RealTime - lastActionTime < ACTION_DELAY)
            return false;
        lastActionTime = World.RealTime;
        return true;
    }
}

public delegate void AttackRoutineDelegate(
    bool isLeftHand,
    CharacterItem? weapon,
    int hitIndex,
    DamageInfo damageInfo,
    Dictionary<DamageElement, MinMaxFloat> damageAmounts,
    Vector3 aimPosition,
    int randomSeed);
