namespace Vantrel.Game.Entities;

/// <summary>Geometry that controllers, models and entities share, in the dimensions of the game.</summary>
public static class GameplayUtils
{
    private const float SECTOR = 45;

    /// <summary>Clockwise on the screen from straight down, one for each eighth of a turn.</summary>
    private static readonly DirectionType2D[] Sectors =
    [
        DirectionType2D.Down, DirectionType2D.DownLeft, DirectionType2D.Left, DirectionType2D.UpLeft,
        DirectionType2D.Up, DirectionType2D.UpRight, DirectionType2D.Right, DirectionType2D.DownRight,
    ];

    private static bool Is2D => GameInstance.Singleton.dimensionType == DimensionType.Dimension2D;

    /// <summary>A random yaw in whole degrees; no rotation in 2D.</summary>
    public static Quaternion GetRandomRotation() =>
        Is2D ? Quaternion.Identity : MathEx.Euler(0, World.Current.Random.Int(0, 360), 0);

    /// <summary>Rounded up.</summary>
    public static int ToMilliseconds(float seconds) => (int)MathF.Ceiling(seconds * 1000);

    /// <summary>What the pointer touches in the world, or the end of its line of sight; in 2D the place under it.</summary>
    /// <param name="passed">Looked through, such as the vehicle round the player.</param>
    public static Vector3 CursorWorldPosition(
        Camera camera, Vector3 cursorPosition, float distance, BaseGameEntity? passed = null)
    {
        const int MOST_HITS = 32;
        if (Is2D)
            return camera.ScreenToWorldPoint(cursorPosition) with { Z = 0 };
        var hits = new RaycastHit[MOST_HITS];
        int count = PhysicUtils.SortedRaycastNonAlloc3D(
            camera.ScreenPointToRay(new Vector2(cursorPosition.X, cursorPosition.Y)), hits, distance,
            GameInstance.Singleton.GetTargetLayerMask());
        for (int i = 0; i < count; i++)
        {
            if (passed == null || hits[i].Collider.SceneObject.GetInParents<BaseGameEntity>() != passed)
                return hits[i].Point;
        }
        return camera.ScreenToWorldPoint(cursorPosition with { Z = distance });
    }

    /// <summary>Pulls a point within reach of the centre.</summary>
    public static Vector3 ClampPosition(Vector3 centerPosition, Vector3 validatingPosition, float distance) =>
        centerPosition + MathEx.ClampLength(validatingPosition - centerPosition, distance);

    /// <summary>Where the player wants to go, as seen through the camera; never longer than 1.</summary>
    public static Vector3 GetDirectionByAxes(Transform cameraTransform, float xAxis, float yAxis)
    {
        if (Is2D)
            return new Vector3(xAxis, yAxis, 0);
        var forward = MathEx.Normalize(cameraTransform.Forward with { Y = 0 });
        var right = MathEx.Normalize(cameraTransform.Right with { Y = 0 });
        return MathEx.ClampLength(forward * yAxis + right * xAxis, 1);
    }

    /// <summary>
    /// The eighth of a turn in which a direction points; its first edge belongs to the one before. None is down.
    /// </summary>
    public static DirectionType2D GetDirectionTypeByVector2(Vector2 direction)
    {
        if (direction == Vector2.Zero)
            return DirectionType2D.Down;
        float degrees = MathF.Atan2(-direction.X, -direction.Y) * (180 / MathF.PI);
        int sector = (int)MathF.Ceiling(degrees / SECTOR - 0.5f);
        return Sectors[(sector + Sectors.Length) % Sectors.Length];
    }

    /// <summary>The box round an object's own collider, seen from the object; nothing without one.</summary>
    public static Bounds MakeLocalBoundsByCollider(Transform transform)
    {
        AnyCollider? collider = Is2D ? transform.SceneObject.Get<Collider2D>() : transform.SceneObject.Get<Collider>();
        return collider == null ? default : collider.Bounds with { Center = collider.Bounds.Center - transform.Position };
    }

    /// <summary>0 where they overlap.</summary>
    public static float BoundsDistance(Bounds a, Bounds b) =>
        Vector3.Distance(a.ClosestPoint(b.Center), b.ClosestPoint(a.Center));

    public static float BoundsDistance(Bounds a, Vector3 point) => Vector3.Distance(a.ClosestPoint(point), point);
}
