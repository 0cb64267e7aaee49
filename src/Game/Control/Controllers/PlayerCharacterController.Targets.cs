using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Control;

// What the target is, and from how far the character can act on it.
public partial class PlayerCharacterController
{
    /// <summary>The target, when it is of that kind and was chosen for that action.</summary>
    public bool TryGetDoActionEntity<T>([NotNullWhen(true)] out T? entity, TargetActionType actionType)
        where T : BaseGameEntity
    {
        entity = TargetActionType == actionType ? TargetEntity as T : null;
        return entity != null;
    }

    public bool TryGetAttackingEntity<T>([NotNullWhen(true)] out T? entity) where T : DamageableEntity
    {
        if (!TryGetDoActionEntity(out entity, TargetActionType.Attack) || !CanAttack(entity))
            entity = null;
        return entity != null;
    }

    public bool TryGetUsingSkillEntity<T>([NotNullWhen(true)] out T? entity) where T : DamageableEntity
    {
        entity = null;
        return QueueUsingSkill != null && TryGetDoActionEntity(out entity, TargetActionType.UseSkill);
    }

    public bool TryGetSelectedTargetAsAttackingEntity([NotNullWhen(true)] out BaseCharacterEntity? character)
    {
        character = SelectedEntity is BaseCharacterEntity selected && CanAttack(selected) ? selected : null;
        return character != null;
    }

    /// <summary>The target that the character entity shares with the other peers.</summary>
    public bool TryGetTargetCharacter([NotNullWhen(true)] out BaseCharacterEntity? character)
    {
        character = PlayerCharacterEntity!.GetTargetEntity() as BaseCharacterEntity;
        return character != null;
    }

    /// <summary>The distance is shortened by the stopping distance.</summary>
    public void GetAttackDistanceAndFov(bool isLeftHand, out float distance, out float fov)
    {
        distance = PlayerCharacterEntity!.GetAttackDistance(isLeftHand) - StoppingDistance;
        fov = PlayerCharacterEntity.GetAttackFov(isLeftHand);
    }

    /// <summary>
    /// Of the queued skill, else the conversation distance. The distance is shortened by the stopping distance.
    /// </summary>
    public void GetUseSkillDistanceAndFov(bool isLeftHand, out float distance, out float fov)
    {
        (distance, fov) = (CurrentGameInstance.conversationDistance, 360);
        if (QueueUsingSkill is { } queued)
        {
            // Once more: where a skill strikes with the weapon, its cast distance holds the stopping distance twice.
            distance = queued.Skill.GetCastDistance(PlayerCharacterEntity!, queued.Level, isLeftHand) - StoppingDistance;
            fov = queued.Skill.GetCastFov(PlayerCharacterEntity!, queued.Level, isLeftHand);
        }
        distance -= StoppingDistance;
    }

    private bool CanAttack(DamageableEntity entity) =>
        entity != PlayerCharacterEntity && entity.CanReceiveDamageFrom(PlayerCharacterEntity);
}
