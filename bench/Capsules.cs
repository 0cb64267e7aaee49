/*
 * Times character movement against two cheap baselines on one shared Moor, so the second
 * comparison starts from wherever the first left the crowd. The first steers and drops every
 * capsule by a sixtieth of a second per pass, while the second calls Move with no displacement.
 */
namespace Vantrel.Bench;

/// <summary>1,000 capsule controllers that run over hills, among boxes and each other, at 60 moves a second.</summary>
internal sealed class Capsules : Benchmark
{
    public override void Run()
    {
        using var moor = new Moor(1000);
        var velocities = moor.Crowd.Select(_ => MathEx.Normalize(
            new Vector3(moor.Random.Float(-1, 1), 0, moor.Random.Float(-1, 1))) * 5).ToArray();
        var falls = new float[moor.Crowd.Count];
        var hits = new RaycastHit[4];
        Compare("a move of each of 1,000 capsules", () =>
        {
            for (int i = 0; i < moor.Crowd.Count; i++)
            {
                var capsule = moor.Crowd[i];
                var at = capsule.Transform.Position;
                // Within 5 of an edge the capsule heads for the centre at speed 5. The target
                // takes the capsule's own Y, so the direction stays level.
                if (at.X < 5 || at.X > Moor.SIZE - 5 || at.Z < 5 || at.Z > Moor.SIZE - 5)
                    velocities[i] = MathEx.Normalize(new Vector3(Moor.SIZE / 2, at.Y, Moor.SIZE / 2) - at) * 5;
                // Falling speed grows by 9.81 / 60 = 0.1635 a step while airborne and stops at 40.
                falls[i] = capsule.IsGrounded ? 0 : MathF.Min(falls[i] + 9.81f / 60, 40);
                capsule.Move((velocities[i] - new Vector3(0, falls[i], 0)) / 60);
            }
        }, "a ray to the ground from each", () =>
        {
            foreach (var capsule in moor.Crowd)
                moor.World.Physics.Raycast(
                    new Ray(capsule.Transform.Position + Vector3.UnitY, -Vector3.UnitY), 2, hits, 1 << Moor.LEVEL);
        });
        Compare("standing still", () =>
        {
            foreach (var capsule in moor.Crowd)
                capsule.Move(default);
        }, "reading 1,000 places", () =>
        {
            foreach (var capsule in moor.Crowd)
                _ = capsule.Transform.Position;
        });
    }
}
