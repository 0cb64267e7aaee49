namespace Vantrel.Game.Control;

/// <summary>
/// Fades trees, posts, portals, stalls, carts and rocks while they hide the followed character.
/// </summary>
internal sealed class OccluderFade
{
    /// <summary>The opacity of all that hides the character together, one behind the other.</summary>
    private const float FADED = 0.22f;

    /// <summary>Opacity gained or lost in a second.</summary>
    private const float SPEED = 4;

    /// <summary>Metres. Crowns have no collider: they are found by their trunks, which may stand this far aside.</summary>
    private const float CROWN_REACH = 3;

    /// <summary>Metres. Boulders and stalls are narrower and fade, houses are wider and don't.</summary>
    private const float WIDEST = 4.5f;

    /// <summary>
    /// Metres of margin around the line of sight, half a character's width, for what is slender. What is wide and low would
    /// fade with it before it hides more than the legs.
    /// </summary>
    private const float MARGIN = 0.3f;

    private const double SEARCH_DELAY = 0.1;

    private readonly Collider[] near = new Collider[96];
    private readonly List<MeshRenderer> renderers = [];
    private readonly List<SceneObject> occluding = [];
    private readonly List<SceneObject> faded = [];
    private double nextSearch;

    public void Update(World world, Vector3 figure, Vector3 eye)
    {
        if (world.Time >= nextSearch)
        {
            nextSearch = world.Time + SEARCH_DELAY;
            Search(world, figure, eye);
        }
        float share = 1 - MathF.Pow(1 - FADED, 1f / Math.Max(occluding.Count, 1));
        for (int i = faded.Count - 1; i >= 0; i--)
        {
            var occluder = faded[i];
            bool hides = occluding.Contains(occluder);
            occluder.Opacity = MathEx.MoveTowards(occluder.Opacity, hides ? share : 1, SPEED * world.DeltaTime);
            if (!hides && occluder.Opacity == 1)
                faded.RemoveAt(i);
        }
    }

    /// <summary>Restores full opacity at once.</summary>
    public void Clear()
    {
        foreach (var occluder in faded)
            occluder.Opacity = 1;
        faded.Clear();
        occluding.Clear();
    }

    /// <summary>
    /// What fades together with a collider, such as a cart with its wheels; none for walls, characters and vehicles.
    /// </summary>
    private static SceneObject? FindOwner(Collider collider) => collider.SceneObject.GetInParents<BaseGameEntity>() switch
    {
        null when collider.Bounds.Size is not { X: < WIDEST, Z: < WIDEST } => null,
        // The parts of a model lie at its origin.
        null when collider.Transform.LocalPosition == Vector3.Zero => collider.SceneObject.Parent ?? collider.SceneObject,
        null => collider.SceneObject,
        var entity => entity is WarpPortalEntity or HarvestableEntity ? entity.SceneObject : null,
    };

    private static bool Crosses(Bounds box, float margin, Vector3 from, Vector3 to)
    {
        Vector3 first = (box.Min - new Vector3(margin) - from) / (to - from);
        Vector3 second = (box.Max + new Vector3(margin) - from) / (to - from);
        Vector3 enter = Vector3.Min(first, second), leave = Vector3.Max(first, second);
        return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0))
            <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, 1));
    }

    private void Search(World world, Vector3 figure, Vector3 eye)
    {
        occluding.Clear();
        float radius = Vector3.Distance(figure, eye) / 2 + CROWN_REACH;
        int count = world.Physics.OverlapSphere((figure + eye) / 2, radius, near, LayerMask.All, TriggerMode.Ignore);
        foreach (var collider in near.AsSpan(0, count))
        {
            float margin = CameraEvasion.IsSlender(collider) ? MARGIN : 0;
            if (FindOwner(collider) is not { } occluder || occluding.Contains(occluder)
                || !Hides(occluder, margin, figure, eye))
                continue;
            occluding.Add(occluder);
            if (!faded.Contains(occluder))
                faded.Add(occluder);
        }
    }

    private bool Hides(SceneObject occluder, float margin, Vector3 figure, Vector3 eye)
    {
        // A tree behind the character hides nothing, however far its crown reaches.
        if (Vector3.Dot((occluder.Transform.Position - figure) with { Y = 0 }, eye - figure) <= 0)
            return false;
        renderers.Clear();
        occluder.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
        {
            if (Crosses(renderer.Bounds, margin, figure, eye))
                return true;
        }
        return false;
    }
}
