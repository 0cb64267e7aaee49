/*
 * Times raycasts and sphere overlaps of the engine's physics against direct calls to Jitter's
 * dynamic tree. Run builds a moor with a crowd, and Copy rebuilds its ground, boxes and capsules
 * in a separate Jitter world. Both sides then get the same rays and spheres, which start from the
 * places of the crowd. The sphere baseline collects its results through Near, a sink that the tree
 * calls for each candidate.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Vantrel.Bench;

/// <summary>
/// 1,000 physics queries of each kind, beside the physics library's own calls on the same level, built as it recommends.
/// </summary>
internal sealed class Queries : Benchmark
{
    /// <summary>
    /// The loops use this as the bound for places and level, which have one entry per capsule, so
    /// the crowd must have at least this many.
    /// </summary>
    private const int ASKED = 1000;

    public override void Run()
    {
        using var moor = new Moor(1000);
        using var bare = Copy(moor);
        var physics = moor.World.Physics;
        var hits = new RaycastHit[64];
        var found = new Collider[512];
        var places = moor.Crowd.Select(capsule => capsule.Transform.Position + new Vector3(0, 1.5f, 0)).ToArray();
        // The fixed 0.1 tilts each ray slightly upwards and keeps the vector from being zero,
        // which could not be normalized.
        var level = places.Select(_ => MathEx.Normalize(
            new Vector3(moor.Random.Float(-1, 1), 0.1f, moor.Random.Float(-1, 1)))).ToArray();

        // The ray starts 25 m above the place and is 50 m long, so it ends 25 m below it.
        Ray("the nearest hit 50 m down", i => new Ray(places[i] + new Vector3(0, 25, 0), -Vector3.UnitY));
        Ray("the nearest hit 50 m ahead", i => new Ray(places[i], level[i]));
        Compare("all hits 50 m ahead", () =>
        {
            for (int i = 0; i < ASKED; i++)
                physics.Raycast(new Ray(places[i], level[i]), 50, hits, -1);
        }, "the library's", () =>
        {
            int count = 0;
            // The filter is false for each hit, as count only grows from 0. A rejected hit does
            // not end the search, so the tree goes through all of them.
            DynamicTree.RayCastFilterPost collect = _ => ++count < 0;
            for (int i = 0; i < ASKED; i++)
                bare.DynamicTree.RayCast(places[i], level[i], 50, null, collect, out _, out _, out _);
        });
        foreach (float radius in new[] { 1f, 5f, 20f })
        {
            Compare($"the crowd within {radius} m", () =>
            {
                foreach (var place in places)
                    physics.OverlapSphere(place, radius, found, 1 << Moor.CROWD);
            }, "the library's, all on one level", () =>
            {
                var near = new Near { Ball = new SphereShape(radius) };
                foreach (var place in places)
                {
                    (near.Count, near.Center) = (0, place);
                    // The box only preselects: for a radius of 5 m it is 10 m wide, and its
                    // corners lie outside the sphere. Near.Add does the exact test. It is passed
                    // by reference, so its Count survives the call.
                    bare.DynamicTree.Query(
                        ref near, new JBoundingBox(place - new Vector3(radius), place + new Vector3(radius)));
                }
            });
        }

        void Ray(string name, Func<int, Ray> ray) => Compare(name, () =>
        {
            for (int i = 0; i < ASKED; i++)
                physics.RaycastNearest(ray(i), 50, out _, -1);
        }, "the library's", () =>
        {
            for (int i = 0; i < ASKED; i++)
                bare.DynamicTree.RayCast(ray(i).Origin, ray(i).Direction, 50, null, null, out _, out _, out _);
        });
    }

    private static Jitter2.World Copy(Moor moor)
    {
        var world = new Jitter2.World();
        var heights = moor.Ground.Heights;
        var triangles = new List<JTriangle>();
        for (int z = 0; z + 1 < heights.GetLength(0); z++)
        {
            for (int x = 0; x + 1 < heights.GetLength(1); x++)
            {
                // Each cell is split along the diagonal from (x, z) to (x + 1, z + 1), and both
                // halves are wound so that their normals point up. A grid of 3 × 3 heights gives 4
                // cells and 8 triangles.
                triangles.Add(new JTriangle(At(x, z), At(x, z + 1), At(x + 1, z + 1)));
                triangles.Add(new JTriangle(At(x, z), At(x + 1, z + 1), At(x + 1, z)));
            }
        }
        var ground = world.CreateRigidBody();
        ground.MotionType = MotionType.Static;
        // Preserve leaves the body's mass alone, since flat triangles have no volume to derive it
        // from.
        ground.AddShapes(TriangleShape.CreateAllShapes(new TriangleMesh(triangles, true)), MassInertiaUpdateMode.Preserve);
        foreach (var box in moor.World.FindAll<BoxCollider>())
            Add(new BoxShape(box.size.X, box.size.Y, box.size.Z), MotionType.Static, box.Transform, default);
        foreach (var capsule in moor.Crowd)
            Add(new CapsuleShape(0.5f, 1), MotionType.Kinematic, capsule.Transform, capsule.center);
        // This world is never stepped, so the tree is put in order here, once all bodies are in
        // it.
        world.DynamicTree.Optimize(1);
        return world;

        JVector At(int x, int z) =>
            new(x * moor.Ground.cellSize, heights[z, x] * moor.Ground.size.Y, z * moor.Ground.cellSize);

        void Add(RigidBodyShape shape, MotionType motion, Transform place, Vector3 center)
        {
            var body = world.CreateRigidBody();
            body.AddShape(shape);
            (body.MotionType, body.Tag) = (motion, place);
            (body.Position, body.Orientation) = (place.Position + center, place.Rotation);
        }
    }

    private struct Near : ISink<IDynamicTreeProxy>
    {
        public SphereShape Ball;
        public JVector Center;
        public int Count;

        public void Add(in IDynamicTreeProxy proxy)
        {
            // Ground triangles and boxes share the tree with the crowd and are dropped here, where
            // the engine's query uses a layer mask.
            if (proxy is not CapsuleShape { RigidBody: { } body } capsule)
                return;
            if (NarrowPhase.Overlap(capsule, Ball, body.Orientation, JQuaternion.Identity, body.Position, Center))
                Count++;
        }
    }
}
