/*
 * Times the building of a navigation mesh and then searches over it. Run lays the mesh over the
 * whole moor, lets one frame build it and collects random pairs of places that FindPath can join.
 * The same pairs then go through FindPath and through Flood, which searches square cells of the
 * mesh's own cell size.
 */
using System.Diagnostics;

namespace Vantrel.Bench;

/// <summary>
/// Pathfinding over 200 × 200 m of hills and boxes, beside a search on a plain grid of the same cell size.
/// </summary>
internal sealed class Paths : Benchmark
{
    private const int ASKED = 100;

    public override void Run()
    {
        using var moor = new Moor(0);
        var mesh = new SceneObject("Ways") { Transform = { Position = new Vector3(Moor.SIZE / 2, 15, Moor.SIZE / 2) } }
            .Add<NavigationMesh>();
        mesh.size = new Vector3(Moor.SIZE, 80, Moor.SIZE);
        long start = Stopwatch.GetTimestamp();
        moor.World.Frame(0.001);
        Console.WriteLine(
            $"  building the mesh: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:N0} ms, once for all worlds");

        var path = new List<Vector3>();
        var ends = new List<(Vector3 From, Vector3 To)>();
        while (ends.Count < ASKED)
        {
            var (from, to) = (moor.Place(), moor.Place());
            // Only pairs that the mesh can join are kept, so the timed searches all have a way to
            // find.
            if (Vector3.Distance(from, to) is > 10 and < 40 && moor.World.Navigation.FindPath(from, to, path))
                ends.Add((from, to));
        }
        Compare($"{ASKED} ways of 10 to 40 m", () =>
        {
            foreach (var (from, to) in ends)
                moor.World.Navigation.FindPath(from, to, path);
        }, "searching the same squares one by one", () =>
        {
            foreach (var (from, to) in ends)
                Flood(moor, from, to, mesh.cellSize);
        });
    }

    /// <summary>The simplest search that would do, without any obstacle.</summary>
    private static int Flood(Moor moor, Vector3 from, Vector3 to, float cell)
    {
        int side = (int)(Moor.SIZE / cell);
        var (seen, open) = (new bool[side * side], new PriorityQueue<int, float>());
        // Cells are numbered row by row: with a side of 400 and cells of 0.5 m, X = 10 and Z = 20
        // give 40 * 400 + 20 = 16,020.
        int At(Vector3 place) => (int)(place.Z / cell) * side + (int)(place.X / cell);
        int goal = At(to), visited = 0;
        open.Enqueue(At(from), 0);
        while (open.TryDequeue(out int at, out float cost) && at != goal)
        {
            visited++;
            foreach (int next in new[] { at + 1, at - 1, at + side, at - side })
            {
                if (next < 0 || next >= seen.Length || seen[next])
                    continue;
                seen[next] = true;
                // The priority is the columns and rows still to go, without the way already
                // covered, so the search heads straight for the goal.
                open.Enqueue(next, MathF.Abs(next % side - goal % side) + MathF.Abs(next / side - goal / side));
            }
        }
        return visited;
    }
}
