namespace Vantrel.Game.Entities;

/// <summary>How a hit travels from the attacker to those it hits.</summary>
public sealed class DamageInfo
{
    public DamageType damageType;

    /// <summary>Of a blow or a missile: whoever else is in reach is spared.</summary>
    public bool hitOnlySelectedTarget;

    // Of a blow.
    public float hitDistance;

    /// <summary>Degrees.</summary>
    public float hitFov;

    // Of what is shot.
    public float missileDistance;
    public float missileSpeed;
    public MissileDamageEntity? missileDamageEntity;

    /// <summary>What is seen of a ray.</summary>
    public ProjectileEffect? projectileEffect;

    /// <summary>How many a ray goes on through, after the first.</summary>
    public byte pierceThroughEntities;
    public ImpactEffects? impactEffects;

    // Anything else.
    public BaseCustomDamageInfo? customDamageInfo;

    public float GetDistance() => 0; // not built yet

    /// <summary>Degrees.</summary>
    public float GetFov() => 0; // not built yet

    /// <summary>Where the hit starts.</summary>
    public Transform? GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand) => null; // not built yet

    /// <summary>On every peer; only the server's hits do damage.</summary>
    /// <param name="stagger">Degrees by which the shot goes astray.</param>
    public void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel, Vector3 aimPosition,
        Vector3 stagger) { } // not built yet

    public void PrepareRelatesData() { } // not built yet
}

public enum DamageType : byte
{
    Melee = 0,
    Missile = 1,
    Raycast = 2,
    Custom = 254,
}

/// <summary>A hit with rules of its own.</summary>
public abstract class BaseCustomDamageInfo : DataAsset
{
    public abstract void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel, Vector3 aimPosition,
        Vector3 stagger);

    public abstract Transform GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand);

    public abstract Transform GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand);

    public abstract float GetDistance();

    public abstract float GetFov();

    public virtual void PrepareRelatesData() { }
}
