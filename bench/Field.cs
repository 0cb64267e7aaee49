/*
 * Simulates a server under growing load and prints its step times, traffic, allocations and
 * finally its heap size. Start builds the scene and brings the server up, Join adds the players,
 * and Measure runs each phase through Play, which gives the phase's orders before every world
 * frame. World, fighters and monsters carry over between phases, so the order in Run matters: the
 * baseline is taken before anybody joins, and PrintMemory continues the last fight.
 */
using System.Diagnostics;

namespace Vantrel.Bench;

/// <summary>
/// A whole server: 200 players and 2,000 monsters on ten hectares of hills, 30 steps a second, with the game's monsters,
/// weapons and visibility checks. Each line adds load to the one before; the first is the baseline.
/// </summary>
internal sealed class Field : Benchmark
{
    private const int PLAYERS = 200;
    private const int MONSTERS = 2000;
    private const int HUNTERS_EACH = 2;
    private const int STEPS_A_SECOND = 30;
    private const int SECONDS = 20;
    private const float SIZE = 320;

    /// <summary>One in five is aggressive.</summary>
    private static readonly string[] Kinds =
    [
        "SootHare", "SootHare", "SootHare", "SootHare", "SootHare", "SootHare", "SootHare", "SootHare",
        "GutterlingBrawler", "GutterlingSpitter",
    ];

    private static readonly string[] Weapons = ["WatchBlade", "Billhook", "AshBow", "FlashlockCarbine"];

    private readonly World world = new();
    private readonly RandomStream random = new(3);
    private readonly List<Fighter> fighters = [];
    private FightManager manager = null!;
    private List<BaseMonsterCharacterEntity> monsters = [];

    public override void Run()
    {
        using var entry = world.Enter();
        Start();
        Measure("no players", () => { });
        Join();
        Play(15, Fight, []); // JIT warm-up
        Measure("players walk about", Stroll);
        Measure("players fight", Fight);
        PrintMemory();
        world.Dispose();
    }

    private void Start()
    {
        world.LoadContent(World.FindContentFolder());
        // The ground begins at -160, so the land is centred on the origin, around which Join picks
        // its homes. Each entry of Kinds gets a spawn area of its own with 2,000 / 10 = 200
        // monsters; a kind that is listed eight times therefore gets 1,600.
        world.ReadContent($"""
            <content>
              <scene name="Field">
                <object name="Ground" position="{-SIZE / 2} 0 {-SIZE / 2}">
                  <Terrain size="{SIZE} 30 {SIZE}" cellSize="1.6">
                    <shape><TerrainWaves height="14" width="70"/></shape>
                  </Terrain>
                  <TerrainCollider/>
                </object>
                <object name="Ways" position="0 10 0"><NavigationMesh size="{SIZE - 4} 60 {SIZE - 4}"/></object>
                {string.Concat(Kinds.Select(kind => $"""
                    <object name="{kind}s"><MonsterSpawnArea template="{kind}" level="10" amount="{MONSTERS / Kinds.Length}"
                            type="Square" squareSizeX="{SIZE - 20}" squareSizeZ="{SIZE - 20}"/></object>
                    """))}
              </scene>
              <MapInfo name="Field" scene="Field"/>
            </content>
            """);
        var game = world.Instantiate(world.Asset<GameInstance>("Game"));
        game.DoNotLoadHomeScene = true;
        manager = new SceneObject("Network").Add<FightManager>();
        var sinks = manager.SceneObject.Add<SinkTransports>();
        (manager.transportFactory, manager.maxConnections, manager.onlineScene) = (sinks, PLAYERS + 1, "Field");
        world.Frame(0);
        manager.SetMapInfo(world.Asset<MapInfo>("Field"));
        manager.StartServer();
        // Nothing else advances the world here, so frames are run until the server can take
        // players.
        while (!manager.IsReadyToInstantiatePlayers)
            world.Frame(1.0 / STEPS_A_SECOND);
    }

    private void Join()
    {
        for (int i = 0; i < PLAYERS; i++)
            manager.SceneObject.Get<SinkTransports>()!.Join();
        world.Frame(0.1);
        var template = world.Asset<BasePlayerCharacterEntity>("HillWayfarer");
        foreach (var player in manager.Players)
        {
            // Picks a point up to 320 / 2 - 20 = 140 from the centre on each axis and takes the
            // nearest place on the navigation mesh as home.
            world.Navigation.Nearest(
                new Vector3(random.Float(-1, 1), 0, random.Float(-1, 1)) * (SIZE / 2 - 20), 60, out var home);
            var body = world.Instantiate(template, home, Quaternion.Identity);
            body.SetNewPlayerCharacterData($"Fighter {fighters.Count}", BaseGameData.MakeDataId("Warden"), body.EntityId);
            body.CurrentPosition = home;
            body.MovementSecure = MovementSecure.ServerAuthoritative;
            body.Level = 15;
            // The count is read before this fighter is added, so the four weapons take turns and
            // each goes to 50 of the 200 players.
            manager.Spawn(body, player, Weapons[fighters.Count % Weapons.Length]);
            fighters.Add(new Fighter(body, home));
        }
    }

    /// <summary>Players walk back and forth near their spawn points.</summary>
    private void Stroll()
    {
        foreach (var fighter in fighters)
        {
            if (fighter.Body.IsDead())
                fighter.Body.Respawn();
            // Of every eight simulated seconds, four go towards +Z and four back: at time 13, 13 %
            // 8 = 5, so they walk back.
            bool isNorthwards = world.Time % 8 < 4;
            fighter.Body.KeyMovement(isNorthwards ? Vector3.UnitZ : -Vector3.UnitZ, MovementState.Forward);
        }
    }

    /// <summary>Each player is chased by two monsters and attacks the first.</summary>
    private void Fight()
    {
        // True in one of 30 frames, once a simulated second. Only then are the monsters listed
        // again and the hunters checked; the frames between work with what was found.
        bool isRetargeting = world.FrameCount % STEPS_A_SECOND == 0;
        if (isRetargeting)
            monsters = world.FindAll<BaseMonsterCharacterEntity>();
        foreach (var fighter in fighters)
        {
            var body = fighter.Body;
            if (body.IsDead())
            {
                body.Respawn();
                body.Teleport(fighter.Home);
            }
            for (int i = 0; i < HUNTERS_EACH && isRetargeting; i++)
            {
                // An empty slot, or a hunter that fails either check, gets an idle monster. If
                // none is near, the slot stays null until the next check.
                if (fighter.Hunters[i] is not { } hunter || !hunter.IsAlive() || hunter.IsDead())
                    fighter.Hunters[i] = hunter = FindIdle(body.Transform.Position);
                // Given its target at once, the hunter no longer counts as idle, so FindIdle won't
                // hand it to the next slot or player.
                if (hunter != null && !hunter.TryGetTargetEntity<BaseGameEntity>(out _))
                    hunter.SetAttackTarget(body);
            }
            if (fighter.Hunters[0] is not { } victim)
                continue;
            body.SetTargetEntity(victim);
            var offset = (victim.Transform.Position - body.Transform.Position) with { Y = 0 };
            body.SetLookRotation(MathEx.LookRotation(offset));
            // The player closes in to 1.5 but may strike from less than 3, so at a distance of 2
            // it does both in one step.
            body.KeyMovement(offset.Length() > 1.5f ? MathEx.Normalize(offset) : Vector3.Zero, MovementState.Forward);
            if (body.EquipWeapons.rightHand.IsAmmoEmpty())
                body.ServerReload(false);
            else if (offset.Length() < 3)
                body.ServerAttack(false);
        }
    }

    /// <summary>
    /// 900 is 30 squared, which spares a square root. Find returns the first match in list order,
    /// not the nearest, and null if there is none.
    /// </summary>
    private BaseMonsterCharacterEntity? FindIdle(Vector3 position) => monsters.Find(monster =>
        monster.IsAlive() && !monster.IsDead() && Vector3.DistanceSquared(monster.Transform.Position, position) < 900
        && monster.CharacterDatabase!.characteristic == MonsterCharacteristic.Aggressive
        && !monster.TryGetTargetEntity<BaseGameEntity>(out _));

    private void Measure(string name, Action act)
    {
        // Five simulated seconds pass unmeasured, so that the new orders have taken effect when
        // the 20 measured ones begin.
        Play(5, act, []);
        string costs = manager.Measure(SECONDS, steps => Play(SECONDS, act, steps));
        // Only Fight refreshes the list. It is still empty in the first phase, which thus prints
        // 0, and the walking phase counts among the monsters listed during the warm-up.
        int hunting = monsters.Count(monster => monster.IsAlive() && monster.TryGetTargetEntity<DamageableEntity>(out _));
        Console.WriteLine($"  {name,-24} {costs}; {hunting} hunt");
    }

    /// <summary>Prints the heap size over ten minutes of fighting, to reveal leaks.</summary>
    private void PrintMemory()
    {
        Console.Write("  memory while they fight on, every two minutes:");
        // Prints six figures, for minutes 0, 2, 4, 6, 8 and 10; the first is taken before any
        // further fighting. The forced collection keeps garbage out of them.
        for (int minute = 0; minute <= 10; minute += 2)
        {
            if (minute > 0)
                Play(120, Fight, []);
            Console.Write($" {GC.GetTotalMemory(forceFullCollection: true) / 1048576.0:N1}");
        }
        Console.WriteLine(" MB");
    }

    /// <param name="steps">Receives each step's milliseconds, without the time spent in <paramref name="act"/>.</param>
    private void Play(int seconds, Action act, List<double> steps)
    {
        // Seconds are simulated: 20 of them are 600 frames of 1/30 second, run as fast as the
        // machine can.
        for (int i = 0; i < seconds * STEPS_A_SECOND; i++)
        {
            act();
            long start = Stopwatch.GetTimestamp();
            world.Frame(1.0 / STEPS_A_SECOND);
            steps.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    private sealed record Fighter(BasePlayerCharacterEntity Body, Vector3 Home)
    {
        public BaseMonsterCharacterEntity?[] Hunters { get; } = new BaseMonsterCharacterEntity?[HUNTERS_EACH];
    }
}
