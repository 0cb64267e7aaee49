namespace Vantrel.Game.Tests.Entities;

public class MonsterTests
{
    private static readonly string Content = Kind("Hare", "Normal", 1) + Kind("Wolf", "Aggressive", 2)
        + Kind("Moth", "Assist", 3) + """
        <template name="Beast" layer="Character">
          <MonsterCharacterEntity/><MonsterActivityComponent/><Puppet/>
          <CapsuleCollider radius="0.4" height="1" center="0 0.5 0"/><NavMeshEntityMovement/>
          <NavigationAgent angularSpeed="720" acceleration="50"/>
        </template>
        <use template="Wolf" name="StuffedWolf"><MonsterActivityComponent enabled="false"/></use>
        <use template="Wolf" name="Bat"><NavMeshEntityMovement enabled="false"/><RigidBodyEntityMovement/></use>
        <JunkItem name="Tallow" maxStack="20"/>
        <template name="Heap"><ItemDropEntity/></template>
        """;

    /// <summary>Here they can't walk into their victims.</summary>
    private static readonly string Walkers = Content.Replace("<NavMeshEntityMovement/>", "<RigidBodyEntityMovement/>");

    private const string SCENE = """
        <object name="Ground" position="0 -1 0"><BoxCollider size="60 2 60"/></object>
        <object name="Ways"><NavigationMesh size="60 10 60"/></object>
        """;

    [TestCase("Hare", "", ExpectedResult = 100)]
    [TestCase("Hare", "hit", ExpectedResult = 90, Description = "it hits back")]
    [TestCase("Wolf", "", ExpectedResult = 90)]
    [TestCase("Wolf", "safe", ExpectedResult = 100)]
    [TestCase("StuffedWolf", "", ExpectedResult = 100)]
    [TestCase("Bat", "", ExpectedResult = 90, Description = "with a movement of its own")]
    [TestCase("Moth", "", ExpectedResult = 100)]
    [TestCase("Moth", "hit friend", ExpectedResult = 90)]
    [TestCase("Hare", "hit friend", ExpectedResult = 100)]
    public int AMonsterFightsByItsCharacteristic(string kind, string what)
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var player = arena.Spawn(0, Vector3.Zero);
        var monster = Spawn(arena, kind, new Vector3(0, 0, 4));
        var friend = Spawn(arena, kind, new Vector3(0, 0, 6));
        arena.Game.Server.Do(() =>
        {
            if (what == "safe")
                player.EnterSafeArea(player);
            if (what.StartsWith("hit"))
                Hit(what == "hit" ? monster : friend, player, 1);
            if (what == "hit friend")
                friend.CurrentHp = 0;
        });
        arena.Game.Until(() => player.CurrentHp < 100 || arena.Game.Network.Now > 8, "it strikes");
        return player.CurrentHp;
    }

    /// <summary>The monster has 1000 HP and gives 100 exp and 100 gold.</summary>
    [TestCase("Ann 600, Bob 500", ExpectedResult = "Ann 60 60 loots, Bob 50 50")]
    [TestCase("Ann 500, Bob 500",
        ExpectedResult = "Ann 50 50 loots, Bob 50 50", Description = "a tie goes to the first attacker")]
    [TestCase("Ann 600, Bob 400", "exp things",
        ExpectedResult = "Ann 34 34 loots, Bob 34 34 loots", Description = "the third member is offline")]
    [TestCase("Ann 600, Bob 400", "exp", ExpectedResult = "Ann 34 60 loots, Bob 34 40")]
    [TestCase("Ann 1000, Bob 1000",
        ExpectedResult = "Ann 100 100, Bob 100 100 loots", Description = "Bob alone kills it in its next life")]
    [TestCase("Ann's pet 1000", ExpectedResult = "Ann 50 100 loots, Bob 0 0", Description = "the pet gets the other half")]
    public string RewardsAndLootFollowTheDamageDealt(string damages, string? partyShares = null)
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var players = new[] { "Ann", "Bob" }.ToDictionary(name => name, _ => arena.Spawn(-1, Vector3.Zero));
        var monster = Spawn(arena, "Hare", new Vector3(0, 0, 9));
        arena.Game.Server.Do(() =>
        {
            (GameInstance.Singleton.ExpTree, GameInstance.Singleton.itemDropEntityTemplate) =
                ([1000], World.Current.Asset<ItemDropEntity>("Heap"));
            foreach (var (name, player) in players)
                player.Id = name;
            if (partyShares != null)
                arena.Game.Server.Manager.MakeParty(
                    partyShares.Contains("exp"), partyShares.Contains("things"), players.Values);
            foreach (string[] words in damages.Split(", ").Select(damage => damage.Split(' ')))
            {
                BaseCharacterEntity attacker = players[words[0][..3]];
                if (words.Contains("pet"))
                    attacker = MakePet(arena, attacker);
                if (monster.IsDead())
                    monster.CurrentHp = 1000;
                Hit(monster, attacker, int.Parse(words[^1]));
            }
        });
        arena.Game.Run(0.2);
        var drop = arena.Game.Server.World.FindAll<ItemDropEntity>().Last();
        return arena.Game.Server.Do(() => string.Join(", ", players.Select(entry =>
            $"{entry.Key} {entry.Value.Exp} {entry.Value.Gold}{(drop.IsAbleToLoot(entry.Value) ? " loots" : "")}")));
    }

    [Test]
    public void APetFollowsAndAssistsItsOwner()
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var (server, player) = (arena.Game.Server, arena.Spawn(0, Vector3.Zero));
        var hare = Spawn(arena, "Hare", new Vector3(0, 0, 4));
        var pet = server.Do(() => MakePet(arena, player));
        arena.Game.Run(1);
        player.Transform.Position = new Vector3(0, 0, -8);
        arena.Game.Run(2.5);
        Assert.That(Distance(), Is.LessThan(6), "it follows");
        player.Transform.Position = new Vector3(0, 0, 20);
        arena.Game.Run(0.2);
        Assert.That(Distance(), Is.LessThan(6), "it is teleported");

        player.Transform.Position = Vector3.Zero;
        arena.Game.Run(0.5);
        server.Do(() => Hit(hare, player, 1));
        arena.Game.Run(4);
        Assert.That(hare.CurrentHp, Is.LessThan(999 - 10));
        server.Do(() =>
        {
            player.CurrentHp = 0;
            player.ValidateRecovery();
        });
        arena.Game.Run(1);
        Assert.That(pet.IsAlive(), Is.False);

        float Distance() => Vector3.Distance(pet.Transform.Position, player.Transform.Position);
    }

    /// <summary>Runs for eight seconds; the skill's cooldown is five.</summary>
    [TestCase(1, 0, ExpectedResult = "2 spells, and blows")]
    [TestCase(1, 0.5f, ExpectedResult = "no spell, but blows", Description = "it isn't hurt enough yet")]
    [TestCase(1, 0, 10, ExpectedResult = "no spell, but blows", Description = "it has no MP")]
    public string AMonsterUsesItsSkills(float useRate, float useWhenHpRate, int cost = 0)
    {
        using var arena = new Arena(clients: 1, Content + Kind("Brute", "Aggressive", 4, $"""
            <monsterSkills>
              <item skill="Breath" level="1" useRate="{useRate}" useWhenHpRate="{useWhenHpRate}"/>
            </monsterSkills>
            """) + $"""
            <Skill name="Breath" skillAttackType="Normal" useAmmoAmount="0">
              <consumeMp baseAmount="{cost}"/><coolDownDuration baseAmount="5"/><damageInfo hitDistance="2" hitFov="90"/>
            </Skill>
            """, SCENE);
        var player = arena.Spawn(0, Vector3.Zero);
        var brute = Spawn(arena, "Brute", new Vector3(0, 0, 1));
        int blows = 0, spells = 0;
        brute.onAttackRoutine += (_, _, _, _, _, _, _) => blows++;
        brute.onUseSkillRoutine += (_, _, _, _, _, _, _) => spells++;
        for (int second = 0; second < 8; second++)
        {
            arena.Game.Run(1);
            player.CurrentHp = 100;
        }
        return $"{(spells == 0 ? "no spell, but" : $"{spells} spells, and")} {(blows > 1 ? "blows" : "no blows")}";
    }

    [Test]
    public void AMonsterGoesAsNearAsItsSkillNeeds()
    {
        using var arena = new Arena(clients: 1, Walkers + Kind("Brute", "Aggressive", 4, """
            <monsterSkills><item skill="Sweep" level="1" useRate="1"/></monsterSkills>
            """) + """
            <Skill name="Sweep" skillAttackType="Normal" useAmmoAmount="0">
              <damageInfo hitDistance="3" hitFov="90"/>
              <damageAmount damageElement="Blow"><amount><baseAmount min="20" max="20"/></amount></damageAmount>
            </Skill>
            """, SCENE);
        var player = arena.Spawn(0, Vector3.Zero);
        bool isUsed = false;
        Spawn(arena, "Brute", new Vector3(0, 0, 4)).onUseSkillRoutine += (_, _, _, _, _, _, _) => isUsed = true;
        arena.Game.Until(() => isUsed, "it strikes");
        Assert.That(player.CurrentHp, Is.EqualTo(80));
    }

    [Test]
    public void AMonsterUsesASkillThatReachesOnlyRoundItself([Values] bool isShooter)
    {
        string kind = Kind("Brute", "Aggressive", 4, """
            <monsterSkills><item skill="Stomp" level="1" useRate="1"/></monsterSkills>
            """);
        using var arena = new Arena(clients: 1, Walkers + (isShooter ? MakeShooter(kind) : kind) + """
            <SimpleAreaAttackSkill name="Stomp" areaDamageEntity="Dust" skillAttackType="BasedOnWeapon">
              <areaDuration baseAmount="1"/><applyDuration baseAmount="0.5"/>
            </SimpleAreaAttackSkill>
            <template name="Dust"><AreaDamageEntity/><SphereCollider radius="2" isTrigger="true"/></template>
            """, SCENE);
        var player = arena.Spawn(0, Vector3.Zero);
        var monster = Spawn(arena, "Brute", new Vector3(0, 0, 9));
        arena.Game.Server.Do(() => monster.SetAttackTarget(player));
        arena.Game.Until(() => player.CurrentHp < 100, "it stomps on him");
    }

    /// <summary>It stops as soon as its victim's nearest side is in range, but aims at the middle.</summary>
    [TestCase(0, 6.38f)]
    [TestCase(4, 4.64f, Description = "he stands on a wall")]
    public void AMonsterHitsWithItsRayFromWhereItStops(float height, float distance)
    {
        using var arena = new Arena(clients: 1, Content + MakeShooter(Kind("Spark", "Aggressive", 4)) + """
            <use template="Duellist" name="Mark"><Duellist opponentAimTransform="#Chest"/></use>
            """, SCENE);
        var mark = arena.Game.Server.Spawn<Duellist>("Mark", set: mark =>
        {
            mark.Begin("Warden", "Blade");
            mark.Transform.Position = new Vector3(0, height, 0);
        });
        var spark = Spawn(arena, "Spark", new Vector3(0, 0, distance));
        arena.Game.Server.Do(() => spark.SetAttackTarget(mark));
        arena.Game.Run(1);
        Assert.That((spark.Transform.Position.Z, mark.CurrentHp), Is.EqualTo((distance, 90)));
    }

    /// <summary>The record of a cool-down stays for a moment after its end.</summary>
    [Test]
    public void AMonsterDoesNotStrikeWithItsFistsFromWhereItsSkillReaches()
    {
        using var arena = new Arena(clients: 1, Content + Kind("Brute", "Aggressive", 4, """
            <monsterSkills><item skill="Spit" level="1" useRate="1"/></monsterSkills>
            """) + """
            <Skill name="Spit" skillAttackType="Normal" useAmmoAmount="0"><damageInfo hitDistance="6" hitFov="90"/></Skill>
            """, SCENE);
        var player = arena.Spawn(0, Vector3.Zero);
        var brute = Spawn(arena, "Brute", new Vector3(0, 0, 4));
        arena.Game.Server.Do(() =>
        {
            brute.SkillUsages.Add(CharacterSkillUsage.Create(SkillUsageType.Skill, BaseGameData.MakeDataId("Spit")));
            brute.SetAttackTarget(player);
        });
        arena.Game.Until(brute.IsPlayingActionAnimation, "it attacks");
        Assert.That(brute.UsingSkill?.Id, Is.EqualTo("Spit"));
    }

    /// <summary>The player stands where no path leads.</summary>
    [TestCase(false, false, ExpectedResult = "chases, gave up")]
    [TestCase(false, true, ExpectedResult = "chases, chases", Description = "it has bitten the player meanwhile")]
    [TestCase(true, false, ExpectedResult = "chases, chases")]
    public string OnlyASummonChasesWithoutEnd(bool isSummoned, bool isReached)
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var (server, player) = (arena.Game.Server, arena.Spawn(0, new Vector3(0, 20, 0)));
        var wolf = isSummoned
            ? server.Do(() => MakePet(arena, arena.Spawn(-1, Vector3.Zero)))
            : Spawn(arena, "Wolf", Vector3.Zero);
        arena.Game.Run(0.2);
        server.Do(() => wolf.SetAttackTarget(player));
        string first = After(4.5);
        if (isReached)
        {
            player.Transform.Position = wolf.Transform.Position;
            arena.Game.Until(() => player.CurrentHp < 100, "it bites");
            player.Transform.Position = new Vector3(0, 20, 0);
        }
        return $"{first}, {After(1)}";

        string After(double seconds)
        {
            arena.Game.Run(seconds);
            return server.Do(() => wolf.TryGetTargetEntity<Duellist>(out _)) ? "chases" : "gave up";
        }
    }

    [Test]
    public void WhatNeverTurnsUsesItsSkillsToo()
    {
        using var arena = new Arena(clients: 1, Content + Kind("Nettle", "Aggressive", 4, """
            <monsterSkills><item skill="Sting" level="1" useRate="1"/></monsterSkills>
            """) + """
            <Skill name="Sting" skillAttackType="Normal" useAmmoAmount="0"><damageInfo hitDistance="2" hitFov="360"/></Skill>
            """, SCENE);
        arena.Spawn(0, Vector3.UnitX);
        var nettle = Spawn(arena, "Nettle", Vector3.Zero);
        var mind = nettle.SceneObject.Get<MonsterActivityComponent>()!;
        (mind.turnToEnemySpeed, mind.randomWanderDistance) = (0, 0);
        bool isUsed = false;
        nettle.onUseSkillRoutine += (_, _, _, _, _, _, _) => isUsed = true;
        arena.Game.Until(() => isUsed, "it stings");
    }

    [Test]
    public void AMonsterAttacksStructuresOnlyWhenSetTo([Values] bool isAttackBuilding)
    {
        using var arena = new Arena(clients: 1, Content + """
            <layer name="Building" index="10"/>
            <template name="Hut" layer="Building">
              <BuildingEntity/><BuildingMaterial/><BoxCollider center="0 0.5 0"/>
            </template>
            """, SCENE);
        var hut = arena.Game.Server.Spawn<BuildingEntity>("Hut", set: hut => hut.CurrentHp = 100);
        Spawn(arena, "Wolf", new Vector3(0, 0, 3)).SceneObject.Get<MonsterActivityComponent>()!.isAttackBuilding =
            isAttackBuilding;
        arena.Game.Run(4);
        Assert.That(hut.CurrentHp < 100, Is.EqualTo(isAttackBuilding));
    }

    [TestCase("owner", ExpectedResult = false)]
    [TestCase("neighbour", ExpectedResult = true)]
    public bool APetHarmsOnlyWhatOthersHaveBuilt(string builder)
    {
        using var arena = new Arena(clients: 1, Content + "<template name=\"Hut\"><BuildingEntity/></template>", SCENE);
        var hut = arena.Game.Server.Spawn<BuildingEntity>("Hut", set: hut => hut.CreatorId = builder);
        var owner = arena.Spawn(0, Vector3.Zero);
        owner.Id = "owner";
        return arena.Game.Server.Do(() => hut.CanReceiveDamageFrom(MakePet(arena, owner)));
    }

    [Test]
    public void APetStartsFightsOnlyWhenSetTo([Values] bool isAggressive)
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var hare = Spawn(arena, "Hare", new Vector3(0, 0, 2));
        var pet = arena.Game.Server.Do(() => MakePet(arena, arena.Spawn(0, Vector3.Zero)));
        pet.SceneObject.Get<MonsterActivityComponent>()!.isAggressiveWhileSummonerIdle = isAggressive;
        arena.Game.Run(6);
        Assert.That(hare.CurrentHp < 1000, Is.EqualTo(isAggressive));
    }

    [TestCase(5, 2, 3)]
    [TestCase(3, 2, 3)]
    [TestCase(5, 4, 6)]
    public void ASummonNeedNotRunWhileItsSummonerStands(float followDistance, float minDistance, float maxDistance)
    {
        using var arena = new Arena(clients: 1, Content, SCENE);
        var game = arena.Game.Server.Do(static () => GameInstance.Singleton);
        (game.minFollowSummonerDistance, game.minSummonDistance, game.maxSummonDistance) =
            (followDistance, minDistance, maxDistance);
        var pet = arena.Game.Server.Do(() => MakePet(arena, arena.Spawn(0, Vector3.Zero)));
        pet.Transform.Position = new Vector3(0, 0, 8);
        arena.Game.Run(5);
        var place = pet.Transform.Position;
        for (int second = 0; second < 20; second++)
        {
            arena.Game.Run(1);
            Assert.That(Vector3.Distance(pet.Transform.Position, place), Is.LessThan(2.2f), "it only walks");
            place = pet.Transform.Position;
        }
    }

    [Test]
    public void TheClassesOfOlderContentStillWork()
    {
        string monsters = Content.Replace("<MonsterActivityComponent/>", "<MonsterActivityComponent2D/>");
        using var arena = new Arena(clients: 1, monsters + """
            <SimpleGameplayRule name="Simple"/>
            <template name="OldBody" layer="Character">
              <PlayerCharacterEntity2D/><Puppet/><CapsuleCollider/>
              <NavMeshEntityMovement/><LegacyRigidBodyEntityMovementConversion/>
            </template>
            """, SCENE);
        var server = arena.Game.Server;
        server.Do(() => GameInstance.Singleton.gameplayRule = server.World.Asset<SimpleGameplayRule>("Simple"));
        var player = server.Spawn<PlayerCharacterEntity>("OldBody", set: player =>
            (player.DataId, player.Level, player.CurrentHp) = (BaseGameData.MakeDataId("Warden"), 1, 100));
        Spawn(arena, "Wolf", new Vector3(0, 0, 3));
        arena.Game.Until(() => player.CurrentHp < 95, "the wolf has bitten");
    }

    private static string Kind(string name, string characteristic, int allyId, string more = "") => $"""
        <MonsterCharacter name="{name}" characteristic="{characteristic}" allyId="{allyId}"
            wanderMoveSpeed="2" visualRange="6" moveSpeedRateWhileAttacking="1"
            randomExpMin="100" randomExpMax="100" randomGoldMin="100" randomGoldMax="100">
          <stats><baseStats hp="1000" atkSpeed="1" moveSpeed="4"/></stats>
          <damageInfo hitDistance="1.5" hitFov="120"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount>
          <randomItems><item item="Tallow" amount="3" dropRate="1"/></randomItems>
          {more}
        </MonsterCharacter>
        <use template="Beast" name="{name}"><MonsterCharacterEntity characterDatabase="{name}"/></use>
        """;

    private static string MakeShooter(string kind) =>
        kind.Replace("hitDistance=\"1.5\" hitFov=\"120\"", "damageType=\"Raycast\" missileDistance=\"6\"");

    private static MonsterCharacterEntity MakePet(Arena arena, BaseCharacterEntity owner)
    {
        var pet = Spawn(arena, "Wolf", owner.Transform.Position);
        pet.Summon(owner, SummonType.Pet, 1);
        owner.Summons.Add(new CharacterSummon { type = SummonType.Pet, objectId = pet.ObjectId });
        return pet;
    }

    private static MonsterCharacterEntity Spawn(Arena arena, string kind, Vector3 position) =>
        arena.Game.Server.Spawn<MonsterCharacterEntity>(kind, set: monster => monster.Transform.Position = position);

    private static void Hit(MonsterCharacterEntity monster, BaseCharacterEntity attacker, float damage) =>
        monster.HitBoxes[0].ReceiveDamage(
            Vector3.Zero, attacker, new() { [World.Current.Asset<DamageElement>("Blow")] = new MinMaxFloat(damage, damage) },
            null, null, 0);
}
