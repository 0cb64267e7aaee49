namespace Vantrel.Game.Tests;

public class BalanceTests : GameTest
{
    private readonly Dictionary<string, (string Attribute, float SecondsPerHit)> classes = new()
    {
        ["Warden"] = ("Brawn", 0.8f),
        ["Lampwright"] = ("Wits", 1),
        ["Fowler"] = ("Deftness", 1.1f),
    };

    /// <summary>Plain attacks only, no dodging. Half of the stat points are in the class's main attribute.</summary>
    [TestCase("SootHare", 1, 2.4f, 4)]
    [TestCase("AshMoth", 3, 3, 5)]
    [TestCase("GutterlingBrawler", 7, 5, 9)]
    [TestCase("TallowBrute", 10, 9, 18)]
    [TestCase("Snuffer", 15, 7, 13)]
    [TestCase("Snuffer", 20, 7, 13)]
    public void AFightWithAnEqualIsShort(string monsterName, short level, float leastSeconds, float mostSeconds)
    {
        LoadCharacters();
        var monster = new SceneObject("Monster").Add<BarePlayer>();
        monster.DataId = World.Asset<MonsterCharacter>(monsterName).DataId;
        monster.Level = level;
        foreach (var (name, (_, secondsPerHit)) in classes)
        {
            var player = MakePlayer(name, level);
            float seconds = monster.GetCaches().MaxHp / GetDamage(player, monster) * secondsPerHit;
            Assert.That(seconds, Is.InRange(leastSeconds, mostSeconds), name);
            float chance = Game.GameplayRule.GetHitChance(monster, player);
            player.Level *= 2;
            Assert.That(
                Game.GameplayRule.GetHitChance(monster, player), Is.LessThan(chance), "the stronger is hit less often");
        }
    }

    /// <summary>Beside a plain shot that hits with all it has, as soon as the skill can be had at that level.</summary>
    [TestCase(1, 1)]
    [TestCase(5, 13)]
    public void AScatterShotIsWorthItsCostWithEveryFlashlock(short skillLevel, short level)
    {
        LoadCharacters();
        GameInstance.AddItems(World.Assets<BaseItem>());
        var fowler = MakePlayer("Fowler", level);
        var skill = World.Asset<Skill>("ScatterShot");
        foreach (var weapon in World.Assets<WeaponItem>().Where(weapon => weapon.WeaponType == skill.availableWeapons[0]))
        {
            var held = CharacterItem.Create(weapon, fowler.EquipWeapons.rightHand!.level);
            fowler.EquipWeapons = new EquipWeapons { rightHand = held };
            fowler.MarkToMakeCaches();
            float plain = Average(held.GetDamageAmount(fowler).Amount) * (weapon.FireSpread + 1);
            float special = skill.GetAttackDamages(fowler, skillLevel, false).Values.Sum(Average);
            Assert.That(special / plain, Is.GreaterThan(1.25f), weapon.Name);
            Assert.That(skill.GetUseAmmoAmount(), Is.InRange(1, weapon.AmmoCapacity), weapon.Name);
        }
    }

    /// <summary>The cast comes on top of the time that a plain hit takes.</summary>
    [Test]
    public void AWaxBoltIsWorthItsCastBesideAFoe([Values(1, 4, 8, 12, 16, 20)] short level)
    {
        LoadCharacters();
        var skill = World.Asset<Skill>("WaxBolt");
        short skillLevel = 1;
        while (skillLevel < skill.maxLevel && skill.GetRequireCharacterLevel(skillLevel) <= level)
            skillLevel++;
        foreach (var (name, (_, secondsPerHit)) in classes)
        {
            var player = MakePlayer(name, level);
            float plain = Average(player.EquipWeapons.rightHand!.GetDamageAmount(player).Amount) / secondsPerHit;
            float bolt = skill.GetAttackDamages(player, skillLevel, false).Values.Sum(Average)
                / (skill.GetCastDuration(skillLevel) + secondsPerHit);
            Assert.That(bolt / plain, Is.InRange(1.1f, 2.2f), name);
        }
    }

    /// <summary>Otherwise a marksman couldn't tell a miss from a hit.</summary>
    [Test]
    public void DamageIsShownAsFarAsWeaponsReach()
    {
        World.LoadContent(World.FindContentFolder());
        float reach = World.Assets<WeaponType>().Max(static type => type.damageInfo.GetDistance());
        Assert.That(World.Asset<GameInstance>("Game").combatTextDistance, Is.GreaterThan(reach));
    }

    /// <summary>Yields are truncated to integers, so an amount below 1 gives nothing.</summary>
    [Test]
    public void EveryToolGathersWhatItIsFor()
    {
        World.LoadContent(World.FindContentFolder());
        foreach (var tool in World.Assets<Harvestable>().SelectMany(harvestable => harvestable.harvestEffectivenesses))
        {
            float bestHit = tool.damageEffectiveness * World.Assets<WeaponItem>()
                .Where(weapon => weapon.weaponType == tool.weaponType)
                .Max(weapon => weapon.harvestDamageAmount.GetAmount(1).max);
            Assert.That(
                tool.items.ConvertAll(entry => entry.amountPerDamage * bestHit),
                Is.All.GreaterThanOrEqualTo(1),
                tool.weaponType!.Name);
        }
    }

    /// <summary>Each world by itself, since nobody carries things from one to the other.</summary>
    /// <param name="exceptions">Given only by command.</param>
    [TestCase("Wickland", "Newcomer", "People", "")]
    [TestCase("PaintedWickland", "PaintedNewcomer", "PaintedPeople",
        "AmberRing SpoiledEel OxheartSeed CleanLedger BookOfForgetting MothDust")]
    public void EverythingIsObtainable(string databaseName, string newcomers, string people, string exceptions)
    {
        World.LoadContent(World.FindContentFolder());
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        var database = World.Asset<GameDatabase>(databaseName);
        var items = database.items.ToList();

        // What is only listed or needed doesn't count: the rest registers what it gives.
        database.items.Clear();
        foreach (var refine in World.Assets<ItemRefine>())
            refine.levels.Clear();
        Game.gameDatabase = database;
        Game.newCharacterSetting = World.Asset<NewCharacterSetting>(newcomers);
        Game.npcDatabase = World.Asset<NpcDatabase>(people);
        Game.defaultWeaponItem = World.Asset<WeaponItem>("BareFists");
        foreach (string scene in database.mapInfos.Select(map => map.GetSceneName()).Distinct())
        {
            var loading = World.LoadScene(scene);
            while (!loading.IsDone)
                World.Frame(0.02);
            World.FindAll<GameSpawnArea<HarvestableEntity>>().ForEach(area => area.RegisterTemplates());
            World.FindAll<GameSpawnArea<ItemDropEntity>>().ForEach(area => area.RegisterTemplates());
            World.FindAll<BaseGameEntity>().ForEach(entity => entity.PrepareRelatesData());
        }
        Assert.Multiple(() =>
        {
            Assert.That(
                string.Join(' ', items.Except(GameInstance.Items.Values).Select(item => item.Name)), Is.EqualTo(exceptions));
            Assert.That(
                from harvestable in GameInstance.Harvestables.Values
                from tool in harvestable.harvestEffectivenesses
                where !GameInstance.Items.Values.OfType<WeaponItem>().Any(item => item.weaponType == tool.weaponType)
                select $"{tool.weaponType!.Name} for {harvestable.Name}",
                Is.Empty);
            Assert.That(
                database.currencies.Except(GameInstance.Quests.Values.SelectMany(quest => quest.rewardCurrencies)
                    .Select(reward => reward.currency!)).Select(currency => currency.Name),
                Is.Empty);
        });
    }

    [Test]
    public void WhateverTheSmithTakesApartGivesSomething()
    {
        World.LoadContent(World.FindContentFolder());
        GameInstance.AddItems(World.Assets<BaseItem>());
        Assert.That(
            from item in World.Assets<BaseItem>()
            where Game.dismantleFilter.Filter(CharacterItem.Create(item)) && item.Name != "BareFists"
            where item.dismantleReturnGold == 0 && item.dismantleReturnItems.Count == 0
            select item.Name,
            Is.Empty);
    }

    /// <summary>Sets are added after the passive skills, so such a bonus would do nothing.</summary>
    [Test]
    public void NoSetRaisesAPassiveSkill()
    {
        World.LoadContent(World.FindContentFolder());
        Assert.That(
            from set in World.Assets<EquipmentSet>()
            from bonus in set.effects.SelectMany(effect => effect.skills)
            where bonus.skill!.IsPassive
            select $"{set.Name}: {bonus.skill!.Name}",
            Is.Empty);
    }

    /// <summary>
    /// Compares each item's lowest cost (by buying, crafting or dismantling) with the most gold that it can be sold for.
    /// Refining changes neither. Parts that no shop sells are hunted or gathered, and could be sold as they are.
    /// </summary>
    [Test]
    public void NothingEarnsMoreThanHunting()
    {
        // Who gathers finds some 13 parts a minute, and a hunter of hares makes 49 gold in it.
        const double MOST_GAIN_PER_PART = 2;
        World.LoadContent(World.FindContentFolder());
        var items = World.Assets<BaseItem>().ToList();
        var pages = World.Assets<NpcDialogGraph>().SelectMany(graph => graph.nodes).OfType<NpcDialog>().ToList();
        var crafts = pages.Select(page => page.itemCraft)
            .Concat(World.Assets<BaseSkill>().Select(skill => skill.GetItemCraft()))
            .Concat(World.Assets<WorkbenchEntity>().SelectMany(bench => bench.CacheItemCrafts.Values))
            .Where(craft => craft.craftingItem != null).ToList();
        // Items that no shop sells get a cost too, so that a loop which multiplies them is detected.
        var cost = items.ToDictionary(item => item, _ => 1e6);
        var worth = items.ToDictionary(item => item, item => (double)item.SellPrice);
        foreach (var offer in pages.SelectMany(page => page.sellItems).Where(offer => offer.sellPrices.Count == 0))
            cost[offer.item!] = Math.Min(cost[offer.item!], offer.sellPrice);
        for (int round = 0; round < 100; round++)
        {
            foreach (var craft in crafts)
            {
                double price = craft.requireGold + craft.craftRequirements.Sum(part => cost[part.item!] * part.amount);
                cost[craft.craftingItem!] = Math.Min(cost[craft.craftingItem!], price / craft.Amount);
            }
            foreach (var item in items)
            {
                double parts =
                    item.dismantleReturnGold + item.dismantleReturnItems.Sum(part => worth[part.item!] * part.amount);
                worth[item] = Math.Max(worth[item], parts);
                foreach (var part in item.dismantleReturnItems)
                    cost[part.item!] = Math.Min(cost[part.item!], (cost[item] - item.dismantleReturnGold) / part.amount);
            }
        }
        Assert.That(crafts, Is.Not.Empty);
        Assert.That(
            items.Where(item => worth[item] > cost[item])
                .Select(item => $"{item.Name} costs {cost[item]}, fetches {worth[item]}"),
            Is.Empty);
        Assert.That(
            from craft in crafts
            let gain = worth[craft.craftingItem!] * craft.Amount - craft.requireGold
                - craft.craftRequirements.Sum(part => worth[part.item!] * part.amount)
            where gain > MOST_GAIN_PER_PART * craft.craftRequirements.Sum(part => part.amount)
            select $"{craft.craftingItem!.Name} brings {gain} more than its parts",
            Is.Empty);
    }

    private void LoadCharacters()
    {
        World.LoadContent(World.FindContentFolder());
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        Game.inventorySystem = InventorySystem.LimitSlots;
        Game.baseSlotLimit = 40;
        GameInstance.AddAttributes(World.Assets<Attribute>());
        GameInstance.AddCharacters(World.Assets<BaseCharacter>());
    }

    private BarePlayer MakePlayer(string className, short level)
    {
        var player = new SceneObject(className).Add<BarePlayer>();
        player.SetNewPlayerCharacterData(className, BaseGameData.MakeDataId(className), 0);
        player.Level = level;
        int own = player.IndexOfAttribute(BaseGameData.MakeDataId(classes[className].Attribute));
        player.Attributes[own] = CharacterAttribute.Create(player.Attributes[own].dataId, (short)(level * 5 / 2));
        player.EquipWeapons.rightHand!.level = (short)Math.Min(5, 1 + level / 4);
        player.MarkToMakeCaches();
        return player;
    }

    private static float Average(MinMaxFloat amount) => (amount.min + amount.max) / 2;

    /// <summary>The average damage of one attack, misses included.</summary>
    private float GetDamage(BarePlayer attacker, BarePlayer victim)
    {
        var (element, range) = attacker.EquipWeapons.rightHand!.GetDamageAmount(attacker);
        float damage = Game.GameplayRule.GetDamageReducedByResistance(
            victim.GetCaches().Resistances, victim.GetCaches().Armors, (range.min + range.max) / 2, element);
        float critical = Game.GameplayRule.GetCriticalChance(attacker, victim);
        damage += critical * (Game.GameplayRule.GetCriticalDamage(attacker, victim, damage) - damage);
        return damage * Game.GameplayRule.GetHitChance(attacker, victim);
    }
}
