namespace Vantrel.Game.Entities;

/// <summary>
/// A visible, hittable part of a building. On a preview it shows whether placement is allowed and finds obstacles.
/// </summary>
public class BuildingMaterial : DamageableHitBox
{
    [Authored] private List<Material> canBuildMaterials = [];
    [Authored] private List<Material> cannotBuildMaterials = [];

    // The same for 2D structures.
    [Authored] private Color canBuildColor = new(0, 1, 0, 1);
    [Authored] private Color cannotBuildColor = new(1, 0, 0, 1);

    /// <summary>The original look, saved before the first state change.</summary>
    private (List<Material>? Materials, Color Sprite, Color TileMap)? defaultLook;

    public enum State
    {
        Unknow = 0,
        Default = 1,
        CanBuild = 2,
        CannotBuild = 3,
    }

    public BuildingEntity? BuildingEntity => Entity as BuildingEntity;

    public State CurrentState
    {
        get;
        set
        {
            if (value != field && value != State.Unknow)
                Show(value);
            field = value;
        }
    }

    /// <summary>What is in the way of this part of a preview; null for a tile map.</summary>
    internal IEnumerable<BaseGameEntity?> FindObstacles()
    {
        foreach (var other in SceneObject.GetAll<AnyCollider>().SelectMany(static collider => collider.FindOverlapping()))
        {
            if (other.SceneObject.Layer is BuiltInLayers.TRANSPARENT_EFFECTS or BuiltInLayers.IGNORE_RAYCAST)
                continue;
            var entity =
                other.SceneObject.Get<BuildingMaterial>()?.BuildingEntity ?? other.SceneObject.Get<BaseGameEntity>();
            // A host's own preview stands in nobody's way.
            if (entity is not (null or BuildingEntity { IsBuildMode: true }) || other is TileMapCollider2D)
                yield return entity;
        }
    }

    private void Show(State state)
    {
        var (mesh, sprite) = (SceneObject.Get<MeshRenderer>(), SceneObject.Get<SpriteRenderer>());
        var tileMap = SceneObject.Get<TileMap>();
        defaultLook ??= (mesh?.materials, sprite?.color ?? default, tileMap?.color ?? default);
        (List<Material>? Materials, Color Sprite, Color TileMap) look = state switch
        {
            State.CanBuild => (canBuildMaterials, canBuildColor, canBuildColor),
            State.CannotBuild => (cannotBuildMaterials, cannotBuildColor, cannotBuildColor),
            _ => defaultLook.Value,
        };
        mesh?.materials = look.Materials ?? [];
        sprite?.color = look.Sprite;
        tileMap?.color = look.TileMap;
    }
}
