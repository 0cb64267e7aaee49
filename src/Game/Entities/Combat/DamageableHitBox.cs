namespace Vantrel.Game.Entities;

/// <summary>
/// The part of an entity that hits find, on an object with a collider. It forwards all calls to its entity.
/// </summary>
public class DamageableHitBox : Component, IDamageableEntity
{
    /// <summary>Found above it when unset.</summary>
    [Authored] protected DamageableEntity? entity;

    /// <summary>2 for a head that is hit twice as hard.</summary>
    [Authored] protected float damageRate = 1;

    /// <summary>For a head: only players' shots hit it; melee, explosions and areas skip it.</summary>
    public bool isOnlyShot;

    public virtual int CurrentHp
    {
        get => Owner?.CurrentHp ?? 0;
        set => Owner!.CurrentHp = value;
    }

    public virtual Transform OpponentAimTransform => Owner?.OpponentAimTransform ?? Transform;

    /// <summary>Null for a hit box without an entity, which counts as dead, so searches skip it.</summary>
    public virtual BaseGameEntity Entity => Owner!;

    public virtual NetIdentity Identity => Owner!.Identity;

    private DamageableEntity? Owner => entity ??= SceneObject.GetInParents<DamageableEntity>();

    public virtual bool CanReceiveDamageFrom(IGameEntity? attacker) => Owner?.CanReceiveDamageFrom(attacker) == true;

    public virtual void PlayHitEffects(IEnumerable<DamageElement> damageElements, BaseSkill? skill) =>
        Owner?.PlayHitEffects(damageElements, skill);

    /// <summary>The only way for damage to enter. Called wherever a shot hits, it acts on the server.</summary>
    public virtual void ReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        if (Owner is not { IsServer: true } owner || this.IsDead() || !CanReceiveDamageFrom(attacker))
            return;
        // A copy: the attacker goes on to hit others with the same table.
        if (damageRate != 1)
            damageAmounts = damageAmounts.ToDictionary(entry => entry.Key, entry => entry.Value * damageRate);
        owner.ApplyDamage(fromPosition, attacker, damageAmounts, weapon, skill, skillLevel);
    }

    public virtual void PrepareRelatesData() { }

    /// <summary>Attacks filter by layer, and impact effects are chosen by tag.</summary>
    protected override void OnBegin()
    {
        if (Owner != null)
            (SceneObject.Tag, SceneObject.Layer) = (Owner.SceneObject.Tag, Owner.SceneObject.Layer);
    }
}

public class CharacterHitBox : DamageableHitBox;
