namespace Vantrel.Game.Entities;

/// <summary>Where buildings of a type may be placed: a plot of a map, or a spot on another building.</summary>
public sealed class BuildingArea : Component
{
    /// <summary>The structure it belongs to, found above it; none for a plot.</summary>
    public BuildingEntity? entity;
    public string buildingType = "";

    /// <summary>A preview jumps to the area's own place.</summary>
    public bool snapBuildingObject;

    public uint GetEntityObjectId() => entity.GetObjectId();

    public bool IsPartOfBuildingEntity(BuildingEntity buildingEntity) =>
        entity.IsAlive() && entity.ObjectId == buildingEntity.ObjectId;

    protected override void OnBegin()
    {
        entity ??= SceneObject.GetInParents<BuildingEntity>();
        // A plot may also be solid ground, at which shots end.
        if (entity != null || SceneObject.Get<AnyCollider>() is { isTrigger: true })
            SceneObject.GetOrAdd<UnHittable>();
    }
}
