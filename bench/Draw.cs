/*
 * Compares a complete frame, simulation and painting, with a replay of the graphics calls recorded
 * from one painting. Run makes a fresh world and window for each crowd size, has Build fill the
 * world, and then goes through the qualities. In each it shows one frame, records the calls of
 * another painting and hands both loops to Compare. Both go through Show, so they end alike.
 */
using Vantrel.Desktop;
using Vantrel.Desktop.Drawing;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Bench;

/// <summary>
/// A whole frame in a window, motion and drawing, beside the bare loop of the graphics calls to which it leads: 39,200
/// triangles of land, 300 trees, grass, 20 and 60 people, in each quality. Needs a display.
/// </summary>
internal sealed class Draw : Benchmark
{
    private const float LAND = 160;

    private static readonly string[] Trees = ["Alder1", "Alder2", "Alder3", "Willow1", "DeadTree1"];
    private static readonly string[] People = ["Hillfolk", "Reedfolk", "Marda", "Osk", "Brand"];
    private static readonly string[] Clips = ["Idle", "MoveForward", "AttackBlade1"];

    private readonly string content = World.FindContentFolder();

    public override void Run()
    {
        foreach (int people in (int[])[20, 60])
        {
            using var world = new World { HasGraphics = true };
            using var entry = world.Enter();
            using var window = new GameWindow(world, 1280, 720);
            Build(world, people);
            foreach (var quality in Quality.All)
            {
                window.Painter.Quality = quality;
                void Frame()
                {
                    world.Frame(1.0 / 60);
                    Show(() => window.Painter.Draw(world));
                }
                // A frame is shown before recording, so that what a first painting in this quality
                // sets up stays out of the replayed calls.
                Frame();
                IReadOnlyList<Action> calls = [];
                Show(() => calls = GpuCalls.Record(() => window.Painter.Draw(world)));
                void Bare() => Show(() =>
                {
                    foreach (var call in calls)
                        call();
                });
                Compare($"{people} people, {quality.Name}", Frame, "the same calls alone", Bare, times: 3);
            }
        }
    }

    /// <summary>Waits for the GPU, so that the driver's work isn't charged to the next measurement.</summary>
    private static void Show(Action draw)
    {
        draw();
        Gl.Finish();
        Raylib.EndDrawing();
    }

    private void Build(World world, int people)
    {
        // A cell size of 160 / 140 makes 140 cells along each side, thus 140 * 140 * 2 = 39,200
        // triangles. The ground comes first because Place reads its height.
        var ground = new SceneObject("Ground").Add<Terrain>();
        (ground.size, ground.cellSize) = (new Vector3(LAND, 30, LAND), LAND / 140);
        ground.layers = [new TerrainLayer { grass = 0.9f }];
        ground.shape = [new TerrainWaves { height = 9, width = 55 }];
        // The fixed seed plants the same trees for both crowd sizes.
        var random = new RandomStream(5);
        Vector3 Place(float x, float z) => new(x, ground.SampleHeight(new Vector3(x, 0, z)), z);
        for (int i = 0; i < 300; i++)
            Add("nature/" + Trees[i % Trees.Length], Place(random.Float(2, LAND - 2), random.Float(2, LAND - 2)));
        for (int i = 0; i < people; i++)
        {
            // Rows of nine: person 10 gets column 10 % 9 - 4 = -3 and row 10 / 9 = 1, so x = 80 -
            // 5.1 = 74.9 and z = 80 + 1.9 = 81.9.
            var place = Place(LAND / 2 + (i % 9 - 4) * 1.7f, LAND / 2 + i / 9 * 1.9f);
            var player = Add("people/" + People[i % People.Length], place).Add<ClipPlayer>();
            player.Store("", Clip.Read(new ContentFile(content, "models/human.glb", Clips[i % Clips.Length])));
            player.CrossFade("", 0);
        }
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.farClipPlane = 400;
        // The camera stands at z = 73, 7 before the front row and 3.2 above the ground there.
        camera.Transform.Position = Place(LAND / 2, LAND / 2 - 7) + new Vector3(0, 3.2f, 0);
        camera.Transform.Rotation = MathEx.Euler(12, 0, 0);
    }

    private SceneObject Add(string model, Vector3 place)
    {
        var added = new ContentFile(content, $"models/{model}.glb", "").Whole<Model>().MakeTemplate();
        added.SetParent(null);
        added.Transform.Position = place;
        return added;
    }
}
