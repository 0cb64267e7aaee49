namespace Vantrel.Game.Entities;

/// <summary>An entity with hit points, or one of its hit boxes.</summary>
public interface IDamageableEntity : IGameEntity
{
    int CurrentHp { get; set; }

    /// <summary>Where others aim.</summary>
    Transform OpponentAimTransform { get; }

    bool CanReceiveDamageFrom(IGameEntity? attacker);

    /// <summary>On clients, when a shot of theirs has hit.</summary>
    void PlayHitEffects(IEnumerable<DamageElement> damageElements, BaseSkill? skill);
}

public static class DamageableEntityExtension
{
    public static bool IsDead(this IDamageableEntity damageableEntity) => damageableEntity.CurrentHp <= 0;

    public static bool IsHideOrDead(this IDamageableEntity damageableEntity) =>
        damageableEntity.IsDead() || damageableEntity.Entity.IsHide();
}
