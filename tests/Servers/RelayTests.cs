/*
 * Checks to which of three map servers a chat relay passes each message on. Start joins them and
 * adds the users. A test then sends a message through Send, Update or Whisper, which let it travel
 * and return what arrived as one string, such as "hi|hi|": one place for each server, in the order
 * of maps, parted by bars. Each such call also empties the lists, so a result holds only what came
 * since the call before.
 */
using static Vantrel.MMO.MMOMessageTypes;
using UpdateType = Vantrel.MMO.UpdateUserCharacterMessage.UpdateType;

namespace Vantrel.Servers.Tests;

/// <summary>Three map servers at one relay: Ann and Amy play on the first, Bob on the second, nobody on the third.</summary>
public class RelayTests
{
    private Cluster cluster = null!;
    private ChatNetworkManager relay = null!;
    /// <summary>
    /// The index is the server's place in the expected strings, and the number that Send and Update
    /// take as the sender.
    /// </summary>
    private ListeningMap[] maps = [];

    [SetUp]
    public void Start()
    {
        cluster = new Cluster();
        relay = cluster.StartService<ChatNetworkManager>(cluster.StartCentral(hasGameData: false).Server.Port);
        // All three join before there are users, so none of them is sent a list of those already
        // present.
        maps = [Join(), Join(), Join()];
        Assert.That(Update(0, UpdateType.Add, "Ann"), Is.EqualTo("|Add Ann|Add Ann"));
        // These results aren't checked, but the calls still clear what was heard, so each test
        // begins with empty lists.
        Update(0, UpdateType.Add, "Amy");
        Update(1, UpdateType.Add, "Bob");
    }

    [TearDown]
    public void End() => cluster.Dispose();

    /// <summary>
    /// A whisper goes to the servers of its sender and its receiver, and once only if both are on
    /// the same one: Ann to Amy gives "hi||". Names that the relay doesn't know add no server. The
    /// other channels reach all three servers, the sending one included, except Local, which
    /// reaches none.
    /// </summary>
    [TestCase(ChatChannel.Whisper, "Ann", "Bob", ExpectedResult = "hi|hi|")]
    [TestCase(ChatChannel.Whisper, "Ann", "Amy", ExpectedResult = "hi||")]
    [TestCase(ChatChannel.Whisper, "", "Bob", ExpectedResult = "|hi|")]
    [TestCase(ChatChannel.Whisper, "Nobody", "Stranger", ExpectedResult = "||")]
    [TestCase(ChatChannel.Global, "Ann", "", ExpectedResult = "hi|hi|hi")]
    [TestCase(ChatChannel.Party, "Ann", "", ExpectedResult = "hi|hi|hi")]
    [TestCase(ChatChannel.Guild, "Ann", "", ExpectedResult = "hi|hi|hi")]
    [TestCase(ChatChannel.System, "Ann", "", ExpectedResult = "hi|hi|hi")]
    [TestCase(ChatChannel.Local, "Ann", "", ExpectedResult = "||")]
    public string AChatMessageReachesTheServersThatNeedIt(ChatChannel channel, string sender, string receiver) =>
        Send(0, CHAT, new ChatMessage { channel = channel, sender = sender, receiver = receiver, message = "hi" });

    [Test]
    public void ChangesOfGroupsReachAllOtherServers()
    {
        Assert.That(Send(0, UPDATE_PARTY, new UpdatePartyMessage { id = 1 }), Is.EqualTo("|party 1|party 1"));
        Assert.That(Send(1, UPDATE_GUILD, new UpdateGuildMessage { id = 2 }), Is.EqualTo("guild 2||guild 2"));
        // One record serves both calls, because the message id alone tells a party's member from a
        // guild's.
        var member = new UpdateSocialMemberMessage { id = 3 };
        Assert.That(Send(2, UPDATE_PARTY_MEMBER, member), Is.EqualTo("party member 3|party member 3|"));
        Assert.That(Send(2, UPDATE_GUILD_MEMBER, member), Is.EqualTo("guild member 3|guild member 3|"));
    }

    [Test]
    public void ALostServersUsersGoAndCanComeBack()
    {
        // The chat client lives in the same world as its map, so this cuts the connection without
        // a Remove from the map. The relay itself has to tell the others, for each user that the
        // lost server had added.
        cluster.End(maps[0].World);
        Assert.That(Heard(), Is.EqualTo("|Remove Ann, Remove Amy|Remove Ann, Remove Amy"));
        Assert.That(Whisper("Ann"), Is.EqualTo("||"));
        maps[0] = Join();
        // A newcomer is told who is present, here only Bob, and the servers that were there
        // already hear nothing.
        Assert.That(Heard(), Is.EqualTo("Add Bob||"));
        Assert.That(Update(0, UpdateType.Add, "Ann"), Is.EqualTo("|Add Ann|Add Ann"));
        Assert.That(Whisper("Ann"), Is.EqualTo("hi||"));
    }

    [Test]
    public void ACharacterBelongsToTheServerThatAddedItLast()
    {
        Assert.That(Update(0, UpdateType.Add, "Ann"), Is.EqualTo("||"), "said twice");
        // Server 1 may report on Ann although she belongs to server 0. The relay passes that on
        // but leaves the owner as it is.
        Assert.That(Update(1, UpdateType.Online, "Ann"), Is.EqualTo("Online Ann||Online Ann"));
        Assert.That(Whisper("Ann"), Is.EqualTo("hi||"), "An update doesn't move it.");
        Assert.That(Update(2, UpdateType.Add, "Ann"), Is.EqualTo("Add Ann|Add Ann|"));
        // Server 2 owns Ann by now. If this Remove counted, she would vanish from the relay while
        // still playing there.
        Assert.That(Update(0, UpdateType.Remove, "Ann"), Is.EqualTo("||"), "late, from the map that it has left");
        Assert.That(Whisper("Ann"), Is.EqualTo("||hi"));
        Assert.That(Update(2, UpdateType.Remove, "Ann"), Is.EqualTo("Remove Ann|Remove Ann|"));
        // Once its owner has removed it, the character is unknown: whispers find no server, and an
        // Online for it isn't passed on.
        Assert.That((Whisper("Ann"), Update(2, UpdateType.Online, "Ann")), Is.EqualTo(("||", "||")));
    }

    [Test]
    public void WhatPlayersWriteCannotForgeOrFloodTheLog()
    {
        Send(0, CHAT, new ChatMessage { sender = "a\nError: b", receiver = "\u001b[2J", message = new string('x', 9000) });
        Assert.That(cluster.Lines.Last(), Is.EqualTo(
            $@"Handle chat: Local sender: a\u000AError: b receiver: \u001B[2J message: {new string('x', 120)}..."));
    }

    /// <summary>As when a full map server comes back after the relay has restarted.</summary>
    [Test]
    public void ThousandsOfUsersAtOnceAreListed()
    {
        const int users = 3000;
        for (int i = 0; i < users; i++)
        {
            // One Add takes about 70 bytes in its wire form, so the loop queues more than 200,000
            // bytes before the relay gets time to read. Both other servers must still hear of all
            // 3000.
            maps[0].Chat.Client.Send(UPDATE_MAP_USER, new UpdateUserCharacterMessage
            {
                type = UpdateType.Add,
                data = new() { id = $"user {i}", userId = new string('u', 30), characterName = $"Name {i}" },
            });
        }
        cluster.Until(() => maps[1].Heard.Count == users && maps[2].Heard.Count == users);
    }

    private ListeningMap Join()
    {
        var map = cluster.Add<ListeningMap>();
        map.Chat = cluster.Add<ChatNetworkManager>(map.World);
        // The map is passed as the handler of its chat client, so what the relay sends ends up in
        // the overrides of ListeningMap.
        Cluster.Do(map, () => map.Chat.StartClient(map, "", relay.Server.Port));
        cluster.Until(() => map.IsJoined);
        return map;
    }

    /// <summary>
    /// It is sent from server 1 and names no sender, so "hi" shows up only at the receiver's
    /// server.
    /// </summary>
    private string Whisper(string receiver) =>
        Send(1, CHAT, new ChatMessage { channel = ChatChannel.Whisper, receiver = receiver, message = "hi" });

    /// <summary>
    /// The name is used as id and as characterName, so one text fits both the whispers and the
    /// recorded ids.
    /// </summary>
    private string Update(int from, UpdateType type, string name) => Send(
        from, UPDATE_MAP_USER,
        new UpdateUserCharacterMessage { type = type, data = new() { id = name, characterName = name } });

    private string Send(int from, ushort messageId, NetSerializable message)
    {
        maps[from].Chat.Client.Send(messageId, message);
        return Heard();
    }

    /// <summary>What each of the three servers has received since the last call.</summary>
    private string Heard()
    {
        // Messages need time to go to the relay and on to the maps. One that takes longer would
        // turn up in the next call's result.
        cluster.Run(0.1);
        string heard = string.Join('|', maps.Select(static map => string.Join(", ", map.Heard)));
        Array.ForEach(maps, static map => map.Heard.Clear());
        return heard;
    }

    /// <summary>
    /// Each override records its message and doesn't call the base method, so the tests see what
    /// the relay sent and not what a map makes of it.
    /// </summary>
    private sealed class ListeningMap : MapNetworkManager
    {
        public ChatNetworkManager Chat { get; set; } = null!;

        public bool IsJoined { get; private set; }

        public List<string> Heard { get; } = [];

        public override void OnChatServerConnected() => IsJoined = true;

        public override void OnChatMessageReceive(ChatMessage message) => Heard.Add(message.message);

        public override void OnUpdateMapUser(UpdateUserCharacterMessage message) =>
            Heard.Add($"{message.type} {message.data.id}");

        public override void OnUpdateParty(UpdatePartyMessage message) => Heard.Add($"party {message.id}");

        public override void OnUpdateGuild(UpdateGuildMessage message) => Heard.Add($"guild {message.id}");

        public override void OnUpdatePartyMember(UpdateSocialMemberMessage message) =>
            Heard.Add($"party member {message.id}");

        public override void OnUpdateGuildMember(UpdateSocialMemberMessage message) =>
            Heard.Add($"guild member {message.id}");
    }
}
