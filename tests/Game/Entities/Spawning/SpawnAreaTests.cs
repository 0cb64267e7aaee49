namespace Vantrel.Game.Tests.Entities;

public class SpawnAreaTests
{
    private const string CONTENT = """
        <MonsterCharacter name="Hare"><stats><baseStats hp="10"/></stats></MonsterCharacter>
        <template name="Hare" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hare"/><InstantModel/><CapsuleCollider/><NavMeshEntityMovement/>
        </template>
        <template name="OldHare" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hare"/><InstantModel/><CapsuleCollider/><NavMeshEntityMovement/>
        </template>
        <template name="Alder"><HarvestableEntity/><CapsuleCollider/></template>
        """;

    private const string GROUND = """
        <object name="Ground" position="0 -1 0"><BoxCollider size="60 2 60"/></object>
        <object name="Ways"><NavigationMesh size="60 10 60"/></object>
        """;

    /// <summary>The corpse stays for 2 seconds; the respawn comes 5 seconds later.</summary>
    [TestCase("""<object name="Area" position="9 0 9"><MonsterSpawnArea template="Hare" randomRadius="3"/></object>""",
        ExpectedResult = "1, 0, 1")]
    [TestCase("""<use template="Hare" name="Hare" position="5 0 5"/>""",
        ExpectedResult = "1, 0, 1", Description = "it belongs to the scene")]
    [TestCase("", ExpectedResult = "1, 0, 0", Description = "spawned by code")]
    public string OnlyAreaAndSceneMonstersRespawn(string scene)
    {
        using var game = Moor.Start(CONTENT, clients: 1, scene: GROUND + scene);
        if (scene.Length == 0)
            game.Server.Spawn<MonsterCharacterEntity>("Hare");
        game.Until(() => FindAll<MonsterCharacterEntity>(game).Count > 0, "it is there");
        game.Run(0.5);
        var hare = FindAll<MonsterCharacterEntity>(game).Single();
        var (place, seen) = (hare.Transform.Position, new List<int>());
        Count();
        game.Server.Do(() =>
        {
            hare.CurrentHp = 0;
            hare.ValidateRecovery();
            hare.DestroyAndRespawn();
        });
        game.Run(2.5);
        Count();
        game.Run(3.5);
        Assert.That(FindAll<MonsterCharacterEntity>(game).Count(monster => !monster.IsDead()), Is.Zero);
        game.Run(2);
        Count();
        if (scene.StartsWith("<use"))
            Assert.That((hare.CurrentHp, hare.Transform.Position), Is.EqualTo((10, place)));
        return string.Join(", ", seen);

        void Count()
        {
            seen.Add(game.Clients[0].World.FindAll<MonsterCharacterEntity>().Count(monster => !monster.IsDead()));
            Assert.That(FindAll<MonsterCharacterEntity>(game), Has.Count.EqualTo(seen[^1]));
        }
    }

    /// <summary>Chances are thresholds of one roll; a tier's upper level is exclusive.</summary>
    [TestCase("Hare", ExpectedResult = "Common 70 (1-2), Uncommon 10 (3-5), Rare 10 (6-8), Epic 10 (9-11)")]
    [TestCase("", ExpectedResult = "Common 70 (1-2), Uncommon 10 (3-5), Rare 20 (6-8)",
        Description = "the next tier takes the place of an empty one")]
    public string RarityTiersSpawnByTheirChances(string epic)
    {
        using var game = Moor.Start(CONTENT, scene: GROUND + $"""
            <object name="Area">
              <MonsterSpawnArea_Ext template="Hare" amount="2000" randomRadius="20" Advanced="true"
                  CommonSpawns="Hare"
                  UncommonSpawns="Hare"
                  RareSpawns="Hare"
                  EpicSpawns="{epic}"/>
            </object>
            """);
        game.Run(2);
        var hares = FindAll<MonsterCharacterEntity>(game);
        Assert.That(hares, Has.Count.EqualTo(2000));
        return string.Join(", ", hares.GroupBy(hare => hare.Rarity).OrderBy(group => group.Key).Select(group =>
            $"{group.Key} {MathF.Round(group.Count() / 200f) * 10} "
            + $"({group.Min(hare => hare.Level)}-{group.Max(hare => hare.Level)})"));
    }

    /// <summary>The area's own template is its common one.</summary>
    [Test]
    public void ARareMonsterIsNotFollowedByItsLike()
    {
        using var game = Moor.Start(CONTENT, scene: GROUND + """
            <object name="Area">
              <MonsterSpawnArea_Ext template="Hare" level="4" Advanced="true" EpicChance="100" EpicSpawns="OldHare"/>
            </object>
            """);
        game.Run(1);
        var epic = FindAll<MonsterCharacterEntity>(game).Single();
        Assert.That((epic.SceneObject.Name, epic.Level > 4), Is.EqualTo(("OldHare(Clone)", true)));
        game.Server.World.FindAll<MonsterSpawnArea_Ext>().Single().EpicChance = 0;
        game.Server.Do(epic.DestroyAndRespawn);
        game.Run(8);
        var next = FindAll<MonsterCharacterEntity>(game).Single();
        Assert.That((next.SceneObject.Name, next.Level), Is.EqualTo(("Hare(Clone)", (short)4)));
    }

    [TestCase("<MonsterSpawnArea_Ext Advanced=\"true\" CommonSpawns=\"Hare\"/>", ExpectedResult = 1)]
    [TestCase("<HarvestableSpawnArea_Ext Advanced=\"true\" EpicResources=\"Alder\"/>", ExpectedResult = 1)]
    [TestCase("<MonsterSpawnArea_Ext CommonSpawns=\"Hare\"/>", ExpectedResult = 0, Description = "tiers switched off")]
    public int AnAreaNeedsNoTemplateBesideItsTiers(string area)
    {
        using var game = Moor.Start(CONTENT, scene: $"{GROUND}<object name=\"Area\">{area}</object>");
        game.Run(1);
        return FindAll<MonsterCharacterEntity>(game).Count + FindAll<HarvestableEntity>(game).Count;
    }

    [TestCase("Radius\" randomRadius=\"12", "Mud")]
    [TestCase("Square\" squareSizeX=\"30\" squareSizeZ=\"16", "Mud")]
    [TestCase("Radius\" randomRadius=\"12", "Grass Mud")]
    [TestCase("Radius\" randomRadius=\"12", "", Description = "any will do")]
    public void SpawnsKeepToTheAllowedHeightsAndTextures(string shape, string textures)
    {
        string items = (textures.Contains("Grass") ? "<item Index=\"0\"/>" : "")
            + (textures.Contains("Mud") ? "<item Index=\"1\"/>" : "");
        using var game = Moor.Start(CONTENT, scene: $"""
            <object name="Land" position="-40 -10 -40">
              <Terrain size="80 30 80">
                <layers><item name="Grass"/><item name="Mud"/></layers>
                <shape>
                  <TerrainPlain radius="200" height="10"/><TerrainHill at="40 40" radius="20" height="8"/>
                  <TerrainPaint layer="Mud" at="45 40" radius="6"/>
                </shape>
              </Terrain>
              <TerrainCollider/>
            </object>
            <object name="Ways"><NavigationMesh size="80 30 80"/></object>
            <object name="Area" position="3 0 0">
              <MonsterSpawnArea_Ext type="{shape}" template="Hare" amount="60" Advanced="true"
                  respawnPendingEntitiesDelay="1">
                <Rules Enabled="true" MinimumHeight="2" MaximumHeight="6"/>
                <TerrainSpawnSettings Active="true" Terrain="#Land">
                  <TerranTextures>{items}</TerranTextures>
                </TerrainSpawnSettings>
              </MonsterSpawnArea_Ext>
            </object>
            """);
        game.Run(8);
        var land = game.Server.World.FindAll<Terrain>().Single();
        var hares = FindAll<MonsterCharacterEntity>(game);
        Assert.That(hares, Has.Count.EqualTo(60), "those that found no place tried again");
        foreach (var place in hares.Select(hare => hare.SpawnPosition))
        {
            if (textures.Length > 0)
                Assert.That(textures, Does.Contain(land.layers[land.GetMainTexture(place)].name));
            Assert.That(land.GetTextureMix(place)[land.GetMainTexture(place)], Is.GreaterThanOrEqualTo(0.5f));
            Assert.That(place.Y, Is.InRange(2 - 0.5f, 6 + 0.5f));
        }
    }

    /// <summary>Most of the area lies beside the island. The map's start is on the mainland.</summary>
    [Test]
    public void MonstersOfAnIslandAppearThere()
    {
        using var game = Moor.Start(CONTENT, scene: """
            <object name="Mainland" position="0 -1 0"><BoxCollider size="20 2 20"/></object>
            <object name="Island" position="25 -1 0"><BoxCollider size="6 2 6"/></object>
            <object name="Ways"><NavigationMesh size="60 10 60"/></object>
            <object name="Area" position="25 0 0"><MonsterSpawnArea template="Hare" amount="20" randomRadius="8"/></object>
            """);
        game.Run(1);
        Assert.That(FindAll<MonsterCharacterEntity>(game).Select(static hare => hare.SpawnPosition.X),
            Has.Exactly(20).InRange(22, 28));
    }

    [Test]
    public void ATierSizesItsHarvestables()
    {
        using var game = Moor.Start(CONTENT, scene: GROUND + """
            <object name="Area">
              <HarvestableSpawnArea_Ext template="Alder" amount="60" randomRadius="30" Advanced="true"
                  CommonResources="Alder" EpicResources="Alder" EpicResourceChance="50"
                  EpicResourceRandomSize="true" EpicMinSize="2" EpicMaxSize="3"/>
            </object>
            """);
        game.Run(2);
        var sizes = FindAll<HarvestableEntity>(game).ToLookup(static tree => tree.Rarity, static tree => tree.Size);
        Assert.That(sizes[SpawnResourceRarity.Common], Is.Not.Empty.And.All.EqualTo(1));
        Assert.That(sizes[SpawnResourceRarity.Epic], Is.Not.Empty.And.All.InRange(2, 3));
    }

    [Test]
    public void TheOlderFieldsAndTheFurtherTemplatesSpawnToo()
    {
        using var game = Moor.Start(CONTENT, scene: GROUND + """
            <object name="Hares">
              <MonsterSpawnArea monsterCharacterEntity="Hare" amount="2">
                <spawningTemplates><item template="Hare" level="7" amount="1"/></spawningTemplates>
              </MonsterSpawnArea>
            </object>
            <object name="Trees" position="20 0 0"><HarvestableSpawnArea harvestableEntity="Alder"/></object>
            """);
        game.Run(2);
        Assert.That(FindAll<MonsterCharacterEntity>(game).Select(static hare => hare.Level),
            Is.EquivalentTo(new[] { 1, 1, 7 }));
        Assert.That(FindAll<HarvestableEntity>(game), Has.Count.EqualTo(1));
    }

    [Test]
    public void ATreeWaitsUntilItsPlaceIsFree()
    {
        using var game = Moor.Start(CONTENT, scene: GROUND + """
            <object name="Area">
              <HarvestableSpawnArea template="Alder" randomRadius="0" respawnPendingEntitiesDelay="2"/>
            </object>
            <use template="Hare" name="Hare"/>
            """);
        game.Run(4);
        Assert.That(FindAll<HarvestableEntity>(game), Is.Empty);
        game.Server.Do(() => FindAll<MonsterCharacterEntity>(game).Single().Teleport(new Vector3(9, 0, 9)));
        game.Run(3);
        FindAll<HarvestableEntity>(game).Single().Transform.Position = new Vector3(-20, 0, 0);
        game.Run(5);
        Assert.That(FindAll<HarvestableEntity>(game), Has.Count.EqualTo(1));
    }

    private static List<T> FindAll<T>(PeerGroup<GameManager> game) where T : class => game.Server.World.FindAll<T>();
}
