using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>
/// Holds random movement keys in random places, with jumps, runs, attacks and windows in between, and checks where the
/// character goes: at its speed where a Wayfarer's capsule can go, and nowhere without a key.
/// </summary>
/// <param name="attacks">Where an attack doesn't run at the nearest player.</param>
internal sealed class RandomHands(Seat seat, RandomStream random, bool attacks)
{
    /// <summary>Seconds after a press until it must be at its speed, and after a release until it must stand.</summary>
    private const double TO_START = 0.2, TO_STOP = 0.3;

    /// <summary>Seconds over which a way is measured.</summary>
    private const double MEASURED = 0.15;

    private const int MOVES_AT_A_PLACE = 12;

    private static readonly KeyCode[][] Directions =
    [
        [KeyCode.W], [KeyCode.W, KeyCode.D], [KeyCode.D], [KeyCode.D, KeyCode.S], [KeyCode.S], [KeyCode.S, KeyCode.A],
        [KeyCode.A], [KeyCode.A, KeyCode.W],
    ];

    /// <summary>The last things that were done, each with its frames.</summary>
    private readonly Queue<string> story = new();
    private readonly Collider2D[] obstacles = new Collider2D[30];
    private KeyCode[] held = [];
    private int framesLeft, movesLeft;
    private double sinceChange, sinceStart = -1;
    private Vector3 start;
    private float speed;
    private bool wasWrong;

    private static FollowCameraControls View => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!;

    private static bool Is2D => GameInstance.Singleton.dimensionType == DimensionType.Dimension2D;

    private BasePlayerCharacterEntity Player { get; } = seat.Player;

    private World World => seat.World;

    /// <summary>Called before each frame.</summary>
    /// <returns>What the character did wrong, if anything.</returns>
    public string? Frame(double seconds) => seat.Do(() =>
    {
        string? fault = Check(seconds);
        if (--framesLeft < 0)
            ChooseNext(seconds);
        return fault == null ? null : $"{Player.SceneObject.Name} at {start} {fault} after {string.Join(", ", story)}";
    });

    private string? Check(double seconds)
    {
        if (!CanWalk())
        {
            (sinceChange, sinceStart) = (0, -1);
            return null;
        }
        sinceChange += seconds;
        if (sinceChange < (held.Length > 0 ? TO_START : TO_STOP))
            return null;
        if (sinceStart < 0)
        {
            (sinceStart, start, speed) = (0, Player.Transform.Position, Player.GetMoveSpeed());
            return null;
        }
        sinceStart += seconds;
        speed = MathF.Min(speed, Player.GetMoveSpeed());
        if (sinceStart < MEASURED)
            return null;
        var way = Player.Transform.Position - start;
        float time = (float)sinceStart;
        sinceStart = -1;
        bool isSliding = !Is2D && (-way.Y > Flat(way).Length() || Slide(start, default, time) == null);
        if (isSliding || IsBesideAnother())
            return null;
        string? fault = held.Length > 0 ? CheckWay(way, time) : CheckRest(way);
        // An edge may catch anybody for a moment.
        bool isLasting = wasWrong;
        wasWrong = fault != null;
        return isLasting ? fault : null;
    }

    /// <summary>Open windows take the keys of those who aim by a crosshair.</summary>
    private bool CanWalk() => Player.CanMove()
        && !(BasePlayerCharacterController.Singleton!.AimsAtCrosshair && BaseUISceneGameplay.Singleton!.IsBlockController());

    /// <summary>They push each other aside.</summary>
    private bool IsBesideAnother() => World.FindAll<BasePlayerCharacterEntity>()
        .Any(other => other != Player && Vector3.Distance(other.Transform.Position, Player.Transform.Position) < 2);

    private string? CheckWay(Vector3 way, float seconds)
    {
        var direction = GetDirection();
        float free = speed * seconds;
        float possible = Is2D ? MeasureFree2D(direction, free) : MeasureFree(direction, seconds);
        if (possible <= 0)
            return null;
        // Along a wall, bodies of other shapes slide at other speeds. On a slope a way is shorter as seen from above.
        float least = possible * (possible > 0.95f * free ? 0.65f : 0.4f);
        if (way.Length() > 0.1f)
            least *= Flat(way).Length() / way.Length();
        return Vector3.Dot(way, direction) > least - 0.1f ? null : $"went {way} towards {direction}, not {possible} m";
    }

    private string? CheckRest(Vector3 way)
    {
        // It walks on to its goal.
        bool isMeantForClicks = Player.Movement is AstarCharacterMovement2D;
        return isMeantForClicks || Flat(way).Length() < 0.05f ? null : $"went {way} without a key";
    }

    private static Vector3 Flat(Vector3 way) => Is2D ? way : way with { Y = 0 };

    private Vector3 GetDirection()
    {
        float x = (held.Contains(KeyCode.D) ? 1 : 0) - (held.Contains(KeyCode.A) ? 1 : 0);
        float y = (held.Contains(KeyCode.W) ? 1 : 0) - (held.Contains(KeyCode.S) ? 1 : 0);
        return MathEx.Normalize(
            Is2D ? new Vector3(x, y, 0) : Vector3.Transform(new Vector3(x, 0, y), MathEx.Euler(0, View.yRotation, 0)));
    }

    /// <summary>
    /// How far a Wayfarer gets in that direction: the least of three ways side by side, since a hand's breadth decides on
    /// which side of a corner one goes.
    /// </summary>
    private float MeasureFree(Vector3 direction, float seconds)
    {
        var aside = Vector3.Cross(direction, Vector3.UnitY) * 0.06f;
        return new[] { start, start + aside, start - aside }
            .Min(from => Vector3.Dot(Slide(from, direction * speed, seconds) ?? default, direction));
    }

    /// <returns>Null on ground too steep to stand on, or where the navigation mesh doesn't let the character go.</returns>
    private Vector3? Slide(Vector3 from, Vector3 velocity, float seconds)
    {
        const int steps = 10;
        var probe = new SceneObject("Probe") { Layer = Player.SceneObject.Layer };
        var capsule = probe.Add<CapsuleController>();
        capsule.SetShape(0.35f, 1.7f, new Vector3(0, 0.85f, 0));
        capsule.Ignored.Add(Player.SceneObject);
        // A rigid body climbs only what its round end slips over.
        if (Player.Movement is LegacyRigidBodyEntityMovement)
            capsule.stepOffset = 0.05f;
        capsule.SetPosition(from);
        for (int i = 0; i < steps; i++)
        {
            velocity.Y = capsule.IsGrounded ? 0 : velocity.Y - 9.81f * seconds / steps;
            capsule.Move(velocity * seconds / steps);
        }
        var end = capsule.Transform.Position;
        bool isSteep = capsule.StartedSliding;
        World.Destroy(probe);
        bool isBesideMesh =
            Player.Movement is NavMeshEntityMovement && !World.Navigation.Nearest(end, 0.3f, out Vector3 _);
        return isSteep || isBesideMesh ? null : end - from;
    }

    /// <summary>All of the way, or nothing when something stands near it.</summary>
    private float MeasureFree2D(Vector3 direction, float length)
    {
        for (float at = 0; at <= length + 0.2f; at += 0.1f)
        {
            int count = World.Physics2D.OverlapCircle((start + direction * at).AsVector2(), 0.5f, obstacles, -1);
            if (obstacles.Take(count).Any(found => !found.isTrigger && found.SceneObject != Player.SceneObject))
                return 0;
        }
        return length;
    }

    /// <summary>A press, a gap of some frames or a change to other keys; after the last move at a place a rest.</summary>
    private void ChooseNext(double frameSeconds)
    {
        World.Input.Next.WentUp.AddRange(held);
        bool wasHeld = held.Length > 0;
        held = [];
        (sinceChange, sinceStart, wasWrong) = (0, -1, false);
        if (movesLeft == 0 && wasHeld)
            framesLeft = (int)(2 * (TO_STOP + 2 * MEASURED) / frameSeconds);
        else if (movesLeft == 0)
        {
            GoSomewhere();
            movesLeft = MOVES_AT_A_PLACE;
            framesLeft = (int)(TO_START / frameSeconds);
        }
        else if (wasHeld && random.Value < 0.7f)
            framesLeft = random.Int(1, random.Int(2, 12));
        else
        {
            movesLeft--;
            held = random.Pick(Directions)!;
            framesLeft = (int)(random.Float(0.1f, 1.2f) / frameSeconds);
            World.Input.Next.WentDown.AddRange(held);
        }
        Tell($"{string.Join('+', held)} {framesLeft}");
        TapSometimes(KeyCode.Space, 0.15f);
        TapSometimes(KeyCode.LeftShift, 0.1f);
        TapSometimes(KeyCode.I, 0.05f);
        TapSometimes(KeyCode.F, attacks ? 0.1f : 0);
    }

    private void TapSometimes(KeyCode key, float chance)
    {
        if (random.Value >= chance)
            return;
        Tell($"{key}");
        World.Input.Next.WentDown.Add(key);
        World.Input.Next.WentUp.Add(key);
    }

    private void GoSomewhere()
    {
        var place = Is2D ? random.Pick(World.FindAll<NpcEntity>())!.Transform.Position - Vector3.UnitY : FindPlace();
        var copy = seat.ServerCopy;
        using (copy.World.Enter())
            copy.Teleport(place);
        if (!Is2D)
            View.yRotation = random.Float(0, 360);
        Tell($"a teleport to {place}");
    }

    /// <summary>Anywhere that can be reached from the map's entrance.</summary>
    private Vector3 FindPlace()
    {
        var home = GameInstance.MapInfos.Values.First(map => map.GetSceneName() == World.ActiveScene.Name).StartPosition;
        Vector3 place;
        while (!World.Navigation.NearestReachable(
            home, home + new Vector3(random.Float(-90, 90), 0, random.Float(-90, 90)), 8, out place)) { }
        return place;
    }

    private void Tell(string what)
    {
        story.Enqueue(what);
        if (story.Count > 8)
            story.Dequeue();
    }
}
