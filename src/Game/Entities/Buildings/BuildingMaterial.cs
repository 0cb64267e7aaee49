namespace Vantrel.Game.Entities;

/// <summary>
/// A visible, hittable part of a building. On a preview it shows whether placement is allowed and collects obstacles.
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

    protected override void OnZoneEnter(Collider other) => Enter(other);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other);

    protected override void OnZoneExit(Collider other) => BuildingEntity?.TriggerExit(other);

    protected override void OnZoneExit2D(Collider2D other) => BuildingEntity?.TriggerExit(other);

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

    private void Enter(Component other)
    {
        if (BuildingEntity is not { IsBuildMode: true } building
            || other.SceneObject.Layer is BuiltInLayers.TRANSPARENT_EFFECTS or BuiltInLayers.IGNORE_RAYCAST)
            return;
        var touched = other.SceneObject.Get<BuildingMaterial>()?.BuildingEntity ?? other.SceneObject.Get<BaseGameEntity>();
        if (touched != null && touched != building || other is TileMapCollider2D)
            building.TriggerEnter(other);
    }
}
