/*
 * Pins the byte layout of the network records, the registration hash and the requests of
 * CentralNetworkManager. Records pairs filled records with their expected bytes as hex, built from
 * a few shared pieces such as A and PORT, and one test writes and reads them all. Another checks
 * what a registration fills in while it is written. The last sends real requests over a connection
 * and compares what the server receives, including a byte that ExtendedClient appends.
 */
using UpdateType = Vantrel.MMO.UpdateUserCharacterMessage.UpdateType;

namespace Vantrel.Servers.Tests;

/// <summary>Other programs read and write these bytes. The expected ones are written out by hand.</summary>
public class WireTests
{
    /// <summary>
    /// A string is written as its length in four bytes, lowest byte first, and then its UTF-8
    /// bytes: 1 and "a", which is 61.
    /// </summary>
    private const string A = "01000000 61";
    private const string B = "01000000 62";
    private const string EMPTY = "00000000";
    /// <summary>
    /// 6000 is hex 1770, so with the lowest byte first it reads 70 17 00 00.
    /// </summary>
    private const string PORT = "70170000";
    /// <summary>
    /// The length counts bytes, not characters: "ä" has length 2 and the bytes C3 A4. The dataId -2
    /// becomes FEFFFFFF in two's complement, and the level takes two bytes where the other numbers
    /// take four.
    /// </summary>
    private const string USER = $"{A} {B} 02000000 C3A4 FEFFFFFF 0300 04000000 05000000";

    /// <summary>
    /// 77 marks the fields that aren't sent. It would appear as 4D, which is in none of the
    /// expected bytes, so a field written by mistake shows up. The hp and mp values go out only
    /// with Online.
    /// </summary>
    private static readonly SocialCharacterData User = new()
    {
        id = "a",
        userId = "b",
        characterName = "ä",
        dataId = -2,
        level = 3,
        partyId = 4,
        guildId = 5,
        currentHp = 6,
        maxHp = 7,
        currentMp = 8,
        maxMp = 9,
        factionId = 77,
        guildRole = 77,
    };

    /// <summary>
    /// Here too 77 marks a field that stays behind: the connectionId isn't written.
    /// </summary>
    private static readonly CentralServerPeerInfo Peer = new()
    {
        connectionId = 77,
        peerType = CentralServerPeerType.Chat,
        networkAddress = "a",
        networkPort = 6000,
        extra = "b",
    };

    /// <summary>
    /// The spaces only part the fields for the reader. Enums and booleans take one byte. Floats are
    /// IEEE 754 with the lowest byte first, so 1 is 0000803F and 90 is 0000B442, and the factionId
    /// 300 is 2C010000. A response with an error still writes its other fields, with zeros for
    /// those left unset, and a Remove carries just the two ids.
    /// </summary>
    private static readonly (NetSerializable Record, string Bytes)[] Records =
    [
        (Peer, $"03 {A} {PORT} {B}"),
        (new CentralUserPeerInfo { connectionId = 77, userId = "a", accessToken = "b" }, $"{A} {B}"),
        (new MMOWarpMessage { networkAddress = "a", networkPort = 6000 }, $"{A} {PORT}"),
        (new RequestAppServerAddressMessage { peerType = CentralServerPeerType.InstanceMapServer, extra = "a" }, $"02 {A}"),
        (new RequestUserLoginMessage { username = "a", password = "b" }, $"{A} {B}"),
        (new RequestValidateAccessTokenMessage { userId = "a", accessToken = "b" }, $"{A} {B}"),
        (new RequestSelectCharacterMessage { characterId = "a" }, A),
        (new RequestCreateCharacterMessage { characterName = "a", entityId = 1, dataId = -2, factionId = 300 },
            $"{A} 01000000 FEFFFFFF 2C010000"),
        (new RequestSpawnMapMessage
        {
            mapId = "a", instanceId = "b", instanceWarpPosition = new(1, 2, -2), instanceWarpOverrideRotation = true,
            instanceWarpRotation = new(0, 90, 0), requestId = "c",
        }, $"{A} {B} 0000803F 00000040 000000C0 01 00000000 0000B442 00000000 01000000 63"),
        (new ResponseAppServerRegisterMessage { error = ResponseAppServerRegisterMessage.Error.EventAlreadyExisted }, "03"),
        (new ResponseAppServerAddressMessage { error = ResponseAppServerAddressMessage.Error.ServerNotFound },
            $"01 00 {EMPTY} 00000000 {EMPTY}"),
        (new ResponseUserLoginMessage { error = ResponseUserLoginMessage.Error.AlreadyLogin, userId = "a" },
            $"02 {A} {EMPTY}"),
        (new ResponseValidateAccessTokenMessage { userId = "a", accessToken = "b" }, $"00 {A} {B}"),
        (new ResponseCharactersMessage { error = ResponseCharactersMessage.Error.NotLoggedin }, "01 00000000"),
        (new ResponseSelectCharacterMessage
        {
            error = ResponseSelectCharacterMessage.Error.MapNotReady,
            sceneName = "a", networkAddress = "b", networkPort = 6000,
        }, $"04 {A} {B} {PORT}"),
        (new ResponseSpawnMapMessage
        {
            error = ResponseSpawnMapMessage.Error.CannotExecute, instanceId = "a", requestId = "b",
        }, $"04 {A} {B}"),
        (new UpdateUserCharacterMessage { type = UpdateType.Remove, data = User }, $"01 {A} {B}"),
        (new UpdateUserCharacterMessage { type = UpdateType.Add, data = User }, $"00 {USER}"),
        (new UpdateUserCharacterMessage { type = UpdateType.Online, data = User },
            $"02 {USER} 06000000 07000000 08000000 09000000"),
    ];

    [Test]
    public void RecordsAreWrittenAndReadInTheirWireForm()
    {
        foreach (var (record, bytes) in Records)
        {
            // FromHexString throws on spaces, and Write produces none.
            string expected = bytes.Replace(" ", "");
            Assert.That(Write(record), Is.EqualTo(expected), $"{record} written");
            // Kept as NetSerializable, so Deserialize fills this very object even if the record is
            // a struct, which a cast back would copy.
            var copy = (NetSerializable)Activator.CreateInstance(record.GetType())!;
            var reader = new ByteReader(Convert.FromHexString(expected));
            copy.Deserialize(reader);
            // The copy is compared by writing it again, since the fields that aren't sent can't
            // match. Nothing may remain unread, or the next value in a stream would start at the
            // wrong byte.
            Assert.That((Write(copy), reader.Remaining), Is.EqualTo((expected, 0)), $"{record} read");
        }
    }

    // The hash as UTF-8, from another language's MD5 and decoder.
    [TestCase(CentralServerPeerType.MapSpawnServer, 0,
        ExpectedResult = "3217EFBFBDED8A81EFBFBD74294E412602EFBFBDEFBFBDEFBFBD")]
    [TestCase(CentralServerPeerType.MapServer, 1700000000,
        ExpectedResult = "4DEFBFBD0B6D12D7BD74EFBFBDEFBFBDEFBFBD01EFBFBD2AEFBFBDEFBFBD")]
    [TestCase(CentralServerPeerType.InstanceMapServer, -5,
        ExpectedResult = "C9917CEFBFBD653338EFBFBDEFBFBD290A2FEFBFBD3EEFBFBDEFBFBD")]
    [TestCase(CentralServerPeerType.Chat, 1234567890,
        ExpectedResult = "EFBFBD3C36EFBFBDEFBFBD0EEFBFBD5D2FEFBFBDEFBFBDEFBFBD71EFBFBD64")]
    public string TheRegistrationHashIsTheDigestDecodedAsText(CentralServerPeerType type, int time) =>
        Convert.ToHexString(System.Text.Encoding.UTF8.GetBytes(CentralNetworkManager.GetAppServerRegisterHash(type, time)));

    [Test]
    public void ARegistrationIsStampedWhenItIsWritten()
    {
        long before = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        // The time 1 and the hash "stale" must not reach the wire: Serialize puts the current time
        // and a matching hash in their place.
        string bytes = Write(new RequestAppServerRegisterMessage { peerInfo = Peer, time = 1, hash = "stale" });
        var read = new ByteReader(Convert.FromHexString(bytes)).Value<RequestAppServerRegisterMessage>();
        // The expected time is taken from the record just read, because the clock may have moved
        // on a second since before was set.
        Assert.That(bytes, Does.StartWith(Write(Peer) + Convert.ToHexString(BitConverter.GetBytes(read.time))));
        Assert.That(read.time, Is.AtLeast(before));
        Assert.That(read.ValidateHash());
        // The hash covers the peer type, so changing it after reading makes the hash wrong.
        read.peerInfo.peerType = CentralServerPeerType.MapServer;
        Assert.That(read.ValidateHash(), Is.False);
    }

    [Test]
    public void EachRequestTravelsUnderItsIdWithWhatExtensionsAppend()
    {
        using var cluster = new Cluster();
        var server = cluster.Add<NetManager>();
        Cluster.Do(server, server.StartServer);
        var client = cluster.Add<ExtendedClient>();
        // Without a connection the request is refused and uses up no number: the first one that is
        // sent below still gets 01.
        Assert.That(client.RequestCharacters(null), Is.False, "without a connection");
        Cluster.Do(client, () => client.StartClient("", server.Server.Port));
        var received = new List<string>();
        // The handler keeps the raw bytes and sends no answer, so the requests can be compared as
        // they came.
        server.Server.Handle(1, (_, reader) => received.Add(Convert.ToHexString(reader.Rest)));
        cluster.Until(() => client.Client.IsConnected);

        client.RequestAppServerAddress(CentralServerPeerType.MapServer, "a");
        client.RequestUserLogin("a", "b", null);
        client.RequestUserRegister("a", "b", null);
        client.RequestUserLogout(null);
        client.RequestCharacters(null);
        Cluster.Do(
            client, () => client.RequestCreateCharacter(new() { CharacterName = "a", FactionId = 3, Level = 7 }, null));
        client.RequestDeleteCharacter("a", null);
        client.RequestSelectCharacter("a", null);
        client.RequestValidateAccessToken("a", "b", null);
        cluster.Run(0.1);
        // Two bytes give the kind of request, lowest first, then comes a running number and then
        // the record. The last line shows that they are separate: kind 10 is 0A00, but it is the
        // ninth request. In the sixth, two unset numbers are zero, the faction is 3, and the
        // closing 07 is the level from WriteLevel.
        string[] expected =
        [
            $"0100 01 01 {A}", $"0200 02 {A} {B}", $"0300 03 {A} {B}", "0400 04", "0500 05",
            $"0600 06 {A} 00000000 00000000 03000000 07", $"0700 07 {A}", $"0800 08 {A}", $"0A00 09 {A} {B}",
        ];
        Assert.That(received, Is.EqualTo(expected.Select(static bytes => bytes.Replace(" ", ""))));
    }

    /// <summary>
    /// Gives upper-case hex without separators, so expected strings must use capital letters too.
    /// </summary>
    private static string Write(NetSerializable record)
    {
        var writer = new ByteWriter();
        record.Serialize(writer);
        return Convert.ToHexString(writer.Written);
    }

    private sealed class ExtendedClient : CentralNetworkManager
    {
        /// <summary>
        /// No code here calls this method. The name in the attribute ties it to the writing of
        /// RequestCreateCharacter, so it must stay the same. One byte holds levels up to 255; the
        /// cast drops higher bits.
        /// </summary>
        [DevExtMethods("SerializeCreateCharacterExtra")]
        internal void WriteLevel(PlayerCharacterData character, ByteWriter writer) => writer.Byte((byte)character.Level);
    }
}
