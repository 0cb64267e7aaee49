namespace Vantrel.Game.Tests.Core;

public class RegistrationTests : GameTest
{
    [TestCase("abc", ExpectedResult = 1099313834)]
    [TestCase("a", ExpectedResult = 372029373)]
    [TestCase("a\0bc", ExpectedResult = 372029373, Description = "it ends at the first zero letter")]
    [TestCase("", ExpectedResult = 0)]
    public int DataIdsAreStable(string name) => new JunkItem { Name = name }.DataId;

    [Test]
    public void ReferencedDataIsRegisteredDespiteCycles()
    {
        World.ReadContent("""
            <content>
              <SkillItem name="Flare" usingSkill="Fletching"/>
              <Skill name="Fletching" skillType="CraftItem" availableWeapons="Bow">
                <itemCraft craftingItem="Flare">
                  <craftRequirements><item item="Reed" amount="2"/></craftRequirements>
                </itemCraft>
              </Skill>
              <WeaponType name="Bow"/>
              <JunkItem name="Reed"/>
              <JunkItem name="Moss"/>
            </content>
            """);
        GameInstance.AddItems([World.Asset<BaseItem>("Flare")]);
        Assert.That(GameInstance.Items.Values.Select(item => item.Name), Is.EqualTo(new[] { "Flare", "Reed" }));
        Assert.That(GameInstance.Skills.Keys, Is.EqualTo(new[] { BaseGameData.MakeDataId("Fletching") }));
        Assert.That(GameInstance.WeaponTypes.Values.Single().Name, Is.EqualTo("Bow"));
    }

    /// <summary>An item that isn't registered counts as an empty slot: whoever pays for one gets nothing.</summary>
    [TestCase("""<NpcDialog name="It"><sellItems><item item="Reed"/></sellItems></NpcDialog>""")]
    [TestCase("""<NpcDialog name="It"><itemCraft craftingItem="Reed"/></NpcDialog>""")]
    [TestCase("""<Skill name="It" skillType="CraftItem"><itemCraft craftingItem="Reed"/></Skill>""")]
    [TestCase("""<Quest name="It"><rewardItems><item item="Reed" amount="1"/></rewardItems></Quest>""")]
    [TestCase("""<Quest name="It"><tasks><item taskType="CollectItem"><itemAmount item="Reed"/></item></tasks></Quest>""")]
    [TestCase("""<JunkItem name="It"><dismantleReturnItems><item item="Reed"/></dismantleReturnItems></JunkItem>""")]
    [TestCase("""<MonsterCharacter name="It"><randomItems><item item="Reed"/></randomItems></MonsterCharacter>""")]
    [TestCase("""<PlayerCharacter name="It"><startItems><item item="Reed" amount="1"/></startItems></PlayerCharacter>""")]
    [TestCase("""<PlayerCharacter name="It" rightHandEquipItem="Reed"/>""")]
    [TestCase("""
        <SocketEnhancerItem name="It">
          <socketEnhanceEffect><skills><item skill="Mow"/></skills></socketEnhanceEffect>
        </SocketEnhancerItem>
        <Skill name="Mow"><itemCraft craftingItem="Reed"/></Skill>
        """)]
    public void TheItemsThatDataNamesAreRegisteredWithIt(string data)
    {
        World.ReadContent($"""<content><JunkItem name="Reed"/>{data}</content>""");
        World.Assets<BaseGameData>().Single(static asset => asset.Name == "It").PrepareRelatesData();
        Assert.That(GameInstance.Items.Values.Select(static item => item.Name), Has.Member("Reed"));
    }

    [Test]
    public void ADuplicateNameIsIgnoredWithItsReferences()
    {
        var first = new JunkItem { Name = "Reed" };
        var moss = new JunkItem { Name = "Moss" };
        var second = new JunkItem { Name = "Reed", maxStack = 0, dismantleReturnItems = [new ItemAmount { item = moss }] };
        GameInstance.AddItems([first, null, second]);
        Assert.That(GameInstance.Items.Values, Is.EqualTo(new[] { first }));
        Assert.That(second.maxStack, Is.Zero);
    }

    [Test]
    public void AClassReachesTheSecondTableAlthoughItsNameIsTakenInTheFirst()
    {
        GameInstance.AddCharacters([new MonsterCharacter { Name = "Warden" }, new PlayerCharacter { Name = "Warden" }]);
        Assert.That(GameInstance.Characters.Values.Single(), Is.InstanceOf<MonsterCharacter>());
        Assert.That(GameInstance.PlayerCharacters, Has.Count.EqualTo(1));
        Assert.That(GameInstance.MonsterCharacters, Has.Count.EqualTo(1));
    }

    [Test]
    public void MapsNeedASceneAndKeepTheirOrder()
    {
        World.ReadContent("""
            <content>
              <scene name="Moor"/>
              <MapInfo name="Reedmoor" scene="Moor"/>
              <MapInfo name="Nowhere"/>
              <MapInfo name="Candlewharf" scene="Moor"/>
            </content>
            """);
        GameInstance.AddMapInfos(World.Assets<BaseMapInfo>());
        Assert.That(GameInstance.GetGameMapIds(), Is.EqualTo(new[] { "Reedmoor", "Candlewharf" }));
        Assert.That(new PlayerCharacter().StartMap?.Name, Is.EqualTo("Reedmoor"), "the first is where new characters start");
    }

    [Test]
    public void ListsForOneMapAddUp()
    {
        var moor = new MapInfo { Name = "Reedmoor" };
        var list = new WarpPortals { mapInfo = moor, warpPortals = [new WarpPortal(), new WarpPortal()] };
        GameInstance.AddMapWarpPortals([list, new WarpPortals { warpPortals = [new WarpPortal()] }, list]);
        Assert.That(GameInstance.MapWarpPortals.Single().Value, Has.Count.EqualTo(4));
    }

    [Test]
    public void LoadingTakesAllContentWhenNoDatabaseIsNamed()
    {
        World.ReadContent("""
            <content>
              <Currency name="WaxMark"/>
              <Currency name="MothBounty"/>
              <Quest name="MothsByDusk"><rewardCurrencies><item currency="MothBounty" amount="3"/></rewardCurrencies></Quest>
              <CashShopItem name="Bundle"><receiveItems><item item="Reed" amount="5"/></receiveItems></CashShopItem>
              <JunkItem name="Reed"/>
            </content>
            """);
        bool isLoaded = false;
        Game.onGameDataLoaded += () => isLoaded = true;
        Game.cashShopDatabase = new CashShopDatabase { cashStopItems = [.. World.Assets<CashShopItem>()] };
        World.Frame(0.1);
        Assert.That(isLoaded);
        Assert.That(GameInstance.Items.Values.Select(item => item.Name), Is.EqualTo(new[] { "Reed", "<DEFAULT_WEAPON>" }));
        Assert.That(GameInstance.Currencies.Values.Single().Name, Is.EqualTo("MothBounty"), "nothing refers to the other");
        Assert.That(GameInstance.CashShopItems, Has.Count.EqualTo(1));
    }
}
