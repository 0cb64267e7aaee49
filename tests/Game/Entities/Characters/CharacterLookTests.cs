namespace Vantrel.Game.Tests.Entities;

/// <summary>Which objects and sounds of a character's template owners and others get.</summary>
public class CharacterLookTests
{
    private const string CONTENT = """
        <use template="Duellist" name="Marked">
          <Duellist characterDatabases="Warden" ownerObjects="#Own" nonOwnerObjects="#Other"/>
          <CharacterDeathSoundComponent audioSource="#" volume="0.5"/><AudioSource playOnCreate="false"/>
          <object name="Own"/><object name="Other"/>
        </use>
        """;

    [Test]
    public void OwnerAndOthersSeeTheirOwnObjects()
    {
        using var arena = new Arena(clients: 2, CONTENT);
        var player = Spawn(arena);
        var copies = arena.Game.Clients.Select(client => client.CopyOf(player));
        Assert.That(copies.Select(copy => (copy.IsOwnerClient, Shown(copy.SceneObject))),
            Is.EquivalentTo(new[] { (true, "Chest Own"), (false, "Chest Other") }));
    }

    [Test]
    public void ADisplayModelShowsNeitherAndAnUnknownBodyWarnsTwice()
    {
        using var arena = new Arena(clients: 0, CONTENT);
        using var entry = arena.Game.Server.World.Enter();
        var record = new PlayerCharacterData { EntityId = World.Current.Asset<Duellist>("Marked").Identity.TemplateId };
        var model = record.InstantiateModel(new SceneObject("Stage"))!;
        Assert.That((Shown(model.SceneObject), model.SceneObject.Get<Duellist>()!.IsEnabled), Is.EqualTo(("Chest", false)));

        var lines = new List<LogLine>();
        NetLog.Written += lines.Add;
        model = new PlayerCharacterData { EntityId = 7 }.InstantiateModel(null);
        NetLog.Written -= lines.Add;
        Assert.That(model, Is.Null);
        Assert.That(lines.Select(line => line.Kind), Is.EqualTo(new[] { LogKind.Warning, LogKind.Warning }));
        Assert.That(lines[1].Text, Is.EqualTo("[InstantiateModel] Cannot find character entity with id: 7"));
    }

    [Test]
    public void TheDeathSoundPlaysOncePerDeath()
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var player = Spawn(arena);
        var copy = arena.Game.Clients[0].CopyOf(player).SceneObject;
        copy.Get<CharacterDeathSoundComponent>()!.soundData.randomAudioClips = [new SoundClip { Length = 60 }];
        var source = copy.Get<AudioSource>()!;
        Assert.That(((int[])[50, 0, 0, 50, 0]).Select(hp =>
        {
            source.Stop();
            arena.Game.Server.Do(() => player.CurrentHp = hp);
            arena.Game.Run(0.3);
            return source.IsPlaying;
        }).ToArray(), Is.EqualTo(new[] { false, true, false, false, true }));
        Assert.That(source.volume, Is.EqualTo(0.5f));
    }

    private static string Shown(SceneObject body) =>
        string.Join(' ', body.Children.Where(child => child.IsActive).Select(child => child.Name));

    private static Duellist Spawn(Arena arena)
    {
        long owner = arena.Game.Server.Manager.Players.First().ConnectionId;
        var player = arena.Game.Server.Spawn<Duellist>("Marked", owner, player => player.Begin("Warden", "Blade"));
        arena.Game.Run(0.3);
        return player;
    }
}
