namespace Vantrel.Bench;

/// <summary>A frame of a world with 5,000 objects that move and wait, beside a bare loop that does the same work.</summary>
internal sealed class Frame : Benchmark
{
    private const int OBJECTS = 5000;

    public override void Run()
    {
        using var world = new World();
        using var entry = world.Enter();
        var walkers = Enumerable.Range(0, OBJECTS).Select(i => new SceneObject($"Walker {i}").Add<Walker>()).ToArray();
        var sleepers = Enumerable.Range(0, OBJECTS / 10).Select(i => world.Start(walkers[i], () => Sleep(world))).ToArray();
        world.Frame(1 / 60.0);
        Compare("5,000 objects, 500 routines", () => world.Frame(1 / 60.0), "the same steps in a bare loop", () =>
        {
            foreach (var walker in walkers)
                walker.Step();
        }, times: 20);

        CompareTrees();
    }

    private static void CompareTrees()
    {
        using var world = new World();
        using var entry = world.Enter();
        var hand = MakeHand();
        Compare("switching 21 objects off and on", () =>
        {
            hand.SetActive(false);
            hand.SetActive(true);
        }, "looking through them", () => hand.GetInChildren<IDisposable>(), times: 1000);
        Compare("copying a tree of 21 objects", () =>
        {
            world.DestroyNow(world.Instantiate(hand));
            world.Frame(0);
        }, "making it in code", () =>
        {
            world.DestroyNow(MakeHand());
            world.Frame(0);
        }, times: 1000);
    }

    private static SceneObject MakeHand()
    {
        var hand = new SceneObject("Hand").Add<Walker>().SceneObject;
        for (int i = 0; i < 20; i++)
            new SceneObject("Finger", hand).Add<Walker>();
        return hand;
    }

    private static async Task Sleep(World world)
    {
        while (true)
            await world.Delay(50, Clock.Game);
    }

    private sealed class Walker : Component
    {
        public Vector3 speed = new(1, 0, 0.5f);
        public float turned;
        public List<float> steps = [1, 2, 3];

        public void Step()
        {
            turned += World.DeltaTime * 10;
            Transform.LocalPosition += speed * World.DeltaTime;
        }

        protected override void OnFrame() => Step();
    }
}
