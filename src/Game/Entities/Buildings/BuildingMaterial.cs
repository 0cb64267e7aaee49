namespace Vantrel.Game.Entities;

/// <summary>
/// A part of a structure that can be seen, touched and hit. On a preview it shows whether this may stand there, and notices
/// what is in its way.
/// </summary>
public class BuildingMaterial : DamageableHitBox
{
    [Authored] private List<Material> canBuildMaterials = [];
    [Authored] private List<Material> cannotBuildMaterials = [];

    // The same for flat structures.
    [Authored] private Color canBuildColor = new(0, 1, 0, 1);
    [Authored] private Color cannotBuildColor = new(1, 0, 0, 1);

    private bool? isShownAsFree;

    public BuildingEntity? BuildingEntity => Entity as BuildingEntity;

    /// <summary>Of a preview.</summary>
    public void Show(bool canBuild)
    {
        if (canBuild == isShownAsFree)
            return;
        isShownAsFree = canBuild;
        if (SceneObject.Get<MeshRenderer>() is { } mesh)
            mesh.materials = canBuild ? canBuildMaterials : cannotBuildMaterials;
        if (SceneObject.Get<SpriteRenderer>() is { } sprite)
            sprite.color = canBuild ? canBuildColor : cannotBuildColor;
        if (SceneObject.Get<TileMap>() is { } tileMap)
            tileMap.color = canBuild ? canBuildColor : cannotBuildColor;
    }

    protected override void OnZoneEnter(Collider other) => Enter(other);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other);

    protected override void OnZoneExit(Collider other) => BuildingEntity?.Obstacles.Remove(other);

    protected override void OnZoneExit2D(Collider2D other) => BuildingEntity?.Obstacles.Remove(other);

    private void Enter(Component other)
    {
        if (BuildingEntity is not { IsBuildMode: true } building
            || other.SceneObject.Layer is BuiltInLayers.TRANSPARENT_EFFECTS or BuiltInLayers.IGNORE_RAYCAST)
            return;
        var touched = other.SceneObject.Get<BuildingMaterial>()?.BuildingEntity ?? other.SceneObject.Get<BaseGameEntity>();
        if (touched != null && touched != building || other is TileMapCollider2D)
            building.Obstacles.Add(other);
    }
}
