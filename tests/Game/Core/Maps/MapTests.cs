namespace Vantrel.Game.Tests.Core;

public class MapTests : GameTest
{
    private readonly MapInfo map = new() { Name = "Reedmoor" };

    [TestCase(PvpMode.None, 0, 0, ExpectedResult = "ally")]
    [TestCase(PvpMode.Pvp, 0, 0, ExpectedResult = "enemy", Description = "whoever has no party is alone")]
    [TestCase(PvpMode.Pvp, 1, 1, ExpectedResult = "ally")]
    [TestCase(PvpMode.Pvp, 1, 2, ExpectedResult = "enemy")]
    [TestCase(PvpMode.FactionPvp, 1, 1, ExpectedResult = "enemy", Description = "parties don't count there")]
    public string TwoPlayersAre(PvpMode pvpMode, int partyId, int otherPartyId)
    {
        map.pvpMode = pvpMode;
        var (player, other) = (Add<BarePlayer>(), Add<BarePlayer>());
        (player.PartyId, other.PartyId) = (partyId, otherPartyId);
        return Relation(player, other);
    }

    [Test]
    public void SummonedOnesStandWithTheirSummoner()
    {
        new SceneObject("Network").Add<Network>().SetMapInfo(map);
        var (player, friend) = (Add<BarePlayer>(), Add<BarePlayer>());
        var (beetle, wolf, hare) = (AddMonster(), AddMonster(), AddMonster());
        (beetle.SummonType, beetle.Summoner) = (SummonType.Pet, player);
        Assert.Multiple(() =>
        {
            Assert.That(Relation(beetle, player), Is.EqualTo("ally"));
            Assert.That(Relation(beetle, friend), Is.EqualTo("ally"));
            Assert.That(Relation(friend, beetle), Is.EqualTo("ally"));
            Assert.That(Relation(beetle, wolf), Is.EqualTo("enemy"));
            Assert.That(Relation(wolf, beetle), Is.EqualTo("neutral"), "wild monsters are hostile to players only");
            Assert.That(Relation(wolf, hare), Is.EqualTo("ally"));
            Assert.That(Relation(wolf, player), Is.EqualTo("enemy"));
            Assert.That(Relation(player, wolf), Is.EqualTo("enemy"));
            Assert.That(Relation(player, player), Is.EqualTo("ally"));
            Assert.That(Relation(player, null), Is.EqualTo("neutral"));
        });
    }

    /// <summary>What is built on a map is saved in a file that bears its name.</summary>
    [TestCase("Hare Field")]
    [TestCase("Hasenmühle")]
    public void ANameThatNoFileCanBearIsRefused(string name) =>
        Assert.That(
            () => World.ReadContent($"<content><MapInfo name=\"{name}\"/></content>"),
            Throws.TypeOf<ContentException>().With.Message.Contains($"(1,11): MapInfo \"{name}\": save files bear"));

    [TestCase("Lamplighters", ExpectedResult = "Keep")]
    [TestCase("Nightcarters", ExpectedResult = "Home")]
    [TestCase("Barefoot", ExpectedResult = "Home", Description = "a point without a map")]
    public string CharactersRespawnAtTheirFactionsPoint(string faction)
    {
        map.overrideRespawnPointMode = OverrideRespawnPointMode.Override;
        map.overrideRespawnPoints =
        [
            new() { forFaction = new Faction { Name = "Lamplighters" }, respawnMapInfo = new MapInfo { Name = "Keep" } },
            new() { forFaction = new Faction { Name = "Barefoot" } },
        ];
        var player = new PlayerCharacterData { RespawnMapName = "Home", FactionId = BaseGameData.MakeDataId(faction) };
        map.GetRespawnPoint(player, out string mapName, out _);
        return mapName;
    }

    [Test]
    public void OnlyUsefulToolsYieldSomething()
    {
        var (axe, pick, spoon) = (new WeaponType(), new WeaponType(), new WeaponType());
        var log = new ItemDropByWeight { item = new JunkItem(), amountPerDamage = 0.1f, randomWeight = 1 };
        var alder = new Harvestable
        {
            harvestEffectivenesses =
            [
                new() { weaponType = axe, damageEffectiveness = 1, items = [log with { randomWeight = 0 }, log] },
                new() { weaponType = pick, damageEffectiveness = 0, items = [log] },
                new() { weaponType = spoon, damageEffectiveness = 0.1f },
            ],
        };
        Assert.That(alder.CacheHarvestEffectivenesses.Keys, Is.EqualTo(new[] { axe, spoon }));
        Assert.That(alder.CacheHarvestItems[axe].TakeOne(), Is.EqualTo(log));
        Assert.That(alder.CacheHarvestItems[spoon].TakeOne().item, Is.Null);
    }

    private static MonsterCharacterEntity AddMonster()
    {
        var monster = new SceneObject("Monster");
        monster.Add<Entities.InstantModel>();
        monster.Add<NavMeshEntityMovement>();
        return monster.Add<MonsterCharacterEntity>();
    }

    private static T Add<T>() where T : Component, new() => new SceneObject(typeof(T).Name).Add<T>();

    private string Relation(BaseCharacterEntity one, BaseCharacterEntity? other) =>
        (map.IsAlly(one, other), map.IsEnemy(one, other)) switch
        {
            (true, false) => "ally",
            (false, true) => "enemy",
            (false, false) => "neutral",
            _ => "both",
        };

    private sealed class Network : BareManager;
}
