using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Player;

public class GuildWarTests
{
    private const string CONTENT = """
        <GuildWarMapInfo name="Keep" scene="Moor" startPosition="30 0 0" battleDuration="15" eventStartedMessage="begins"
            eventEndedMessage="ends" roundEndedMessage="time"
            defenderWinMessage="{0} holds" attackerWinMessage="{0} takes it">
          <friday isOn="true" startTime="20" endTime="22"/>
        </GuildWarMapInfo>
        <template name="Heart" layer="Character">
          <InstantModel/><GuildWarCastleHeart characterDatabase="Hare"/><CapsuleCollider center="0 1 0"/>
          <RigidBodyEntityMovement/>
        </template>
        <template name="Guard" layer="Character">
          <GuildWarMonsterCharacterEntity characterDatabase="Hare"/><InstantModel/><CapsuleCollider center="0 1 0"/>
          <RigidBodyEntityMovement/>
        </template>
        """;

    private readonly Clock clock = new();

    /// <summary>Bob has a guild, Cid has none, and Ann, the host, has another one.</summary>
    [Test]
    public void GuildsFightOverACastle()
    {
        using var hamlet = new Hamlet(guests: 2, CONTENT, prepare: Prepare);
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[1]);
        var (ann, bob, cid, war) =
            (hamlet.Find("Ann"), hamlet.Find("Bob"), hamlet.Find("Cid"), hamlet.Host.Manager.GuildWar);
        var said = new List<string>();
        guest.Manager.onClientReceiveChat += message => said.Add(message.message);
        host.Do(() =>
        {
            host.Manager.CreateGuild(ann, "Wicks");
            host.Manager.CreateGuild(bob, "Moths");
        });
        var heart = host.Spawn<GuildWarCastleHeart>(
            "Heart", set: static heart => heart.Transform.Position = new Vector3(0, 0, 50));
        var guard = host.Spawn<GuildWarMonsterCharacterEntity>(
            "Guard", set: static guard => guard.Transform.Position = new Vector3(0, 0, 60));

        // Sets the time on a Friday. Returns who was warped out, who can damage the guard, the chat, and the guard's state.
        string At(int hour, int minute, BasePlayerCharacterEntity? killer = null)
        {
            said.Clear();
            host.Do(() =>
            {
                clock.Now = new DateTimeOffset(2026, 1, 2, hour, minute, 0, TimeSpan.Zero);
                foreach (var player in host.Manager.GetPlayerCharacters())
                    player.Teleport(Vector3.Zero);
                guard.CurrentHp = 20;
                if (killer != null)
                    heart.HitBoxes[0].ReceiveDamage(
                        Vector3.Zero, killer, new() { [host.World.Asset<DamageElement>("Blow")] = new MinMaxFloat(99, 99) },
                        null, null, 0);
            });
            game.Run(1.5);
            return host.Do(() =>
            {
                BasePlayerCharacterEntity[] players = [ann, bob, cid];
                string Names(Func<BasePlayerCharacterEntity, bool> isMeant) =>
                    string.Join(' ', players.Where(isMeant).Select(player => player.CharacterName));
                Assert.That((guest.Manager.GuildWar.GuildWarRunning, guest.Manager.GuildWar.DefenderGuildName),
                    Is.EqualTo((war.GuildWarRunning, war.DefenderGuildName)));
                Assert.That(players.Where(player => player.IsAlly(guard)), Is.EqualTo(players.Where(war.IsDefender)));
                Assert.That(players.Where(guard.IsEnemy), Is.EqualTo(players.Where(player => !war.IsDefender(player))));
                return $"{Names(player => player.Transform.Position.X > 20)}; {Names(guard.CanReceiveDamageFrom)}; "
                    + $"{string.Join(", ", said)}; {(guard.CurrentHp > 40 ? "healed" : "hurt")}";
            });
        }
        Assert.That(At(19, 59), Is.EqualTo("; ; ; hurt"));
        Assert.That(At(20, 0), Is.EqualTo("Ann Bob Cid; Ann Bob; begins; healed"));
        Assert.That(At(20, 15), Is.EqualTo("; Ann Bob; time; hurt"), "nobody defends yet");
        Assert.That(At(20, 16, killer: cid), Is.EqualTo("; Ann Bob; ; hurt"), "without a guild nobody can hurt it");
        Assert.That(At(20, 20, killer: bob), Is.EqualTo("Ann Cid; Ann; Moths takes it; healed"));
        Assert.That(At(20, 34), Is.EqualTo("; Ann; ; hurt"));
        Assert.That(At(20, 35), Is.EqualTo("Ann Cid; Ann; time, Moths holds; healed"));
        Assert.That(At(22, 0), Is.EqualTo("Ann Cid; ; ends, Moths holds; healed"));
        Assert.That(At(22, 1), Is.EqualTo("; ; ; hurt"));
        Assert.That(At(20, 0), Is.EqualTo("Ann Bob Cid; Ann Bob; begins; healed"));
        host.Do(() =>
        {
            war.CastleOccupied(bob.GuildId);
            host.Manager.LeaveGuild(bob);
        });
        game.Run(0.2);
        Assert.That(At(20, 15), Is.EqualTo("; Ann; time; hurt"), "a dissolved guild holds nothing");
    }

    [Test]
    public void PlayersArrivingInWarHoursGetTheStartMessageAndStay()
    {
        using var session = new UI.Session(guests: 1);
        var (ann, manager) = (session.Host, session.Peers.Server.Manager);
        ann.Do(() => manager.WarpCharacter(ann.Player, "GreywickKeep", new Vector3(0, 0, -60), false, default));
        // Long frames, as those of a loading map are.
        session.Peers.FrameSeconds = 0.25;
        session.Run(8);
        Assert.That((manager.CurrentMapInfo!.Id, manager.GuildWar.GuildWarRunning), Is.EqualTo(("GreywickKeep", true)));
        foreach (var seat in session.Seats)
            Assert.That(seat.Do(static () => UIChatHandler.ChatMessages).Single().message, Does.Contain("horns"));
    }

    [Test]
    public void TheKeepsGateComesBackAsItStood()
    {
        using var session = new UI.Session(map: "GreywickKeep");
        var gate = session.Host.World.FindAll<GuildWarMonsterCharacterEntity>()
            .Single(static one => one.SceneObject.Name == "Gate");
        var rotation = gate.Transform.Rotation;
        session.Host.Do(() =>
        {
            gate.CurrentHp = 0;
            gate.ValidateRecovery();
        });
        session.Peers.FrameSeconds = 0.25;
        session.Run(30);
        Assert.That(gate.SceneObject.IsActive, Is.False, "attackers have time to get through");
        session.Run(gate.DestroyRespawnDelay);
        Assert.That(gate.SceneObject.IsActive && !gate.IsDead());
        Assert.That(MathF.Abs(Quaternion.Dot(gate.Transform.Rotation, rotation)), Is.EqualTo(1).Within(1e-6));
    }

    private void Prepare(PeerWorld<LanManager> peer)
    {
        GameInstance.Singleton.SocialSystemSetting.createGuildRequiredGold = 0;
        var keep = peer.World.Asset<GuildWarMapInfo>("Keep");
        GameInstance.AddMapInfos([keep]);
        GameInstance.AddCharacterEntities(peer.World.Assets<GuildWarMonsterCharacterEntity>());
        peer.Manager.SetMapInfo(keep);
        peer.Manager.GuildWar.Clock = clock;
        // Out of reach: nobody may take the others along.
        peer.Manager.SelectedCharacter!.RespawnMapName = "Moor";
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 1, 2, 12, 0, 0, TimeSpan.Zero);

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
