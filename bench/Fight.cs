/*
 * Measures a server whose 200 players walk and fight in four groups, and holds FightManager, which
 * the Field benchmark uses too. Start brings the server up, connects the players and spawns a
 * Brawler for each; Measure scatters them and has Play alternate orders with world frames, while
 * FightManager sums up network time, bytes and allocations. Groups follow from the order of
 * spawning: brawler n belongs to group n / 50, and both the choice of targets and the visibility
 * cut their lists by that.
 */
using System.Diagnostics;

namespace Vantrel.Bench;

/// <summary>
/// The server's cost for 200 players who fight each other on hills with the game's weapons, 30 steps a second, and the
/// traffic to each client, which sees 50 of them. Each line adds load to the one before; the first is the baseline.
/// </summary>
internal sealed class Fight : Benchmark
{
    /// <summary>
    /// FIGHTERS must stay a multiple of this, here 4 * 50. With a last group that isn't full, Walk
    /// could index past the end of the list.
    /// </summary>
    public const int GROUP = 50;

    private const int FIGHTERS = 200;
    private const int STEPS_A_SECOND = 30;
    private const int SECONDS = 20;

    private static readonly string[] Weapons = ["WatchBlade", "WatchBlade", "Billhook", "AshBow", "FlashlockCarbine"];

    private readonly World world = new();
    private readonly RandomStream random = new(3);
    private readonly List<Brawler> brawlers = [];
    private FightManager manager = null!;

    public override void Run()
    {
        using var entry = world.Enter();
        Start();
        Play(15, WalkAndAttack, []); // JIT warm-up
        Measure("standing about", () => brawlers.ForEach(brawler => brawler.StopMove()));
        Measure("walking", Walk);
        Measure("walking and fighting", WalkAndAttack);
        // The counters are never reset, so they span all the fighting: 15 seconds of warm-up, 5 of
        // run-in and the 20 measured, which is SECONDS + 20 = 40. Whoever changes one of these
        // lengths must change the divisor. The division is between integers and drops the
        // fraction.
        Console.WriteLine($"  with {brawlers.Sum(brawler => brawler.Hits) / (SECONDS + 20)} blows and "
            + $"{brawlers.Sum(brawler => brawler.Deaths) / (SECONDS + 20)} deaths a second");
        world.Dispose();
    }

    private void Start()
    {
        world.LoadContent(World.FindContentFolder());
        world.ReadContent("""
            <content>
              <scene name="Field">
                <object name="Ground">
                  <Terrain size="120 20 120"><shape><TerrainWaves height="4" width="40"/></shape></Terrain>
                  <TerrainCollider/>
                </object>
              </scene>
              <MapInfo name="Field" scene="Field" pvpMode="Pvp"/>
              <template name="Brawler" layer="Character">
                <Brawler meleeDamageTransform="#Chest"/><CharacterModelManager mainModel="#Body"/>
                <CapsuleCollider radius="0.35" height="1.7" center="0 0.85 0"/><RigidBodyEntityMovement/>
                <use template="PersonBody" name="Body"/><object name="Chest" position="0 1.2 0"/>
              </template>
            </content>
            """);
        var game = world.Instantiate(world.Asset<GameInstance>("Game"));
        game.DoNotLoadHomeScene = true;
        manager = new SceneObject("Network").Add<FightManager>();
        var sinks = manager.SceneObject.Add<SinkTransports>();
        (manager.transportFactory, manager.maxConnections, manager.onlineScene) = (sinks, FIGHTERS + 1, "Field");
        var template = world.Asset<Brawler>("Brawler");
        manager.Assets.Register(template.Identity);
        world.Frame(0);
        manager.SetMapInfo(world.Asset<MapInfo>("Field"));
        manager.StartServer();
        world.Frame(0);
        world.Frame(0);
        for (int i = 0; i < FIGHTERS; i++)
            sinks.Join();
        world.Frame(0.1);
        foreach (var player in manager.Players)
            Spawn(template, player);
        // Visibility is rebuilt only after the last spawn, when all members of each group are in
        // place.
        foreach (var brawler in brawlers)
            brawler.Identity.Rebuild();
    }

    /// <summary>Spawns into groups that fight among themselves, each in an area 25 metres across.</summary>
    private void Spawn(Brawler template, NetPlayer player)
    {
        int number = brawlers.Count;
        // Each group gets the middle of a quarter of the 120 by 120 land. Brawler 130 is in group
        // 130 / 50 = 2, so x = 30 + 2 % 2 * 60 = 30 and z = 30 + 2 / 2 * 60 = 90.
        var home = new Vector3(30 + number / GROUP % 2 * 60, 10, 30 + number / GROUP / 2 * 60);
        var brawler = world.Instantiate(template, home, Quaternion.Identity);
        brawler.SetNewPlayerCharacterData($"Brawler {number}", BaseGameData.MakeDataId("Warden"), brawler.EntityId);
        (brawler.MovementSecure, brawler.Home, brawler.Group) = (MovementSecure.ServerAuthoritative, home, number / GROUP);
        (brawler.Level, brawler.CurrentPosition) = (10, home);
        manager.Spawn(brawler, player, Weapons[number % Weapons.Length]);
        brawlers.Add(brawler);
    }

    /// <summary>Each chases somebody of its group.</summary>
    private void Walk()
    {
        foreach (var brawler in brawlers)
        {
            // Besides replacing missing and dead targets, each brawler switches with a chance of 1
            // in 100 a step, which at 30 steps a second is about every 3.3 seconds.
            if (!brawler.TryGetTargetEntity<Brawler>(out var target) || target.IsDead() || random.Value < 0.01f)
                brawler.SetTargetEntity(brawlers[brawler.Group * GROUP + random.Int(0, GROUP)]);
            // The variable still holds the target looked up above, so a newly chosen one is
            // followed from the next step on.
            if (target == null)
                continue;
            var offset = (target.Transform.Position - brawler.Transform.Position) with { Y = 0 };
            brawler.SetLookRotation(MathEx.LookRotation(offset));
            brawler.KeyMovement(offset.Length() > 1.5f ? MathEx.Normalize(offset) : Vector3.Zero, MovementState.Forward);
        }
    }

    private void WalkAndAttack()
    {
        // Walking comes first because it sets the target and turns the brawler towards it before
        // it strikes.
        Walk();
        Attack();
    }

    private void Attack()
    {
        foreach (var brawler in brawlers)
        {
            // Each gets one order a step, so whoever respawns or reloads doesn't attack in that
            // step.
            if (brawler.IsDead())
                brawler.Respawn();
            else if (brawler.EquipWeapons.rightHand.IsAmmoEmpty())
                brawler.ServerReload(false);
            else
                brawler.ServerAttack(false);
        }
    }

    private void Measure(string name, Action act)
    {
        // Each phase starts with everybody scattered afresh, up to 12 from home on each axis,
        // rather than where the phase before left them.
        foreach (var brawler in brawlers)
            brawler.Teleport(brawler.Home + new Vector3(random.Float(-12, 12), 0, random.Float(-12, 12)));
        Play(5, act, []);
        Console.WriteLine($"  {name,-22} {manager.Measure(SECONDS, steps => Play(SECONDS, act, steps))}");
    }

    private void Play(int seconds, Action act, List<double> steps)
    {
        for (int i = 0; i < seconds * STEPS_A_SECOND; i++)
        {
            // The clock starts before the orders, so unlike in Field their cost is part of the
            // step.
            long start = Stopwatch.GetTimestamp();
            act();
            world.Frame(1.0 / STEPS_A_SECOND);
            steps.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}

/// <summary>
/// Equips players and measures a run. Network time is what the two overrides at the end spend in
/// their base methods; Measure resets the sum, so it must enclose the frames to be counted.
/// </summary>
internal sealed class FightManager : Game.Tests.BareManager
{
    /// <summary>
    /// Stopwatch ticks of the latest OnReceive, kept for OnAfterFrame. It is overwritten, not
    /// summed.
    /// </summary>
    private long received;
    private double milliseconds;

    /// <summary>Spawns the player with a weapon and enough ammunition for the whole run.</summary>
    public void Spawn(BasePlayerCharacterEntity body, NetPlayer player, string weapon)
    {
        body.EquipWeapons = new EquipWeapons { rightHand = CharacterItem.Create(BaseGameData.MakeDataId(weapon)) };
        // Everybody carries both kinds of ammunition, whichever weapon they hold.
        body.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("GooseArrow"), 1, 9999));
        body.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("FlashCartridge"), 1, 9999));
        Assets.Spawn(body.Identity, player.ConnectionId);
        body.ForceMakeCaches();
        GameInstance.Singleton.GameplayRule.OnCharacterRespawn(body);
    }

    /// <param name="play">Runs the steps and adds each one's milliseconds to the list.</param>
    /// <returns>The costs, formatted for printing.</returns>
    public string Measure(int seconds, Action<List<double>> play)
    {
        // The callback must add at least one step, since the list is indexed and its count is a
        // divisor.
        var steps = new List<double>();
        var sinks = SceneObject.Get<SinkTransports>()!;
        (milliseconds, sinks.BytesSent) = (0, 0);
        // Counts the calling thread's allocations during the whole callback, including those made
        // by the orders between frames.
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        play(steps);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        steps.Sort();
        // With 600 sorted steps the median is at index 300, and 600 * 19 / 20 = 570 is where the
        // slowest twentieth begins. Traffic is divided by the simulated seconds passed in, not by
        // elapsed time, and by at least 1 client, as Field's first phase has none.
        return $"{steps[steps.Count / 2],6:N2} ms a step, one in twenty {steps[steps.Count * 19 / 20]:N2}; "
            + $"network {milliseconds / steps.Count:N2}; {allocated / steps.Count / 1024.0:N0} KB allocated; "
            + $"{sinks.BytesSent / 1000.0 / seconds / Math.Max(Players.Count, 1):N1} KB a second to each client";
    }

    protected override void OnReceive()
    {
        long start = Stopwatch.GetTimestamp();
        base.OnReceive();
        received = Stopwatch.GetTimestamp() - start;
    }

    protected override void OnAfterFrame()
    {
        // Moving the start back by the receiving time adds it to this measurement: 2 ms of
        // receiving and 3 ms here add 5 ms to the sum.
        long start = Stopwatch.GetTimestamp() - received;
        base.OnAfterFrame();
        milliseconds += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

/// <summary>A player character that is visible only to its own group.</summary>
internal sealed class Brawler : BasePlayerCharacterEntity
{
    public int Group { get; set; }

    public Vector3 Home { get; set; }

    public int Hits { get; private set; }

    public int Deaths { get; private set; }

    public override void ReceivedDamage(
        Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage, CharacterItem? weapon,
        BaseSkill? skill, short skillLevel)
    {
        // Counts each call, whatever the amount of damage.
        Hits++;
        base.ReceivedDamage(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
    }

    protected override void Killed(IGameEntity? lastAttacker)
    {
        base.Killed(lastAttacker);
        Deaths++;
    }

    protected internal override bool OnRebuildSubscribers(HashSet<NetPlayer> subscribers, bool initialize)
    {
        // Group 2 skips 100 players and takes the next 50. This fits only while the player list
        // keeps the order in which Start went through it to spawn the brawlers.
        int first = Group * Fight.GROUP;
        subscribers.UnionWith(CurrentGameManager.Players.Skip(first).Take(Fight.GROUP));
        return true;
    }
}
