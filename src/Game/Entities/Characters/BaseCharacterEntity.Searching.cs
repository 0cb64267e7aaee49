using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

// Searches for nearby entities, and the character's target.
public abstract partial class BaseCharacterEntity
{
    protected readonly SyncField<uint> targetEntityId = new();

    /// <summary>Its results stay valid while they are hit one by one, whatever their victims do at once.</summary>
    public IPhysicFunctions AttackPhysicFunctions => World.Get<SearchBuffers>().Attack;

    /// <summary>Sent at once, not with the next sync: an attack may follow.</summary>
    public void SetTargetEntity(BaseGameEntity? entity)
    {
        uint objectId = entity.GetObjectId();
        if (targetEntityId.Value == objectId)
            return;
        targetEntityId.Value = objectId;
        targetEntityId.SendNow();
    }

    /// <summary>
    /// Also null while the target hasn't spawned on this peer. A skill for others keeps the one that it was begun for.
    /// </summary>
    public BaseGameEntity? GetTargetEntity() => TryGetTargetEntity<BaseGameEntity>(out var target) ? target : null;

    public bool TryGetTargetEntity<T>([NotNullWhen(true)] out T? target) where T : class
    {
        target = null;
        uint objectId = UsingSkill is { RequiredTarget: true } ? skillTargetId : targetEntityId.Value;
        return objectId != 0 && CurrentGameManager.TryGetEntityByObjectId(objectId, out target);
    }

    /// <summary>Each once, in no order to rely on.</summary>
    /// <param name="fov">In degrees, before the character; used with <paramref name="findInFov"/>.</param>
    public List<T> FindCharacters<T>(
        float distance,
        bool findForAlive,
        bool findForAlly,
        bool findForEnemy,
        bool findForNeutral,
        bool findInFov = false,
        float fov = 0)
        where T : BaseCharacterEntity =>
        FindDamageableEntities<T>(distance, CurrentGameInstance.characterLayer.Mask, findForAlive)
            .FindAll(found => IsCharacterWhichLookingFor(
                found, findForAlive, findForAlly, findForEnemy, findForNeutral, findInFov, fov));

    public List<T> FindAliveCharacters<T>(
        float distance, bool findForAlly, bool findForEnemy, bool findForNeutral, bool findInFov = false, float fov = 0)
        where T : BaseCharacterEntity =>
        FindCharacters<T>(distance, true, findForAlly, findForEnemy, findForNeutral, findInFov, fov);

    public T? FindNearestCharacter<T>(
        float distance,
        bool findForAlive,
        bool findForAlly,
        bool findForEnemy,
        bool findForNeutral,
        bool findInFov = false,
        float fov = 0)
        where T : BaseCharacterEntity =>
        FindCharacters<T>(distance, findForAlive, findForAlly, findForEnemy, findForNeutral, findInFov, fov)
            .MinBy(found => Vector3.Distance(Transform.Position, found.Transform.Position));

    public T? FindNearestAliveCharacter<T>(
        float distance, bool findForAlly, bool findForEnemy, bool findForNeutral, bool findInFov = false, float fov = 0)
        where T : BaseCharacterEntity =>
        FindNearestCharacter<T>(distance, true, findForAlly, findForEnemy, findForNeutral, findInFov, fov);

    /// <summary>The character itself may be among them.</summary>
    public List<T> FindDamageableEntities<T>(
        float distance, int layerMask, bool findForAlive, bool findInFov = false, float fov = 0)
        where T : DamageableEntity
    {
        var found = new List<T>();
        int count = FindPhysicFunctions.OverlapObjects(Transform.Position, distance, layerMask);
        for (int i = 0; i < count; i++)
        {
            if (GetOverlapped<T>(i) is { } entity && !found.Contains(entity)
                && (!findForAlive || !entity.IsDead())
                && (!findInFov || IsPositionInFov(fov, entity.Transform.Position)))
                found.Add(entity);
        }
        return found;
    }

    public List<T> FindAliveDamageableEntities<T>(float distance, int layerMask, bool findInFov = false, float fov = 0)
        where T : DamageableEntity =>
        FindDamageableEntities<T>(distance, layerMask, true, findInFov, fov);

    public List<T> FindGameEntitiesInDistance<T>(float distance, int layerMask) where T : class =>
        FindPhysicFunctions.FindGameEntitiesInDistance<T>(
            Transform.Position, distance + FIND_ENTITY_DISTANCE_BUFFER, layerMask);

    /// <summary>Before the character, whatever the height; in 2D where it faces.</summary>
    /// <param name="fov">In degrees.</param>
    public bool IsPositionInFov(float fov, Vector3 position) => IsPositionInFov(fov, position, Transform.Forward);

    public bool IsPositionInFov(float fov, Vector3 position, Vector3 forward) =>
        CurrentGameInstance.dimensionType == DimensionType.Dimension2D
            ? IsPositionInFov2D(fov, position, forward)
            : IsPositionInFov3D(fov, position, forward);

    /// <summary>Measured from the 2D facing direction; the given forward is not used.</summary>
    protected bool IsPositionInFov2D(float fov, Vector3 position, Vector3 forward) =>
        fov >= 360 || MathEx.Angle((position - Transform.Position) with { Z = 0 }, new Vector3(Direction2D, 0)) < fov / 2;

    /// <summary>Ignores height. A full circle includes the point directly behind.</summary>
    protected bool IsPositionInFov3D(float fov, Vector3 position, Vector3 forward) =>
        fov >= 360 || MathEx.Angle((position - Transform.Position) with { Y = 0 }, forward with { Y = 0 }) < fov / 2;

    public bool IsAlly(BaseCharacterEntity? target) => CurrentMapInfo?.IsAlly(this, target) ?? false;

    public bool IsEnemy(BaseCharacterEntity? target) => CurrentMapInfo?.IsEnemy(this, target) ?? false;

    /// <summary>True for everybody when no map is loaded.</summary>
    public bool IsNeutral(BaseCharacterEntity? target) => !IsAlly(target) && !IsEnemy(target);

    /// <summary>The relation is checked from the other character's side.</summary>
    public bool IsCharacterWhichLookingFor(
        BaseCharacterEntity? character,
        bool findForAlive,
        bool findForAlly,
        bool findForEnemy,
        bool findForNeutral,
        bool findInFov,
        float fov)
    {
        if (character == null || character == this || findForAlive && character.IsDead())
            return false;
        if (findInFov && !IsPositionInFov(fov, character.Transform.Position))
            return false;
        return findForAlly && character.IsAlly(this)
            || findForEnemy && character.IsEnemy(this)
            || findForNeutral && character.IsNeutral(this);
    }

    /// <summary>Of the last search.</summary>
    protected T? GetOverlapped<T>(int index) where T : DamageableEntity =>
        FindPhysicFunctions.GetOverlapObject(index).Get<IDamageableEntity>()?.Entity as T;
}
