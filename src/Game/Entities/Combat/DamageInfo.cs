namespace Vantrel.Game.Entities;

/// <summary>How a hit travels from the attacker to those it hits.</summary>
public sealed partial class DamageInfo
{
    /// <summary>Degrees within which a shooter must face its target.</summary>
    private const float SHOT_FOV = 10;

    public DamageType damageType;

    /// <summary>For melee and missiles: only the selected target is hit.</summary>
    public bool hitOnlySelectedTarget;

    // Melee range.
    public float hitDistance;

    /// <summary>Degrees.</summary>
    public float hitFov;

    // Range of missiles and raycasts.
    public float missileDistance;
    public float missileSpeed;
    public MissileDamageEntity? missileDamageEntity;

    /// <summary>The visible trail of a raycast.</summary>
    public ProjectileEffect? projectileEffect;

    /// <summary>How many entities a raycast pierces after the first.</summary>
    public byte pierceThroughEntities;
    public ImpactEffects? impactEffects;

    // Used with <see cref="DamageType.Custom"/>.
    public BaseCustomDamageInfo? customDamageInfo;

    public float GetDistance() => damageType switch
    {
        DamageType.Melee => hitDistance,
        DamageType.Missile or DamageType.Raycast => missileDistance,
        _ => customDamageInfo?.GetDistance() ?? 0,
    };

    /// <summary>Degrees.</summary>
    public float GetFov() => damageType switch
    {
        DamageType.Melee => hitFov,
        DamageType.Missile or DamageType.Raycast => SHOT_FOV,
        _ => customDamageInfo?.GetFov() ?? 0,
    };

    /// <summary>Where the hit starts.</summary>
    public Transform? GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand) => damageType switch
    {
        DamageType.Melee => attacker.MeleeDamageTransform,
        DamageType.Missile or DamageType.Raycast => attacker.MissileDamageTransform,
        _ => customDamageInfo?.GetDamageTransform(attacker, isLeftHand),
    };

    /// <summary>Where a shot is seen to start: at the weapon. Only a process that draws knows where the hands are.</summary>
    public Transform? GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand)
    {
        if (damageType == DamageType.Custom)
            return customDamageInfo?.GetDamageEffectTransform(attacker, isLeftHand);
        if (damageType == DamageType.Melee || !attacker.World.HasGraphics)
            return GetDamageTransform(attacker, isLeftHand);
        var model = attacker.ModelManager.HandsModel;
        var hand = isLeftHand ? model?.GetLeftHandMissileDamageTransform() : model?.GetRightHandMissileDamageTransform();
        return hand ?? attacker.MissileDamageTransform;
    }

    public void PrepareRelatesData()
    {
        GameInstance.AddPoolingObjects([missileDamageEntity]);
        GameInstance.AddPoolingObjects([projectileEffect]);
        customDamageInfo?.PrepareRelatesData();
        impactEffects?.PrepareRelatesData();
    }
}

public enum DamageType : byte
{
    Melee = 0,
    Missile = 1,
    Raycast = 2,
    Custom = 254,
}
