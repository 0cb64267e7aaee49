using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

/// <summary>The attacker, weapon, damage and skill of one hit, for any damage type.</summary>
/// <param name="Skill">None for a weapon's own attack.</param>
public readonly record struct Hit(
    BaseCharacterEntity Attacker,
    CharacterItem? Weapon,
    Dictionary<DamageElement, MinMaxFloat> DamageAmounts,
    BaseSkill? Skill,
    short SkillLevel)
{
    /// <summary>Whether a shot goes on there as through air.</summary>
    public bool Passes(SceneObject found, Vector3 point, Vector3 direction) =>
        found.Get<IUnHittable>() != null
        || found.Layer > 0 && found.Layer == GameInstance.Singleton.itemDropLayer
        || found.GetInParents<VehicleEntity>() is { } vehicle && vehicle.LetsPass(Attacker, point, direction);

    /// <summary>Whether what a search has found can be hurt by this attacker.</summary>
    /// <param name="isShot">A ray or a missile has met it.</param>
    public bool TryGetHitBox(SceneObject found, [NotNullWhen(true)] out DamageableHitBox? hitBox, bool isShot = false)
    {
        hitBox = found.Get<DamageableHitBox>();
        return hitBox != null && found.Get<IUnHittable>() == null && !hitBox.IsDead() && hitBox.Entity != Attacker
            // Monsters aim at the chest: from above they would meet the head first.
            && (!hitBox.isOnlyShot || isShot && Attacker is BasePlayerCharacterEntity)
            && hitBox.CanReceiveDamageFrom(Attacker);
    }

    /// <summary>On every peer: clients show it, the server does the damage.</summary>
    public void Strike(DamageableHitBox hitBox, Vector3 fromPosition)
    {
        hitBox.PlayHitEffects(DamageAmounts.Keys, Skill);
        hitBox.ReceiveDamage(fromPosition, Attacker, DamageAmounts, Weapon, Skill, SkillLevel);
    }
}
