using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Player;

/// <summary>Plays a script such as "Bob asks Cid, Cid accepts, later"; each step runs on its player's peer.</summary>
internal sealed class Cast : IDisposable
{
    private readonly Dictionary<string, Action<Actor, string[]>> acts;
    private readonly Dictionary<string, Actor> actors;

    /// <param name="acts">Actions by verb; each gets the words after the verb.</param>
    public Cast(int guests, Dictionary<string, Action<Actor, string[]>> acts, string content = "",
        Action<PeerWorld<LanManager>>? prepare = null)
    {
        this.acts = acts;
        Hamlet = new Hamlet(guests, content, prepare: peer =>
        {
            GameInstance.Singleton.conversationDistance = 5;
            prepare?.Invoke(peer);
        });
        actors = Hamlet.Game.Clients.Prepend(Hamlet.Host).Select(peer => new Actor(this, peer))
            .ToDictionary(actor => actor.Name);
    }

    public Hamlet Hamlet { get; }

    public IEnumerable<Actor> Actors => actors.Values;

    public Actor this[string name] => actors[name];

    public void Dispose() => Hamlet.Dispose();

    public void Play(string script)
    {
        foreach (string step in script.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = step.Split(' ');
            if (words[0] == "later")
            {
                Hamlet.Game.Run(6);
                continue;
            }
            var actor = actors[words[0]];
            actor.Peer.Do(() => acts[words[1]](actor, words[2..]));
            Hamlet.Game.Run(0.2);
        }
    }
}

internal sealed class Actor
{
    private readonly Cast cast;

    public Actor(Cast cast, PeerWorld<LanManager> peer)
    {
        (this.cast, Peer, Name) = (cast, peer, Hamlet.OwnOf(peer)!.CharacterName);
        peer.Manager.onClientReceiveGameMessage += message => Told.Add(message.type.ToString());
    }

    public string Name { get; }

    public PeerWorld<LanManager> Peer { get; }

    /// <summary>Notices from the server.</summary>
    public List<string> Told { get; } = [];

    /// <summary>The character on its own client.</summary>
    public BasePlayerCharacterEntity Own => Hamlet.OwnOf(Peer)!;

    /// <summary>The character on the server.</summary>
    public BasePlayerCharacterEntity Served => cast.Hamlet.Find(Name);

    public bool IsHere => Hamlet.OwnOf(Peer) != null;

    public string Notices => Told.Count > 0 ? $" [{string.Join(' ', Told)}]" : "";

    public void OnServer(Action action) => cast.Hamlet.Host.Do(action);

    public string Bag => string.Join(
        ' ', Own.NonEquipItems.Where(item => !item.IsEmptySlot()).Select(item => $"{item.GetItem()!.Id} {item.amount}"));

    public uint IdOf(string name) => cast[name].Served.ObjectId;
}
