using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

// What skills and items ask of it and do to it.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Groups the classes on offer.</summary>
    public CharacterRace? race;

    /// <summary>Whether the player aims at a point of its own.</summary>
    public virtual bool HasAimPosition => false;

    public virtual Vector3 AimPosition { get; set; }

    public bool CanUseItem() => false; // not built yet

    public virtual bool CanUseSkill() => false; // not built yet

    public virtual float GetAttackDistance(bool isLeftHand) => 0; // not built yet

    public virtual float GetAttackFov(bool isLeftHand) => 0; // not built yet

    public bool ValidateAmmo(CharacterItem? weapon, short amount) => false; // not built yet

    /// <summary>Takes ammunition for a shot; what comes straight from the bag may add damage.</summary>
    public void ReduceAmmo(
        CharacterItem? weapon, bool isLeftHand, out Dictionary<DamageElement, MinMaxFloat>? increaseDamages, short amount) =>
        increaseDamages = null; // not built yet

    public void ApplyBuff(int dataId, BuffType type, short level, BaseCharacterEntity? buffApplier) { } // not built yet

    public void Mount(VehicleEntity? mountTemplate) { } // not built yet

    public Quaternion GetSummonRotation() => Quaternion.Identity; // not built yet

    public bool CallAllOnRespawn() => false; // not built yet

    public bool IsAlly(BaseCharacterEntity? target) => CurrentGameManager.CurrentMapInfo?.IsAlly(this, target) ?? false;

    public bool IsEnemy(BaseCharacterEntity? target) => CurrentGameManager.CurrentMapInfo?.IsEnemy(this, target) ?? false;

    public bool TryGetTargetEntity<T>([NotNullWhen(true)] out T? target) where T : BaseGameEntity
    {
        target = null;
        return false; // not built yet
    }

    public bool IsGameEntityInDistance(BaseGameEntity target, float distance, bool includeUnHittable) => false; // not built yet

    public List<T> FindAliveCharacters<T>(
        float distance, bool findForAlly, bool findForEnemy, bool findForNeutral, bool findInFov = false, float fov = 0)
        where T : BaseCharacterEntity => []; // not built yet
}
