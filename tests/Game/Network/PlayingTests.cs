namespace Vantrel.Game.Tests.Network;

public class PlayingTests
{
    [Test]
    public void EarlyAndLateJoinersSeeEachOther([Values] bool isBadLink)
    {
        using var hamlet = new Hamlet(isLoaded: false);
        var game = hamlet.Game;
        if (isBadLink)
            (game.Network.Delay, game.Network.Loss) = (0.1, 0.05);
        game.AddClient();
        Assert.That(hamlet.Host.Manager.IsReadyToInstantiatePlayers, Is.False);
        hamlet.WaitFor(players: 2);
        game.AddClient();
        hamlet.WaitFor(players: 3);
        string[] names = ["Ann", "Bob", "Cid"];
        foreach (var (peer, name) in game.Clients.Prepend(hamlet.Host).Zip(names))
        {
            Assert.That(Hamlet.OwnOf(peer)?.CharacterName, Is.EqualTo(name));
            Assert.That(names.Select(other => peer.CopyOf(hamlet.Find(other)).CharacterName), Is.EqualTo(names));
            Assert.That(peer.Manager.CurrentMapInfo?.Id, Is.EqualTo("Moor"));
            Assert.That(Hamlet.OwnOf(peer)!.Transform.Position.Y,
                Is.EqualTo(0).Within(0.05), "nobody stands on another's head");
        }
    }

    /// <summary>The record that a guest joined with is stale by then and must not be restored.</summary>
    [Test]
    public void GuestsGoAlongWithTheHostAndKeepWhatTheyHave([Values] bool isBadLink)
    {
        using var hamlet = new Hamlet(guests: 2);
        var game = hamlet.Game;
        if (isBadLink)
            (game.Network.Delay, game.Network.Loss) = (0.1, 0.05);
        hamlet.Host.Spawn<MonsterCharacterEntity>(
            "Hare", set: hare => hare.Transform.Position = hamlet.Find("Bob").Transform.Position + Vector3.UnitX);
        game.Run(1);
        game.Clients[0].Do(() => Hamlet.OwnOf(game.Clients[0])!.CallServerAttack(isLeftHand: false));
        game.Run(2);
        Assert.That(hamlet.Find("Bob").Level, Is.EqualTo(2), "the kill gave a level");
        hamlet.Host.Do(() =>
        {
            hamlet.Find("Bob").Gold = 77;
            var host = hamlet.Find("Ann");
            hamlet.Host.Manager.WarpCharacter(hamlet.Find("Bob"), "Fen", Vector3.Zero, false, Vector3.Zero);
            Assert.That(hamlet.Host.Manager.CurrentMapInfo!.Id, Is.EqualTo("Moor"), "a guest doesn't take the host along");
            hamlet.Host.Manager.WarpCharacter(host, "Fen", new Vector3(9, 0, 9), true, new Vector3(0, 90, 0));
        });
        hamlet.WaitFor(players: 3);
        game.Run(4);
        Assert.That(hamlet.Find("Ann").Transform.EulerAngles.Y, Is.EqualTo(90).Within(0.1));
        foreach (var client in game.Clients)
            Assert.That(client.World.ActiveScene.Name, Is.EqualTo("Fen"));
        var bob = Hamlet.OwnOf(game.Clients[0])!;
        Assert.That(bob.Gold, Is.EqualTo(77));
        Assert.That(Vector3.Distance(bob.Transform.Position, new Vector3(9, 0, 9)), Is.LessThan(2), "beside the host");

        var saved = game.Clients[0].Do(() => GameInstance.Singleton.SaveSystem.LoadCharacters().Single());
        Assert.That(
            (saved.CharacterName, saved.Gold, saved.Level, saved.Exp, saved.CurrentMapName),
            Is.EqualTo(("Bob", 77, 2, 20, "Fen")));
    }

    /// <summary>A changed program sends the id of a guest whose machine loads the next map more slowly.</summary>
    [TestCase(0, 1, Description = "it joins while the map loads")]
    [TestCase(2, 1, Description = "it has waited for the guest's place before")]
    [TestCase(2, 2, Description = "the host goes on before all have arrived")]
    public void NobodyTakesTheCharacterOfAGuestOnItsWay(double secondsBefore, int maps)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        host.Do(() => hamlet.Find("Bob").Gold = 77);
        game.Run(0.5);
        var stranger = game.AddClient(isStarted: false);
        stranger.Do(() =>
        {
            stranger.Manager.SelectedCharacter = hamlet.MakeCharacter("Bob");
            stranger.Manager.StartClient();
        });
        stranger.IsStill = secondsBefore == 0;
        game.Run(secondsBefore);
        guest.IsStill = true;
        for (int i = 0; i < maps; i++)
        {
            host.Do(() => host.Manager.WarpCharacter(
                hamlet.Find("Ann"), i == 0 ? "Fen" : "Moor", Vector3.Zero, true, new Vector3(0, 90, 0)));
            stranger.IsStill = false;
            game.Run(3);
        }
        Assert.That(host.Manager.GetPlayerCharacters(), Has.Count.EqualTo(1));
        guest.IsStill = false;
        game.Until(() => stranger.Manager.End != null, "the stranger is refused");
        Assert.That((Hamlet.OwnOf(guest)?.Gold, guest.Manager.End), Is.EqualTo(((int?)77, (DisconnectReason?)null)));
        Assert.That(hamlet.Find("Bob").Transform.EulerAngles.Y, Is.EqualTo(90).Within(1), "it looks where the host does");
    }

    /// <summary>Its old connection has yet to time out.</summary>
    [Test]
    public void AGuestThatIsCutOffWhileTheMapLoadsComesBack([Values(1, 2)] int maps)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        for (int i = 0; i < maps; i++)
        {
            host.Do(() => host.Manager.WarpCharacter(
                hamlet.Find("Ann"), i == 0 ? "Fen" : "Moor", new Vector3(9, 0, 9), false, Vector3.Zero));
            if (i == 0)
            {
                guest.Vanish();
                guest.Do(() =>
                {
                    guest.Manager.StopClient();
                    guest.Manager.StartClient();
                });
            }
            game.Until(() => host.Manager.GetPlayerCharacters().Count > 0, "the host has arrived");
        }
        game.Until(() => Hamlet.OwnOf(guest) != null, "it is back");
        game.Run(12);
        Assert.That(host.Manager.GetPlayerCharacters().Select(static player => player.CharacterName),
            Is.EqualTo(new[] { "Ann", "Bob" }));
    }

    /// <summary>It waits for another's place, and then asks for one of its own.</summary>
    [Test]
    public void AConnectionGetsOneCharacter()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, guest, greedy) = (hamlet.Game, hamlet.Game.Clients[0], hamlet.Game.AddClient(isStarted: false));
        greedy.Do(() =>
        {
            greedy.Manager.SelectedCharacter = hamlet.MakeCharacter("Bob");
            greedy.Manager.StartClient();
        });
        game.Run(1);
        greedy.Do(() => greedy.Manager.Client.Send(60001, writer =>
        {
            writer.UInt32(1);
            hamlet.MakeCharacter("Cid").SerializeCharacterData(writer);
        }));
        game.Run(1);
        guest.Do(guest.Manager.StopClient);
        game.Run(2);
        Assert.That(hamlet.Host.World.FindAll<BasePlayerCharacterEntity>(), Has.Count.EqualTo(2));
    }

    [Test]
    public void AGuestRejoinsOnceItsOldConnectionHasTimedOut([Values] bool isBadLink, [Values] bool isFull)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, guest) = (hamlet.Game, hamlet.Game.Clients[0]);
        hamlet.Host.Manager.maxConnections = isFull ? 2 : 3;
        if (isBadLink)
            (game.Network.Delay, game.Network.Loss) = (0.1, 0.05);
        hamlet.Host.Do(() => hamlet.Find("Bob").Gold = 77);
        game.Run(3);
        var old = hamlet.Find("Bob");
        guest.Vanish();
        guest.Do(() =>
        {
            guest.Manager.StopClient();
            guest.Manager.SelectedCharacter = GameInstance.Singleton.SaveSystem.LoadCharacters().Single();
            guest.Manager.StartClient();
        });
        game.Run(1);
        Assert.That(hamlet.Find("Bob"), Is.SameAs(old), "the old connection hasn't timed out yet");
        game.Until(() => Hamlet.OwnOf(guest) != null, "it is back");
        Assert.That((hamlet.Find("Bob").Gold, old.IsAlive()), Is.EqualTo((77, false)));
    }

    /// <summary>Each join costs the host a tenth of a second, which a changed client can bring about.</summary>
    [Test]
    public void WhoKeepsRejoiningHasToWait()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, guest) = (hamlet.Game, hamlet.Game.Clients[0]);
        var (work, joins) = (0.0, 0);
        hamlet.Host.WorkClock = () => work;
        hamlet.Host.Manager.Joined = () => (work, joins) = (work + 0.1, joins + 1);
        Assert.That(Rejoin(), Is.LessThan(0.5));
        Rejoin();
        Assert.That(Rejoin(), Is.GreaterThan(0.7));
        game.Run(5);
        Assert.That(Rejoin(), Is.LessThan(0.5), "it has played for a while");

        double Rejoin()
        {
            var (start, next) = (game.Network.Now, joins + 1);
            guest.Do(() =>
            {
                guest.Manager.StopClient();
                guest.Manager.StartClient();
            });
            game.Until(() => joins == next, "it is back");
            return game.Network.Now - start;
        }
    }

    /// <summary>Each is dropped, and the other players stay connected.</summary>
    [TestCase("the host's", "id-Ann", "Body")]
    [TestCase("another guest's", "id-Bob", "Body")]
    [TestCase("nobody's", "", "Body")]
    [TestCase("a path", "../Cid", "Body")]
    [TestCase("unknown body", "id-Cid", "Hare")]
    [TestCase("damaged", null, null)]
    public void AGuestWithAForgedCharacterIsDropped(string kind, string? id, string? body)
    {
        using var hamlet = new Hamlet(guests: 1);
        var game = hamlet.Game;
        game.ExpectsErrors = true;
        var guest = game.AddClient(isStarted: false);
        guest.Manager.Forgery = writer =>
        {
            var forged = hamlet.MakeCharacter("Cid");
            (forged.Id, forged.EntityId) = (id ?? forged.Id, BaseGameData.MakeDataId(body ?? "Body"));
            forged.SerializeCharacterData(writer);
            if (id == null)
                writer.Rewind(writer.Length - 9);
        };
        guest.Do(() => guest.Manager.StartClient());
        game.Until(() => guest.Manager.End != null, "the guest is dropped");
        Assert.That(guest.Manager.End, Is.EqualTo(DisconnectReason.Dropped));
        string? told = id is "id-Ann" or "id-Bob" ? "Cid plays in this game already. Choose another character."
            : kind is "unknown body" or "damaged"
                ? "This game has other content than yours, so you can't play in it. All players need the same."
            : null;
        Assert.That(guest.Manager.Refusal, Is.EqualTo(told));
        var left = hamlet.Host.Manager.GetPlayerCharacters().Select(character => character.CharacterName);
        Assert.That(left, Is.EqualTo(new[] { "Ann", "Bob" }));
        Assert.That(game.TakeErrors(), Has.Count.EqualTo(body == "Hare" ? 1 : 0));
    }

    [Test]
    public void AGuestWhoLeavesWhileTheNextMapLoadsKeepsWhatHeHad()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        game.Run(2);
        host.Do(() => hamlet.Find("Bob").Gold = 77);
        game.Run(0.2);
        host.Do(() => host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero));
        game.Run(0.1);
        guest.Do(guest.Manager.StopClient);
        var saved = guest.Do(() => GameInstance.Singleton.SaveSystem.LoadCharacters().Single());
        Assert.That((saved.Gold, saved.CurrentMapName), Is.EqualTo((77, "Moor")));
    }

    [Test]
    public void AGuestFollowsItsHostOnlyToMaps()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (server, guest) = (hamlet.Host.Manager.Server, hamlet.Game.Clients[0]);
        hamlet.Host.Do(() => server.Send(hamlet.Find("Bob").ConnectionId, 60000, static writer =>
        {
            writer.UInt32(9);
            writer.Text("Start");
        }));
        hamlet.Game.Until(() => guest.Manager.End != null, "it leaves");
        Assert.That(guest.Manager.End, Is.EqualTo(DisconnectReason.InvalidProtocol));
    }

    [Test]
    public void AGuestLeavesAHostThatNeverLetsItIn()
    {
        using var hamlet = new Hamlet(guests: 1, isLoaded: false, prepare: static peer =>
            (peer.Manager.IsHeldUp, peer.Manager.readyTimeout) = (true, 5));
        var guest = hamlet.Game.Clients[0].Manager;
        hamlet.Game.Run(4);
        Assert.That((guest.IsClient, guest.End), Is.EqualTo((true, (DisconnectReason?)null)));
        hamlet.Game.Until(() => guest.End != null, "it leaves");
        Assert.That(guest.End, Is.EqualTo(DisconnectReason.Timeout));
    }

    [Test]
    public void AConnectionThatNeverGetsReadyGivesUpItsPlace()
    {
        using var hamlet = new Hamlet(guests: 1);
        hamlet.Host.Manager.readyTimeout = 5;
        var idler = hamlet.Game.AddClient();
        // Swallows the message that names the scene to load.
        idler.Manager.Client.Handle(60000, static (_, _) => { });
        hamlet.Game.Until(() => idler.Manager.End != null, "it is dropped");
        hamlet.Game.Run(70);
        Assert.That(hamlet.Host.Manager.Players, Has.Count.EqualTo(2), "those who play stay");
    }

    /// <summary>Unarmed, with delay and packet loss; checked on every peer.</summary>
    [Test]
    public void GuestsFightDieAndRespawn()
    {
        using var hamlet = new Hamlet(guests: 2, prepare: peer => peer.World.Asset<MapInfo>("Moor").pvpMode = PvpMode.Pvp);
        var (game, victim) = (hamlet.Game, hamlet.Find("Cid"));
        (game.Network.Delay, game.Network.Loss) = (0.1, 0.05);
        hamlet.Host.Do(() =>
        {
            (victim.Exp, victim.RespawnPosition) = (50, new Vector3(30, 0, 0));
            hamlet.Find("Ann").Teleport(new Vector3(-30, 0, 0));
        });
        game.Run(1);
        for (int i = 0; i < 2; i++)
        {
            Assert.That(game.Clients[0].Do(() => Hamlet.OwnOf(game.Clients[0])!.CallServerAttack(isLeftHand: false)),
                Is.True);
            game.Run(2);
        }
        Assert.That(game.Clients.Prepend(hamlet.Host).Select(peer => peer.CopyOf(victim).IsDead()), Is.All.True);
        Assert.That(victim.Exp, Is.LessThan(50), "a death costs exp");
        game.Clients[1].Do(() => Hamlet.OwnOf(game.Clients[1])!.CallServerRespawn());
        game.Run(2);
        foreach (var copy in game.Clients.Prepend(hamlet.Host).Select(peer => peer.CopyOf(victim)))
            Assert.That((copy.CurrentHp, MathF.Round(copy.Transform.Position.X)), Is.EqualTo((100, 30)));
    }

    /// <summary>The host's copy of a guest lags, which must not shorten the measured fall.</summary>
    [Test]
    public void AGuestFallsAsHardAsTheHost()
    {
        using var hamlet = new Hamlet(guests: 1, """
            <scene name="Cliff">
              <object name="Ground" position="0 -1 0"><BoxCollider size="200 2 200"/></object>
              <object name="Rock" position="0 6 0"><BoxCollider size="6 12 6"/></object>
            </scene>
            <MapInfo name="Cliff" scene="Cliff" startPosition="0 12.2 0"/>
            """, prepare: static peer =>
        {
            GameInstance.AddMapInfos([peer.World.Asset<MapInfo>("Cliff")]);
            peer.Manager.SetMapInfo("Cliff");
            peer.Manager.onlineScene = "Cliff";
        });
        hamlet.Game.Network.Delay = 0.1;
        foreach (var (peer, direction) in new[] { (hamlet.Host, Vector3.UnitX), (hamlet.Game.Clients[0], -Vector3.UnitX) })
            peer.Do(() => Hamlet.OwnOf(peer)!.KeyMovement(direction, MovementState.Forward));
        hamlet.Game.Run(4);
        Assert.That(hamlet.Find("Ann").CurrentHp, Is.InRange(50, 56), "7 m of the 15 that kill");
        Assert.That(hamlet.Find("Bob").CurrentHp, Is.EqualTo(hamlet.Find("Ann").CurrentHp).Within(2));
    }

    /// <summary>Pets despawn when their owner dies and return after a respawn or a map change.</summary>
    [Test]
    public void PetsComeBackToTheirMasters()
    {
        using var hamlet = new Hamlet(guests: 1, """<PetItem name="Egg" petEntity="Hare"/>""", prepare: static peer =>
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Egg")]));
        var (game, host) = (hamlet.Game, hamlet.Host);
        host.Do(() =>
        {
            var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("Egg"));
            summon.Summon(hamlet.Find("Ann"), summonLevel: 2, duration: 0, summonExp: 30);
            hamlet.Find("Ann").Summons.Add(summon);
        });
        game.Run(1);
        Assert.That(Pets(), Is.EqualTo(new[] { "Ann's, 2, 30" }));
        host.Do(() =>
        {
            hamlet.Find("Ann").CurrentHp = 0;
            hamlet.Find("Ann").ValidateRecovery();
        });
        game.Run(1);
        Assert.That(Pets(), Is.Empty);
        host.Do(() => Hamlet.OwnOf(host)!.CallServerRespawn());
        game.Run(1);
        Assert.That(Pets(), Is.EqualTo(new[] { "Ann's, 2, 30" }));
        host.Do(() => host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero));
        hamlet.WaitFor(players: 2);
        game.Run(1);
        Assert.That(Pets(), Is.EqualTo(new[] { "Ann's, 2, 30" }));

        IEnumerable<string> Pets() => game.Clients[0].World.FindAll<MonsterCharacterEntity>()
            .Select(static pet => $"{pet.TitleB}'s, {pet.Level}, {pet.Exp}");
    }

    [Test]
    public void AWarpWithinTheMapTurnsTheCharacter([Values("Ann", "Bob")] string name)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (host, character) = (hamlet.Host, hamlet.Find(name));
        host.Do(() => host.Manager.WarpCharacter(character, "", new Vector3(20, 0, 0), true, new Vector3(0, 90, 0)));
        hamlet.Game.Run(1);
        Assert.That(character.Transform.EulerAngles.Y, Is.EqualTo(90).Within(1));
        Assert.That(hamlet.Game.Clients[0].CopyOf(character).Transform.EulerAngles.Y, Is.EqualTo(90).Within(1));
    }

    [TestCase(EnableGmCommandType.HostOnly, ExpectedResult = "1 0")]
    [TestCase(EnableGmCommandType.Everyone, ExpectedResult = "1 1")]
    public string GmRightsAndTheMountAreRestoredAfterAMapChange(EnableGmCommandType rights)
    {
        const string RAM = """
            <template name="Ram"><MountEntity><seats><item passengingTransform="#"/></seats></MountEntity></template>
            """;
        using var hamlet = new Hamlet(guests: 1, RAM, prepare: peer =>
        {
            peer.Manager.enableGmCommands = rights;
            GameInstance.AddVehicleEntities([peer.World.Asset<VehicleEntity>("Ram")]);
        });
        var host = hamlet.Host;
        host.Do(() => hamlet.Find("Bob").Mount(host.World.Asset<VehicleEntity>("Ram")));
        hamlet.Game.Run(0.5);
        host.Do(() => host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero));
        hamlet.WaitFor(players: 2);
        var guest = hamlet.Game.Clients[0];
        Assert.That(guest.Do(() => Hamlet.OwnOf(guest)!.PassengingVehicleEntity), Is.InstanceOf<MountEntity>());
        return $"{hamlet.Find("Ann").UserLevel} {hamlet.Find("Bob").UserLevel}";
    }

    [Test]
    public void AHostWithoutAPlayerOfItsOwnEndsTheGame()
    {
        using var hamlet = new Hamlet(guests: 1);
        hamlet.Host.Do(() => hamlet.Host.Manager.Server.Drop(hamlet.Find("Ann").ConnectionId));
        hamlet.Game.Until(
            () => !hamlet.Host.Manager.IsNetworkActive && hamlet.Game.Clients[0].Manager.End != null, "it is over");
        Assert.That(hamlet.Game.Clients[0].Manager.End, Is.EqualTo(DisconnectReason.RemoteClosed));
    }

    /// <summary>The guest's respawn point is on another map, where it can't go without the host.</summary>
    [Test]
    public void AGuestRespawnsOnTheHostsMap()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (game, guest) = (hamlet.Game, hamlet.Game.Clients[0]);
        var bob = hamlet.Find("Bob");
        hamlet.Host.Do(() =>
        {
            (bob.RespawnMapName, bob.RespawnPosition) = ("Fen", new Vector3(50, 0, 50));
            bob.Teleport(new Vector3(30, 0, 30));
            bob.CurrentHp = 0;
            bob.ValidateRecovery();
        });
        game.Run(1);
        Assert.That(guest.Do(() => Hamlet.OwnOf(guest)!.CallServerRespawn()), Is.True);
        game.Run(1);
        Assert.That(bob.CurrentHp, Is.EqualTo(100));
        Assert.That(Vector3.Distance(bob.Transform.Position, new Vector3(5, 0, 0)),
            Is.LessThan(2), "beside Ann, where the map begins");
        Assert.That(guest.Do(() => Hamlet.OwnOf(guest)!.CallServerRespawn()), Is.False, "it lives");
    }

    /// <summary>The game may end between two autosaves.</summary>
    [Test]
    public void HostAndGuestSaveWhenTheGameEnds([Values] bool isWindowClosed)
    {
        using var hamlet = new Hamlet(guests: 1);
        var (host, guest) = (hamlet.Host, hamlet.Game.Clients[0]);
        host.Manager.autoSaveDuration = guest.Manager.autoSaveDuration = 1000;
        host.Do(() => hamlet.Find("Ann").Gold = hamlet.Find("Bob").Gold = 77);
        hamlet.Game.Run(0.5);
        if (isWindowClosed)
        {
            guest.World.Dispose();
            host.World.Dispose();
        }
        else
        {
            host.Do(host.Manager.StopHost);
            hamlet.Game.Until(() => guest.Manager.End != null, "the guest notices");
        }
        Assert.That(host.Do(() => new PlayerCharacterData().LoadPersistentCharacterDataById("id-Ann").Gold), Is.EqualTo(77));
        Assert.That(guest.Do(() => new PlayerCharacterData().LoadPersistentCharacterDataById("id-Bob").Gold),
            Is.EqualTo(77));
    }

    /// <summary>
    /// One error is logged and play goes on. A map change would lose buildings: the host is told each time that it's
    /// refused, and wakes where it can stand.
    /// </summary>
    [Test]
    public void FailingSavesBlockNeitherPlayingNorQuitting()
    {
        using var hamlet = new Hamlet();
        var (game, host, ann) = (hamlet.Game, hamlet.Host, hamlet.Find("Ann"));
        game.ExpectsErrors = true;
        // Folders in place of the temporary files make every write fail.
        Directory.CreateDirectory(Path.Combine(host.World.Folder!, "id-Ann.sav.unfinished"));
        Directory.CreateDirectory(Path.Combine(host.World.Folder!, "id-Ann_storage.sav.unfinished"));
        game.Run(6);
        host.Do(() =>
        {
            ann.Teleport(new Vector3(0, -50, 0));
            (ann.RespawnMapName, ann.CurrentHp) = ("Fen", 0);
            ann.Respawn();
        });
        game.Run(0.5);
        Assert.That(host.Manager.CurrentMapInfo!.Id, Is.EqualTo("Moor"));
        Assert.That(ann.Transform.Position.Y, Is.EqualTo(0).Within(0.1f));
        host.Do(host.Manager.StopHost);
        Assert.That(host.Manager.IsNetworkActive, Is.False);
        Assert.That(game.TakeErrors(), Has.Count.EqualTo(2).And.All.Contains("Nothing is saved"));
    }

    /// <summary>What the host can't read it must not overwrite.</summary>
    [Test]
    public void AWorldThatCantBeReadEndsTheGame()
    {
        byte[] damaged = [1, 2, 3];
        using var hamlet = new Hamlet();
        hamlet.Game.ExpectsErrors = true;
        hamlet.Host.Do(() =>
        {
            hamlet.Host.World.Files.ReplaceFile("id-Ann_world_Fen.sav", damaged);
            hamlet.Host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero);
        });
        hamlet.Game.Until(() => !hamlet.Host.Manager.IsNetworkActive, "the game ends");
        hamlet.Game.Run(3);
        Assert.That(hamlet.Host.World.Files.Read("id-Ann_world_Fen.sav"), Is.EqualTo(damaged));
        Assert.That(hamlet.Game.TakeErrors().Single(), Does.Contain("id-Ann_world_Fen.sav"));
    }

    [Test]
    public void TheExampleHooksRunForADerivedManager()
    {
        var lines = new List<LogLine>();
        Log.Written += lines.Add;
        new Hamlet(prepare: static peer => peer.Manager.writeAddonLog = true).Dispose();
        Log.Written -= lines.Add;
        Assert.That(lines.Select(line => line.Text), Has.One.EndsWith("LanRpgNetworkManager.OnServerOnlineSceneLoaded()"));
    }
}
