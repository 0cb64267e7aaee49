namespace Vantrel.Game.Entities;

// Shots and areas, which every peer makes for itself.

public abstract class BaseDamageEntity : PoolDescriptor;

/// <summary>Flies until it hits.</summary>
public sealed class MissileDamageEntity : BaseDamageEntity;

/// <summary>Hurts whoever is in it, again and again.</summary>
public sealed class AreaDamageEntity : BaseDamageEntity
{
    public void Setup(
        BaseCharacterEntity attacker, CharacterItem? weapon, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        BaseSkill skill, short skillLevel, float areaDuration, float applyDuration) { } // not built yet
}

/// <summary>Gives a skill's buff to whoever is in it, again and again.</summary>
public sealed class AreaBuffEntity : PoolDescriptor
{
    public void Setup(
        BaseCharacterEntity buffApplier, BaseSkill skill, short skillLevel, float areaDuration, float applyDuration) { } // not built yet
}
