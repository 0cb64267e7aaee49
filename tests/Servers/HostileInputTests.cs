/*
 * Throws damaged messages at servers in one process and checks that they keep working. The first
 * test floods a chat relay and a map spawner from two clients and from the central server, with a
 * map server listening behind the relay. The second lets a server answer requests with damaged
 * payloads and collects how the client's callbacks end. Both take their bytes from Damage, which
 * draws on one seeded random source. An exception in a handler shows up when the Cluster is
 * disposed, since that asserts that its log holds no unexpected error.
 */
using static Vantrel.MMO.MMOMessageTypes;

namespace Vantrel.Servers.Tests;

/// <summary>Damaged copies of good messages, and noise. An exception in any handler fails the test.</summary>
public class HostileInputTests
{
    private const int MESSAGES = 20_000;

    private static readonly SocialCharacterData Ann = new() { id = "ann", characterName = "Ann" };

    /// <summary>
    /// Group id 1 and the member Ann match the party and guild that the first test adds to the map
    /// server, so a lightly damaged update still has something to change. The loop takes the
    /// samples in turn: with nine of them, messages 0 and 9 are both the chat.
    /// </summary>
    private static readonly (ushort Id, NetSerializable Message)[] Samples =
    [
        (CHAT, new ChatMessage { channel = ChatChannel.Whisper, sender = "Ann", receiver = "Bob", message = "hi" }),
        (UPDATE_MAP_USER, new UpdateUserCharacterMessage { data = Ann }),
        (UPDATE_PARTY_MEMBER, new UpdateSocialMemberMessage { id = 1, data = Ann, isOnline = true }),
        (UPDATE_GUILD_MEMBER, new UpdateSocialMemberMessage { id = 1, data = Ann }),
        (UPDATE_PARTY,
            new UpdatePartyMessage { id = 1, type = UpdatePartyMessage.UpdateType.ChangeLeader, characterId = "ann" }),
        (UPDATE_GUILD, new UpdateGuildMessage { id = 1, type = UpdateGuildMessage.UpdateType.SetGuildRole, guildRole = 1 }),
        (UPDATE_GUILD, new UpdateGuildMessage { id = 1, type = UpdateGuildMessage.UpdateType.SetSkillLevel, level = 1 }),
        (REQUEST, new RequestSpawnMapMessage { mapId = "Town" }),
        (RESPONSE, new ResponseSpawnMapMessage()),
    ];

    /// <summary>
    /// The fixed seed repeats the same damage for the same sequence of draws. One draw more or less
    /// shifts the damage of everything after it.
    /// </summary>
    private readonly Random random = new(4);

    [Test]
    public void TheServicesAndTheMapServersBehindThemGoOn()
    {
        using var cluster = new Cluster();
        var central = cluster.StartCentral(hasGameData: false);
        var relay = cluster.StartService<ChatNetworkManager>(central.Server.Port);
        var spawner = cluster.StartService<MapSpawnNetworkManager>(central.Server.Port);
        var map = cluster.Add<MapNetworkManager>(cluster.AddGameWorld());
        var mapsChat = cluster.Add<ChatNetworkManager>(map.World);
        // The map server itself isn't started; the noise reaches it through this chat client,
        // which lives in its world and is connected to the relay.
        Cluster.Do(map, () => mapsChat.StartClient(map, "", relay.Server.Port));
        // The program path names nothing, so a spawn request that survives its damage logs the
        // expected error instead of starting a process.
        var (atRelay, atSpawner) = (Connect(relay), Connect(spawner));
        (spawner.exePath, cluster.ExpectedError) = ("./missing", "Tried to start a process");
        cluster.Run(0.5);

        for (int i = 0; i < MESSAGES; i++)
        {
            var (id, sample) = Samples[i % Samples.Length];
            byte[] bytes = Damage(id, sample);
            atRelay.Send(id, writer => writer.Bytes(bytes));
            atSpawner.Send(id, writer => writer.Bytes(bytes));
            // Only a few: each one that still parses as a request tries to start a program.
            if (i < MESSAGES / 10)
            {
                foreach (long connectionId in central.Server.ConnectionIds)
                    central.Server.Send(connectionId, id, writer => writer.Bytes(bytes));
            }
            if (i % 20 > 0)
                continue;
            // Damage can turn an update into another type, such as Terminate, so group 1 is added
            // again before the frame that handles the next batch.
            Cluster.Do(map, () => map.Parties.Add(new PartyData(1, false, false, Ann)));
            Cluster.Do(map, () => map.Guilds.Add(new GuildData(1, "Wicks", Ann)));
            cluster.Run(Cluster.FRAME);
        }

        cluster.Run(0.1);
        // The wait is for this exact text, so a damaged chat message that is still on its way back
        // can't end it.
        string? heard = null;
        atRelay.Handle(CHAT, (_, reader) => heard = reader.Value<ChatMessage>().message);
        atRelay.Send(CHAT, new ChatMessage { channel = ChatChannel.Global, message = "still here" });
        cluster.Until(() => heard == "still here");
        Assert.That((atSpawner.IsConnected, central.AppServers.Count), Is.EqualTo((true, 2)));
        Assert.That(
            cluster.Lines.Count(static line => line.StartsWith("Add map user")), Is.GreaterThan(10), "Some got through.");

        NetClient Connect(NetManager server)
        {
            var client = cluster.Add<NetManager>();
            Cluster.Do(client, () => client.StartClient("", server.Server.Port));
            return client.Client;
        }
    }

    [Test]
    public void ADamagedAnswerEndsItsRequestAndNothingElse()
    {
        using var cluster = new Cluster();
        var server = cluster.Add<NetManager>();
        Cluster.Do(server, server.StartServer);
        var client = cluster.Add<CentralNetworkManager>(cluster.AddGameWorld());
        // The characters are made, and later serialized, in the client's world, because that is
        // the one with game data loaded.
        var characters = Cluster.Do(client, static () => new ResponseCharactersMessage
        {
            characters = [new PlayerCharacterData().SetNewPlayerCharacterData("Ann", BaseGameData.MakeDataId("Warden"), 1)],
        });
        server.Server.Handle(REQUEST, (connectionId, reader) => server.Server.Send(connectionId, RESPONSE, writer =>
        {
            // The type is skipped and the request's number goes back unchanged, so that the client
            // can match the answer. The damage begins after the success code.
            reader.UInt16();
            writer.PackedUInt(reader.PackedUInt());
            writer.Byte((byte)AckResponseCode.Success);
            writer.Bytes(Cluster.Do(client, () => Damage(RESPONSE, characters)));
        }));
        Cluster.Do(client, () => client.StartClient("", server.Server.Port));
        cluster.Until(() => client.Client.IsConnected);
        var codes = new List<AckResponseCode>();
        for (int i = 0; i < 2000; i++)
            client.RequestCharacters((code, _) => codes.Add(code));
        // The server takes its time over so many.
        cluster.Until(() => codes.Count == 2000);
        // Answers that still parse succeed; the others leave their request to time out. Seeing
        // both proves that the damage was neither too light nor too heavy.
        Assert.That(codes, Has.Member(AckResponseCode.Success).And.Member(AckResponseCode.Timeout));
    }

    /// <summary>
    /// A quarter of the copies are cut short, a quarter are noise of the same length, and half have
    /// one byte replaced. The message must serialize to at least one byte, because an index is
    /// drawn from its length.
    /// </summary>
    private byte[] Damage(ushort id, NetSerializable message)
    {
        var writer = new ByteWriter();
        // A request begins with its type in two bytes and its number, here 1, which is the layout
        // that the handler in the second test reads. This header is open to damage too.
        if (id == REQUEST)
            writer.Bytes([(byte)MMORequestTypes.REQUEST_SPAWN_MAP, 0, 1]);
        message.Serialize(writer);
        byte[] bytes = writer.Written.ToArray();
        switch (random.Next(4))
        {
            case 0:
                // The upper bound is exclusive, so at least the last byte is lost: five bytes
                // become zero to four.
                return bytes[..random.Next(bytes.Length)];
            case 1:
                random.NextBytes(bytes);
                return bytes;
            default:
                // Half of the new values lie from 0 to 9, where small enum values and lengths are
                // found. The value can equal the old one, which leaves the message whole.
                bytes[random.Next(bytes.Length)] = (byte)random.Next(random.Next(2) == 0 ? 10 : 256);
                return bytes;
        }
    }
}
