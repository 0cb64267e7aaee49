using System.Diagnostics;

namespace Vantrel.Game.Tests.Network;

public class FloodTests
{
    private const string YARD = """
        <content>
          <scene name="Yard">
            <object name="Ground">
              <Terrain size="120 20 120"><shape><TerrainWaves height="4" width="40"/></shape></Terrain><TerrainCollider/>
            </object>
            <object name="Ways" position="60 10 60"><NavigationMesh size="110 30 110"/></object>
          </scene>
          <MapInfo name="Yard" scene="Yard" startPosition="60 10 60"/>
        </content>
        """;

    [Test]
    public void Explore()
    {
        var watch = Stopwatch.StartNew();
        using var game = new PeerGroup<LanManager>(clients: 2, isHost: true, prepare: Prepare) { FrameSeconds = 1 / 30.0 };
        TestContext.Progress.WriteLine($"start {watch.Elapsed.TotalSeconds}");
        var (host, flooder, guest) = (game.Server, game.Clients[0], game.Clients[1]);
        game.Until(() => host.Manager.GetPlayerCharacters().Count == 3, "all play");
        game.Run(1);
        host.Manager.TryGetPlayerCharacterByName("Bob", out var bob);
        TestContext.Progress.WriteLine($"joined {watch.Elapsed.TotalSeconds}");
        var items = host.Do(() => GameInstance.Items.Values.Where(item => item.MaxStack > 0).ToArray());
        host.Do(() =>
        {
            for (int i = 0; i < 500; i++)
                ItemDropEntity.DropItem(bob!, CharacterItem.Create(host.World.Asset<BaseItem>("GooseArrow"), 1, 1), []);
        });
        game.Run(1);
        TestContext.Progress.WriteLine($"drops {watch.Elapsed.TotalSeconds}");
        host.MeasuresWork = true;
        var random = new Random(1);
        foreach (var part in bob!.SceneObject.Components.OfType<NetBehaviour>().ToArray())
        {
            foreach (var call in ForgedPacket.CallsOf(part.GetType()))
            {
                host.Do(() =>
                {
                    for (int i = bob.NonEquipItems.Count; i < 1400; i++)
                        bob.NonEquipItems.Add(CharacterItem.Create(items[i % items.Length], 1, 1));
                });
                game.Run(0.1);
                var packet = new ForgedPacket();
                for (int i = 0; i < 2000; i++)
                    packet.AddCall(part, call, call.GetParameters().Select(parameter => Value(parameter.ParameterType)));
                packet.SendFrom(flooder);
                bool isAnswered = false;
                guest.Do(() => guest.Manager.Client.SendRequest<EmptyMessage>(
                    110, default(EmptyMessage), (_, _) => isAnswered = true));
                watch.Restart();
                double longest = 0;
                int frames = 0;
                for (; frames < 30 && !isAnswered; frames++)
                {
                    double before = watch.Elapsed.TotalMilliseconds;
                    game.Run(game.FrameSeconds);
                    longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds - before);
                }
                TestContext.Progress.WriteLine(
                    $"{part.GetType().Name}.{call.Name}: {isAnswered} {frames} frames, longest {longest:N1} ms");
                game.Run(0.5);
            }
        }

        object Value(Type type) =>
            type == typeof(short) ? (short)random.Next(1400)
            : type == typeof(byte) ? (byte)random.Next(3)
            : type == typeof(bool) ? random.Next(2) == 0
            : type == typeof(int) ? items[random.Next(items.Length)].DataId
            : type == typeof(uint) ? bob.ObjectId + (uint)random.Next(600) - 3
            : type == typeof(string) ? "id-Cid"
            : type == typeof(Vector3) ? bob.Transform.Position + new Vector3(random.Next(40) - 20, 0, random.Next(40) - 20)
            : type == typeof(Quaternion) ? Quaternion.Identity
            : type == typeof(short[]) ? Enumerable.Range(0, 100).Select(i => (short)i).ToArray()
            : type.IsEnum ? Enum.ToObject(type, (byte)random.Next(3))
            : Activator.CreateInstance(type)!;
    }

    private static readonly string[] Names = ["Ann", "Bob", "Cid"];
    private int joined;

    private void Prepare(PeerWorld<LanManager> peer)
    {
        peer.World.LoadContent(World.FindContentFolder());
        peer.World.ReadContent(YARD);
        peer.World.Instantiate(peer.World.Asset<GameInstance>("Game")).DoNotLoadHomeScene = true;
        peer.World.Frame(0);
        string name = Names[joined++];
        peer.Manager.SelectedCharacter = new PlayerCharacterData { Id = $"id-{name}" }.SetNewPlayerCharacterData(
            name, BaseGameData.MakeDataId("Warden"), BaseGameData.MakeDataId("HillWayfarer"));
        peer.Manager.SetMapInfo("Yard");
        peer.Manager.onlineScene = "Yard";
    }
}
