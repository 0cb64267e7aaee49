namespace Vantrel.Game.Tests.Entities;

public class SummonTests
{
    private const string CONTENT = """
        <MonsterCharacter name="Wolf" defaultLevel="4"><stats><baseStats hp="80" mp="7"/></stats></MonsterCharacter>
        <template name="Wolf" layer="Character">
          <MonsterCharacterEntity characterDatabase="Wolf"/><InstantModel/><NavMeshEntityMovement/>
        </template>
        <PetItem name="Whistle" petEntity="Wolf"/>
        """;

    [TestCase(30, 10)]
    [TestCase(0, 60)]
    public void APetGoesBackIntoItsItem(int hp, float lockDuration)
    {
        using var game = Moor.Start(CONTENT, clients: 1);
        var owner = game.Server.Spawn<MonsterCharacterEntity>("Wolf");
        var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("Whistle"));
        game.Server.Do(() =>
        {
            (GameInstance.Singleton.petUnSummonLockDuration, GameInstance.Singleton.petDeadLockDuration) = (10, 60);
            summon.Summon(owner, summonLevel: 3, duration: 0, summonExp: 12);
        });
        var pet = summon.CacheEntity!;
        Assert.That((pet.Level, pet.Exp, pet.CurrentHp, pet.CurrentMp, pet.Summoner), Is.EqualTo((3, 12, 80, 7, owner)));
        Assert.That((summon.level, summon.exp, summon.currentHp, summon.currentMp),
            Is.EqualTo((3, 12, 80, 7)), "it may be saved at once");
        game.Run(0.3);
        Assert.That(game.Clients[0].Sees(pet), Is.True);
        game.Server.Do(() =>
        {
            (pet.Exp, pet.CurrentHp) = (15, hp);
            var saved = SaveReader.Read<CharacterSummon>(new SaveWriter().Write(summon).ToArray());
            Assert.That((saved.exp, summon.exp), Is.EqualTo((15, 12)), "saving changes no live record");
            summon.UnSummon(owner);
        });
        var item = owner.NonEquipItems.Single();
        Assert.That((item.dataId, item.level, item.exp, item.lockRemainsDuration),
            Is.EqualTo((summon.dataId, 3, 15, lockDuration)));
        game.Run(0.3);
        Assert.That(game.Clients[0].Sees(pet), Is.False);
    }

    [TestCase(20, 1.1f, ExpectedResult = 0, Description = "in the saddle")]
    [TestCase(0, 3, ExpectedResult = 3, Description = "on a bridge that is narrower than the distance to a pet")]
    public double APetAppearsOnItsMastersFloor(float x, float y)
    {
        using var arena = new Arena(clients: 1, CONTENT, """
            <object name="Ground" position="0 -1 0"><BoxCollider size="60 2 60"/></object>
            <object name="Bridge" position="0 2.5 0"><BoxCollider size="3 1 40"/></object>
            <object name="Ways"><NavigationMesh size="60 10 60"/></object>
            """);
        var master = arena.Spawn(0, new Vector3(x, y, 0));
        return arena.Game.Server.Do(() =>
        {
            var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("Whistle"));
            summon.Summon(master, summonLevel: 1, duration: 0);
            var place = summon.CacheEntity!.Transform.Position;
            Assert.That(World.Current.Navigation.Nearest(place, 0.3f, out _), $"it stands at {place}");
            return Math.Round(place.Y, 1);
        });
    }

    [Test]
    public void APetComesBackWithItsMaster([Values] bool isResurrected)
    {
        using var arena = new Arena(clients: 1, CONTENT + """<SimpleResurrectionSkill name="Relight"/>""");
        var (server, master, healer) = (arena.Game.Server, arena.Spawn(0, Vector3.Zero), arena.Spawn(-1, Vector3.UnitX));
        server.Do(() =>
        {
            var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("Whistle"));
            summon.Summon(master, summonLevel: 2, duration: 0);
            master.Summons.Add(summon);
        });
        arena.Game.Run(0.3);
        server.Do(() => master.Summons[0].CacheEntity!.Level = 3);
        arena.Game.Run(1);
        server.Do(() =>
        {
            master.CurrentHp = 0;
            master.ValidateRecovery();
        });
        arena.Game.Until(() => server.Do(() => master.Summons[0].CacheEntity == null), "the pet is despawned");
        arena.Game.Run(0.3);
        var guest = arena.Game.Clients[0];
        Assert.That(guest.Do(() => guest.CopyOf(master).Summons[0].Level), Is.EqualTo(3), "a guest who leaves now saves it");
        server.Do(() =>
        {
            healer.SetTargetEntity(master);
            if (isResurrected)
                server.World.Asset<BaseSkill>("Relight").ApplySkill(healer, 1, false, null, 0, [], Vector3.Zero);
            else
                master.Respawn();
            Assert.That(master.Summons[0].CacheEntity?.Level, Is.EqualTo(3));
        });
    }

    [Test]
    public void ASummonWearsAMonstersPlateAndTheMarkOfAnAlly()
    {
        using var session = new UI.Session();
        var host = session.Host;
        var summon = CharacterSummon.Create(SummonType.Pet, BaseGameData.MakeDataId("BeetleEgg"));
        host.OnServer(player =>
        {
            summon.Summon(player, summonLevel: 1, duration: 0);
            player.Summons.Add(summon);
        });
        session.Run(1);
        var pet = host.Do(() => summon.CacheEntity!.SceneObject);
        Assert.That(pet.GetInChildren<Zerv_MonsterUI_Toggle>(), Is.Not.Null);
        Assert.That(pet.Find("Head/Side/Ally")!.ActiveInHierarchy, Is.True);
    }

    [Test]
    public void APetDoesNotPushItsMasterAbout()
    {
        using var session = new UI.Session();
        var host = session.Host;
        host.Give("BeetleEgg");
        host.Do(() => host.Player.CallServerUseItem((short)host.IndexInBag("BeetleEgg")));
        session.Run(1);
        var place = host.Player.Transform.Position;
        session.Run(60);
        Assert.That(Vector3.Distance(host.Player.Transform.Position, place), Is.LessThan(0.1f));
    }
}
