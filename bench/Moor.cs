namespace Vantrel.Bench;

/// <summary>
/// The level of the physics benchmarks: 200 × 200 m of hills with 80,000 triangles, 300 boxes and a crowd.
/// </summary>
internal sealed class Moor : IDisposable
{
    public const int LEVEL = 0, CROWD = 8;
    public const float SIZE = 200;

    private readonly World.Entry entry;

    public Moor(int crowd)
    {
        entry = World.Enter();
        Ground = new SceneObject("Ground").Add<Terrain>();
        (Ground.size, Ground.shape) = (new Vector3(SIZE, 30, SIZE), [new TerrainWaves { height = 20, width = 50 }]);
        Ground.SceneObject.Add<TerrainCollider>();
        for (int i = 0; i < 300; i++)
        {
            var box = new SceneObject("Box")
            {
                Transform = { Position = Place(), Rotation = MathEx.Euler(0, Random.Int(0, 360), 0) },
            };
            box.Add<BoxCollider>().size = new Vector3(Random.Float(1, 5), Random.Float(1, 5), Random.Float(1, 5));
        }
        for (int i = 0; i < crowd; i++)
        {
            var figure = new SceneObject("Figure") { Layer = CROWD, Transform = { Position = Place() } };
            figure.Add<Body>().isKinematic = true;
            figure.Add<CapsuleCollider>().center = Vector3.UnitY;
            var capsule = figure.Add<CapsuleController>();
            capsule.center = Vector3.UnitY;
            capsule.SetPosition(figure.Transform.Position);
            Crowd.Add(capsule);
        }
    }

    public World World { get; } = new();

    public RandomStream Random { get; } = new(7);

    public Terrain Ground { get; }

    public List<CapsuleController> Crowd { get; } = [];

    public Vector3 Place()
    {
        var place = new Vector3(Random.Float(5, SIZE - 5), 0, Random.Float(5, SIZE - 5));
        return place with { Y = Ground.SampleHeight(place) };
    }

    public void Dispose()
    {
        entry.Dispose();
        World.Dispose();
    }
}
