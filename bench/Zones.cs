namespace Vantrel.Bench;

/// <summary>500 triggers of 2 to 10 m among 1,000 moving capsules, beside an overlap query for each trigger.</summary>
internal sealed class Zones : Benchmark
{
    public override void Run()
    {
        using var moor = new Moor(1000);
        var zones = new List<SphereCollider>();
        for (int i = 0; i < 500; i++)
        {
            var zone = new SceneObject("Zone") { Layer = BuiltInLayers.IGNORE_RAYCAST };
            zone.Transform.Position = moor.Place();
            zone.Add<Counter>();
            var ball = zone.Add<SphereCollider>();
            (ball.isTrigger, ball.radius) = (true, moor.Random.Float(2, 10));
            zones.Add(ball);
        }
        var found = new Collider[512];
        float time = 0;
        Compare("a step with 500 zones, all figures moving", () =>
        {
            Move();
            moor.World.Frame(1 / 60.0 + 1e-9);
        }, "the same moves and 500 searches of the crowd", () =>
        {
            Move();
            foreach (var zone in zones)
                moor.World.Physics.OverlapSphere(zone.Transform.Position, zone.radius, found, 1 << Moor.CROWD);
        });
        Console.WriteLine($"  {Counter.Inside} pairs inside at the end");

        void Move()
        {
            time += 1 / 60f;
            for (int i = 0; i < moor.Crowd.Count; i++)
            {
                var transform = moor.Crowd[i].Transform;
                transform.Position += new Vector3(MathF.Sin(time + i), 0, MathF.Cos(time + i)) * (5 / 60f);
            }
        }
    }

    private sealed class Counter : Component
    {
        public static int Inside { get; private set; }

        protected override void OnZoneEnter(Collider other) => Inside++;

        protected override void OnZoneExit(Collider other) => Inside--;
    }
}
