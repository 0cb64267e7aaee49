namespace Vantrel.Engine.Physics;

/// <summary>
/// The collide-and-slide logic of a <see cref="CapsuleController"/>: it queries the nearby solids and computes where the
/// capsule ends up.
/// </summary>
internal sealed class CapsuleMover(CapsuleController owner, NearbySolids solids)
{
    /// <summary>A gap kept around the capsule, or the next triangle's edge would stop it on a flat floor.</summary>
    private const float SKIN = 0.003f;

    /// <summary>The tolerance of a sweep.</summary>
    private const float TOUCH = 1e-4f;

    /// <summary>Longer moves are split, which bounds the number of solids collected.</summary>
    private const float LONGEST_MOVE = 1;
    private const int MOST_SLIDES = 5;
    private const int MOST_ROUNDS = 24;

    private (float Radius, float Height, Vector3 Center) shape, wanted;
    private float slopeLimit, minFloorY;

    /// <summary>The capsule's middle during a move, relative to where the move began.</summary>
    private Vector3 at;

    /// <summary>Something has moved into the capsule.</summary>
    private bool isOverlapping;
    private bool isInCreature;

    public Vector3 Position { get; set; }

    public bool IsGrounded { get; private set; }

    /// <summary>The capsule touches ground that is too steep to stand on and slides down on it.</summary>
    public bool IsSliding { get; private set; }

    public float StepOffset { get; set; }

    /// <summary>Steepest ground to stand on, in degrees.</summary>
    public float SlopeLimit
    {
        get => slopeLimit;
        set
        {
            slopeLimit = value;
            minFloorY = MathF.Cos(Math.Clamp(value, 0, 80) * MathF.PI / 180) - 1e-3f;
        }
    }

    private Vector3 GroundNormal { get; set; } = Vector3.UnitY;

    private float Radius => shape.Radius;

    private float HalfLine => MathF.Max(0, shape.Height * 0.5f - shape.Radius);

    private float Foot => at.Y - HalfLine - Radius;

    /// <summary>The shape is applied before the next move, once there is room for it.</summary>
    public void Want(float radius, float height, Vector3 center)
    {
        wanted = (MathF.Max(radius, 0.01f), MathF.Max(height, radius * 2), center);
        if (shape.Radius == 0)
            shape = wanted;
    }

    public void TakeWantedShape()
    {
        var old = shape;
        shape = wanted;
        Collect(Radius);
        if (PushOut() && at.Length() <= StepOffset)
            FindGround();
        else
            shape = old;
    }

    /// <summary>Pushes the capsule out of solids and checks for ground.</summary>
    public void Place()
    {
        shape = wanted;
        Collect(Radius);
        PushOut();
        LeaveGround();
        StepAside();
        FindGround();
    }

    /// <summary>
    /// Moves the capsule as far as it can go. On the ground no downward part is needed to keep contact; any upward part
    /// leaves the ground at once.
    /// </summary>
    public CollisionFlags Move(Vector3 motion)
    {
        var flags = CollisionFlags.None;
        if (wanted != shape)
            TakeWantedShape();
        int moves = Math.Max(1, (int)MathF.Ceiling(motion.Length() / LONGEST_MOVE));
        motion /= moves;
        for (int i = 0; i < moves; i++)
        {
            Collect(motion.Length());
            isOverlapping = isInCreature = false;
            if (IsGrounded && motion.Y <= 0)
                Walk(motion, ref flags);
            else if (motion == default)
                FindGround();
            else
                Fly(motion, ref flags);
            if (isOverlapping)
                PushOut();
            if (isInCreature)
                StepAside();
            Position = solids.Origin + at - shape.Center;
        }
        return flags;
    }

    private void FindGround()
    {
        Position = solids.Origin + at - shape.Center;
        LeaveGround();
        var flags = CollisionFlags.None;
        if (Sweep(new Vector3(0, -0.02f, 0), out _, out var normal) && IsFloor(normal, Foot, default))
            Land(normal, ref flags);
    }

    private void Walk(Vector3 motion, ref CollisionFlags flags)
    {
        motion.Y = 0;
        // One stride climbs one step, so it must not reach over two.
        int strides = Math.Max(1, (int)MathF.Ceiling(motion.Length() / MathF.Max(0.05f, StepOffset * 0.5f)));
        for (int i = 0; i < strides; i++)
        {
            if (IsGrounded)
                Stride(motion / strides, ref flags);
            else
                Fly(motion / strides, ref flags);
        }
    }

    /// <summary>
    /// Tries a straight move along the floor first. If that is blocked, the capsule is lifted by the step offset, moved and
    /// lowered again; if it can't stand there, it slides along the obstacle instead.
    /// </summary>
    private void Stride(Vector3 motion, ref CollisionFlags flags)
    {
        var start = at;
        if (motion != default)
        {
            var along = AlongFloor(motion, GroundNormal);
            if (!Sweep(along, out _, out _))
                at += along;
            else
            {
                var lift = new Vector3(0, StepOffset, 0);
                at += Sweep(lift, out float part, out _) ? lift * part : lift;
                SlideOnFloor(motion, ref flags);
                if (Settle(start, motion, ref flags))
                    return;
                at = start;
                SlideOnFloor(motion, ref flags);
            }
        }
        var end = at;
        if (Settle(start, motion, ref flags))
            return;
        at = end;
        if (end.Y > start.Y)
        {
            var back = new Vector3(0, start.Y - end.Y, 0);
            Sweep(back, out float part, out _);
            at += back * part;
        }
        LeaveGround();
    }

    /// <summary>Moves horizontally: floors raise the capsule without slowing it, everything steeper is a wall.</summary>
    private void SlideOnFloor(Vector3 motion, ref CollisionFlags flags)
    {
        Vector3 floor = GroundNormal, lastWall = default, rest = motion;
        for (int i = 0; i < MOST_SLIDES; i++)
        {
            if (!Sweep(rest, out float part, out var normal))
            {
                at += rest;
                return;
            }
            at += rest * part;
            var flat = rest with { Y = 0 } * (1 - part);
            if (normal.Y >= minFloorY)
            {
                floor = normal;
                rest = AlongFloor(flat, floor);
                continue;
            }
            flags |= CollisionFlags.Sides;
            var wall = Flatten(normal);
            // A ceiling over a ramp: no further uphill.
            if (wall == default)
                wall = Flatten(floor);
            flat -= wall * MathF.Min(0, Vector3.Dot(flat, wall));
            if (wall == default || lastWall != default && Vector3.Dot(flat, lastWall) < -1e-6f)
                return;
            lastWall = wall;
            rest = flat;
        }
    }

    /// <summary>Puts the capsule down after a stride; false when there is no floor within reach.</summary>
    private bool Settle(Vector3 start, Vector3 motion, ref CollisionFlags flags)
    {
        // A ramp may rise and drop by this much on the way, a step by the step offset.
        float reach = MathF.Max(StepOffset, motion.Length() * MathF.Sqrt(1 - minFloorY * minFloorY) / minFloorY);
        Vector3 rest = new(0, start.Y - at.Y - reach - 0.01f, 0), last = default;
        float startFoot = start.Y - HalfLine - Radius;
        for (int i = 0; i < 3; i++)
        {
            if (!Sweep(rest, out float part, out var normal))
                return false;
            at += rest * part;
            if (IsFloor(normal, startFoot, motion) || IsGroove(last, normal, out normal))
            {
                if (at.Y - start.Y > reach + 0.01f)
                    return false;
                // Prevents jitter at rest.
                if (MathF.Abs(at.Y - start.Y) < 5e-4f)
                    at.Y = start.Y;
                Land(normal, ref flags);
                return true;
            }
            // Too steep: slide down along it.
            rest = (rest - normal * Vector3.Dot(rest, normal)) * (1 - part);
            last = normal;
        }
        return false;
    }

    /// <summary>Moves freely and slides along what is in the way, until the capsule comes down on a floor.</summary>
    private void Fly(Vector3 motion, ref CollisionFlags flags)
    {
        LeaveGround();
        Vector3 rest = motion, last = default;
        for (int i = 0; i < MOST_SLIDES && rest.LengthSquared() > 1e-12f; i++)
        {
            if (!Sweep(rest, out float part, out var normal))
            {
                at += rest;
                return;
            }
            at += rest * part;
            rest *= 1 - part;
            Vector3 flat = rest with { Y = 0 }, floor = normal;
            if (motion.Y <= 0 && (IsFloor(normal, Foot, flat) || IsGroove(last, normal, out floor)))
            {
                Land(floor, ref flags);
                Walk(flat, ref flags);
                return;
            }
            rest = Deflect(rest, flat, normal, ref flags);
            if (last != default && Vector3.Dot(rest, last) < 0)
            {
                var crease = Vector3.Cross(last, normal);
                if (crease.LengthSquared() < 1e-8f)
                    return;
                crease = Vector3.Normalize(crease);
                rest = crease * Vector3.Dot(rest, crease);
            }
            last = normal;
        }
    }

    /// <summary>The rest of an airborne move after hitting a surface that can't be landed on.</summary>
    private Vector3 Deflect(Vector3 rest, Vector3 flat, Vector3 normal, ref CollisionFlags flags)
    {
        // Rising over a ramp.
        if (normal.Y >= minFloorY)
            return rest with { Y = MathF.Max(rest.Y, AlongFloor(flat, normal).Y) };
        // In a fall a slanting ceiling is a wall, or the capsule would hang below it as long as it is pushed against it.
        if (normal.Y <= -minFloorY && rest.Y > 0)
        {
            flags |= CollisionFlags.Above;
            return rest with { Y = 0 };
        }
        // A push sideways must not carry the capsule up a steep face; its weight may carry it down.
        flags |= CollisionFlags.Sides;
        IsSliding |= normal.Y > 0.05f;
        Vector3 wall = Flatten(normal), weight = new(0, rest.Y, 0);
        flat -= wall * MathF.Min(0, Vector3.Dot(flat, wall));
        return flat + weight - normal * MathF.Min(0, Vector3.Dot(weight, normal));
    }

    private void Land(Vector3 normal, ref CollisionFlags flags)
    {
        flags |= CollisionFlags.Below;
        IsGrounded = true;
        IsSliding = false;
        GroundNormal = normal;
    }

    private void LeaveGround()
    {
        IsGrounded = IsSliding = false;
        GroundNormal = Vector3.UnitY;
    }

    /// <summary>Whether the capsule can stand on what it touches with this normal.</summary>
    private bool IsFloor(Vector3 normal, float startFoot, Vector3 motion)
    {
        if (normal.Y <= 0.01f)
            return false;
        var contact = at - new Vector3(0, HalfLine, 0) - normal * Radius;
        float highest = startFoot + StepOffset + 0.01f;
        if (normal.Y >= minFloorY && contact.Y <= highest)
            return true;

        // The round bottom rests on a steep face or on an edge. An edge is a step when a floor lies behind it.
        var inward = -Flatten(normal);
        bool isTop = FloorBelow(contact + inward * 0.02f, out float y, out var surface) && MathF.Abs(y - contact.Y) < 0.05f;
        // The ramp itself.
        if (isTop && normal.Y >= minFloorY && Vector3.Dot(surface, normal) > 0.98f)
            return true;
        isTop = isTop && y <= highest
            || FloorBelow(contact + inward * Radius, out y, out _) && y >= contact.Y && y <= highest;
        if (!isTop)
            return false;
        if (Vector3.Dot(inward, motion) > 0)
            return true;

        // Not moving up the step: without a floor close below its centre the capsule hangs on a ledge and slips off.
        float lowest = Foot - StepOffset - 0.01f;
        return FloorBelow(at, out y, out _) && y >= lowest
            || FloorBelow(at + inward * (Radius * 0.5f), out y, out _) && y >= lowest;
    }

    /// <summary>Two steep faces that wedge the capsule count as floor, unless the groove itself is steep.</summary>
    private bool IsGroove(Vector3 first, Vector3 second, out Vector3 normal)
    {
        normal = second;
        if (first == default || first.Y + second.Y < 0.05f)
            return false;
        var groove = Vector3.Cross(first, second);
        float length = groove.Length();
        if (length < 0.02f)
            return false;
        groove /= length;
        if (groove.Y * groove.Y > 1 - minFloorY * minFloorY)
            return false;
        normal = Vector3.Normalize(Vector3.UnitY - groove * groove.Y);
        return Vector3.Dot(first with { Y = 0 }, second with { Y = 0 }) < 0;
    }

    /// <summary>
    /// The first surface straight below a point, from the capsule's centre down; false if it isn't a floor.
    /// </summary>
    private bool FloorBelow(Vector3 point, out float y, out Vector3 normal)
    {
        y = float.MinValue;
        normal = default;
        for (int i = 0; i < solids.Count; i++)
        {
            ref var solid = ref solids[i];
            if (point.X < solid.Min.X || point.X > solid.Max.X || point.Z < solid.Min.Z || point.Z > solid.Max.Z
                || solid.Min.Y > at.Y || solid.Max.Y < y || solid.IsCreature)
                continue;
            if (!solid.IsTriangle)
            {
                var obstacle = solid.Shape with { Center = solid.Shape.Center - point with { Y = at.Y } };
                float depth = at.Y - MathF.Max(y, solid.Min.Y - 1);
                if (ShapeCast.Against(ConvexShape.Ball(default, 0), -Vector3.UnitY, ref depth, obstacle, out var found)
                    != CastResult.Hit)
                    continue;
                y = at.Y - depth;
                normal = found;
            }
            else if (MathF.Abs(solid.Normal.Y) > 1e-3f && Covers(solid.Triangle, point))
            {
                var (a, up) = (solid.Triangle.A, solid.Normal);
                float height = a.Y - (up.X * (point.X - a.X) + up.Z * (point.Z - a.Z)) / up.Y;
                if (height <= y || height > at.Y)
                    continue;
                y = height;
                normal = up.Y > 0 ? up : -up;
            }
        }
        return normal.Y >= minFloorY;
    }

    /// <summary>Seen from above. Points on a shared edge belong to both triangles.</summary>
    private static bool Covers(in Triangle triangle, Vector3 point)
    {
        const float slack = 1e-4f;
        float ab = Side(triangle.A, triangle.B, point);
        float bc = Side(triangle.B, triangle.C, point);
        float ca = Side(triangle.C, triangle.A, point);
        return ab >= -slack && bc >= -slack && ca >= -slack || ab <= slack && bc <= slack && ca <= slack;
    }

    private static float Side(Vector3 from, Vector3 to, Vector3 point) =>
        (to.X - from.X) * (point.Z - from.Z) - (to.Z - from.Z) * (point.X - from.X);

    /// <summary>
    /// Finds the first contact and the fraction of the motion that stops a skin short of it. Conservative advancement: a
    /// step of gap ÷ approach speed can't pass a convex solid.
    /// </summary>
    private bool Sweep(Vector3 motion, out float part, out Vector3 normal)
    {
        part = 1;
        normal = default;
        float length = motion.Length(), speed = 0;
        if (length < 1e-7f)
            return false;
        Vector3 min = Vector3.Min(at, at + motion), max = Vector3.Max(at, at + motion);
        for (int i = 0; i < solids.Count; i++)
        {
            ref var solid = ref solids[i];
            if (!IsNear(solid, min, max) || solid.IsTriangle && StaysOnOneSide(solid, motion))
                continue;
            float time = 0;
            for (int round = 0; round < MOST_ROUNDS; round++)
            {
                float gap = Gap(solid, at + motion * time, out var away);
                if (round == 0 && gap < -SKIN)
                {
                    isOverlapping |= !solid.IsCreature;
                    isInCreature |= solid.IsCreature;
                }
                float approach = -Vector3.Dot(motion, away);
                if (approach <= 1e-4f * length)
                    break;
                if (gap <= TOUCH)
                {
                    part = time;
                    normal = away;
                    speed = approach;
                    break;
                }
                time += gap / approach;
                if (time >= part)
                    break;
            }
        }
        if (speed == 0)
            return false;
        part = MathF.Max(0, part - SKIN / speed);
        return true;
    }

    private bool IsNear(in Solid solid, Vector3 min, Vector3 max)
    {
        float side = Radius + TOUCH;
        var reach = new Vector3(side, HalfLine + side, side);
        return Triangles.Touch(solid.Min, solid.Max, min - reach, max + reach);
    }

    private bool StaysOnOneSide(in Solid solid, Vector3 motion)
    {
        float reach = HalfLine * MathF.Abs(solid.Normal.Y) + Radius + TOUCH;
        float before = Vector3.Dot(at - solid.Triangle.A, solid.Normal), after = before + Vector3.Dot(motion, solid.Normal);
        return before > reach && after > reach || before < -reach && after < -reach;
    }

    /// <summary>Below zero when they overlap.</summary>
    private float Gap(in Solid solid, Vector3 center, out Vector3 away)
    {
        if (solid.IsCreature)
        {
            float apart = solid.Shape.SideDistance(center, out away) - Radius;
            // Two on one spot choose at random, or both would go the same way.
            if (away == Vector3.Zero)
                away = Vector3.Transform(Vector3.UnitX, MathEx.Euler(0, owner.World.Random.Float(0, 360), 0));
            return apart;
        }
        var line = new ConvexShape(center, Quaternion.Identity, new Vector3(0, HalfLine, 0), 0);
        float gap = solid.Distance(line, out away) - Radius;
        if (away == Vector3.Zero)
            away = EscapeDirection(solid);
        return gap;
    }

    /// <summary>The direction out of a solid that has reached the capsule's axis.</summary>
    private Vector3 EscapeDirection(in Solid solid)
    {
        if (solid.IsTriangle)
            return Vector3.Dot(at - solid.Triangle.A, solid.Normal) >= 0 ? solid.Normal : -solid.Normal;
        var offset = at - (solid.Min + solid.Max) * 0.5f;
        return offset.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(offset);
    }

    /// <summary>
    /// Moves out of overlapping solids by the shortest distance; stays put when no free position is near.
    /// </summary>
    private bool PushOut()
    {
        var start = at;
        for (int round = 0; round < 8; round++)
        {
            bool isClear = true;
            for (int i = 0; i < solids.Count; i++)
            {
                ref var solid = ref solids[i];
                if (solid.IsCreature || !IsNear(solid, at, at))
                    continue;
                float gap = Gap(solid, at, out var away);
                if (gap >= 0)
                    continue;
                at += away * (SKIN - gap);
                isClear = false;
            }
            if (isClear)
                return true;
        }
        at = start;
        return false;
    }

    /// <summary>
    /// Walks out of creatures as far as the level lets it: a push that only moved the capsule could put it behind a wall.
    /// </summary>
    private void StepAside()
    {
        var way = Vector3.Zero;
        for (int i = 0; i < solids.Count; i++)
        {
            ref var solid = ref solids[i];
            if (solid.IsCreature && IsNear(solid, at, at) && Gap(solid, at, out var away) is < 0 and var gap)
                way += away * (SKIN - gap);
        }
        if (way == Vector3.Zero)
            return;
        way = MathEx.ClampLength(way, LONGEST_MOVE);
        // The solids of a short way are there already.
        if (way.Length() > Radius)
        {
            Position = solids.Origin + at - shape.Center;
            Collect(way.Length());
        }
        var start = at;
        Glide(way);
        // Squeezed flat against a wall.
        if (Vector3.Distance(at, start) < way.Length() * 0.1f)
            Glide(new Vector3(way.Z, 0, -way.X));
    }

    private void Glide(Vector3 way)
    {
        var flags = CollisionFlags.None;
        if (IsGrounded)
            Walk(way, ref flags);
        else
            Fly(way, ref flags);
    }

    private void Collect(float motion)
    {
        at = default;
        float side = Radius * 2 + motion;
        float up = shape.Height * 0.5f + StepOffset + motion;
        float down = shape.Height * 0.5f + MathF.Max(StepOffset, motion) + motion;
        solids.Collect(owner, Position + shape.Center, new Vector3(-side, -down, -side), new Vector3(side, up, side));
    }

    private static Vector3 AlongFloor(Vector3 flat, Vector3 floor) =>
        flat with { Y = -(floor.X * flat.X + floor.Z * flat.Z) / MathF.Max(floor.Y, 0.1f) };

    private static Vector3 Flatten(Vector3 vector)
    {
        vector.Y = 0;
        float length = vector.Length();
        return length < 0.05f ? default : vector / length;
    }
}
