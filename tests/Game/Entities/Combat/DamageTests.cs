namespace Vantrel.Game.Tests.Entities;

public class DamageTests
{
    private const string CONTENT = """
        <DamageElement name="Blow"><damageHitEffects><item>Sparks</item></damageHitEffects></DamageElement>
        <template name="Sparks"><GameEffect effectSocket="Chest" lifeTime="9"/></template>
        <template name="Crate"><Post/></template>
        <template name="Statue">
          <Post/>
          <GameEntityModel>
            <effectContainers><item effectSocket="Chest" transform="#Body"/></effectContainers>
          </GameEntityModel>
          <object name="Head"><CharacterHitBox damageRate="2"/></object>
          <object name="Body"><CharacterHitBox/></object>
        </template>
        """;

    [Test]
    public void EachHitBoxAppliesItsDamageRate()
    {
        using var game = Moor.Start(CONTENT, clients: 1);
        var (crate, statue) = (Spawn(game, "Crate"), Spawn(game, "Statue"));
        var heard = new List<string>();
        Listen(crate, "server");
        Listen(game.Clients[0].CopyOf(crate), "client");
        game.Server.Do(() =>
        {
            var blow = MakeBlow(game.Server, 10);
            foreach (var hitBox in statue.HitBoxes.Concat(crate.HitBoxes))
                hitBox.ReceiveDamage(Vector3.Zero, null, blow, null, null, 0);
        });
        game.Clients[0].Do(() => game.Clients[0].CopyOf(crate).HitBoxes[0].ReceiveDamage(
            Vector3.Zero, null, MakeBlow(game.Clients[0], 50), null, null, 0));
        game.Run(0.5);
        Assert.That((statue.CurrentHp, crate.CurrentHp), Is.EqualTo((70, 90)));
        Assert.That(game.Clients[0].CopyOf(crate).CurrentHp, Is.EqualTo(90), "clients only show what the server decides");
        Assert.That(heard, Is.EqualTo(new[] { "server hit", "client hit" }));

        void Listen(Post post, string who)
        {
            post.onNormalDamageHit.Add(() => heard.Add($"{who} hit"));
            post.onDamageMissed.Add(() => heard.Add($"{who} missed"));
        }
    }

    [Test]
    public void SafeAreasProtectFromWithinAndFromOutside()
    {
        using var game = Moor.Start(CONTENT);
        var (crate, statue) = (Spawn(game, "Crate"), Spawn(game, "Statue"));
        game.Server.Do(() =>
        {
            var (market, square) =
                (new SceneObject("Market").Add<UnHittable>(), new SceneObject("Square").Add<UnHittable>());
            crate.EnterSafeArea(market);
            crate.EnterSafeArea(square);
            crate.ExitSafeArea(market);
            Assert.That(Hit(crate, statue), Is.EqualTo(100));
            Assert.That(Hit(statue, crate), Is.EqualTo(100));
            game.Server.World.DestroyNow(square.SceneObject);
            Assert.That(Hit(crate, statue), Is.EqualTo(90), "the area is gone");
            crate.CurrentHp = 0;
            Assert.That(Hit(crate, statue), Is.Zero, "the dead take no damage");
        });

        int Hit(Post victim, Post attacker)
        {
            victim.HitBoxes[^1].ReceiveDamage(Vector3.Zero, attacker, MakeBlow(game.Server, 10), null, null, 0);
            return victim.CurrentHp;
        }
    }

    [TestCase("shot 10", ExpectedResult = "0 1")]
    [TestCase("10 shot", ExpectedResult = "0 1")]
    [TestCase("shot 0 10",
        ExpectedResult = "0 0 0", Description = "the shot has missed, and the other one is still to come")]
    [TestCase("10 shot shot 10", ExpectedResult = "0 1 1 2")]
    [TestCase("10 wait shot", ExpectedResult = "0 0 0", Description = "an explosion, and a later shot that may have missed")]
    public string AHitShowsOnceItIsSeenAndConfirmed(string order)
    {
        using var game = Moor.Start(CONTENT, clients: 1);
        var statue = Spawn(game, "Statue");
        var client = game.Clients[0];
        return string.Join(' ', order.Split(' ').Select(step =>
        {
            if (step == "shot")
                client.Do(() =>
                    client.CopyOf(statue).HitBoxes[0].PlayHitEffects([client.World.Asset<DamageElement>("Blow")], null));
            else if (step != "wait")
                game.Server.Do(() => statue.HitBoxes[0].ReceiveDamage(
                    Vector3.Zero, null, MakeBlow(game.Server, float.Parse(step)), null, null, 0));
            game.Run(0.3);
            return client.World.FindAll<GameEffect>().Count();
        }));
    }

    private static Post Spawn(PeerGroup<GameManager> game, string template)
    {
        var post = game.Server.Spawn<Post>(template, set: post => post.CurrentHp = 100);
        game.Run(0.3);
        return post;
    }

    private static Dictionary<DamageElement, MinMaxFloat> MakeBlow(PeerWorld<GameManager> peer, float damage) =>
        new() { [peer.World.Asset<DamageElement>("Blow")] = new MinMaxFloat(damage, damage) };

    /// <summary>The first victim strikes back at once, and so does the attacker, before the second victim's turn.</summary>
    [TestCase("Blade", ExpectedResult = "80 80 90")]
    [TestCase("Gun", ExpectedResult = "80 80 90")]
    [TestCase("Burst", ExpectedResult = "78 78 90")]
    public string WhoStrikesBackAtOnceSparesNobody(string weapon)
    {
        using var arena = new Arena(clients: 0);
        var attacker = arena.Spawn(-1, Vector3.Zero, weapon, 5, 5);
        var victims = new[] { 1.2f, 2 }.Select(distance => arena.Spawn(-1, Vector3.UnitZ * distance)).ToArray();
        victims[0].Transform.Rotation = MathEx.Euler(0, 180, 0);
        StrikeBackOnce(victims[0]);
        StrikeBackOnce(attacker);
        arena.Game.Server.Do(() => attacker.ServerAttack(false));
        arena.Game.Run(2);
        return string.Join(' ', victims.Append(attacker).Select(static duellist => duellist.CurrentHp));

        void StrikeBackOnce(Duellist duellist)
        {
            bool hasStruck = false;
            duellist.onReceivedDamage += (_, _, _, _, _, _, _) =>
            {
                if (hasStruck)
                    return;
                hasStruck = true;
                arena.Game.Server.World.Asset<WeaponType>("Blade").damageInfo.LaunchDamageEntity(
                    duellist, false, null, MakeBlow(arena.Game.Server, 10), null, 0, Vector3.Zero, Vector3.Zero);
            };
        }
    }

    [Test]
    public void AShotOfADestroyedAttackerDoesNoDamage([Values("Bow", "Burst", "Censer")] string weapon)
    {
        using var arena = new Arena(clients: 0);
        arena.Game.FrameSeconds = 0.005;
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero, weapon, carried: 5), arena.Spawn(-1, Vector3.UnitZ * 2.5f));
        var server = arena.Game.Server;
        server.Do(() => attacker.ServerAttack(false));
        arena.Game.Until(() => server.World.FindAll<BaseDamageEntity>().Any(), "the damage entity is launched");
        server.Do(() => server.World.DestroyNow(attacker.SceneObject));
        arena.Game.Run(1.5);
        Assert.That(victim.CurrentHp, Is.EqualTo(100));
    }

    [TestCase("Bow", ExpectedResult = true)]
    [TestCase("Burst", ExpectedResult = false)]
    public bool AMissileFliesOnAfterAHitUnlessItBursts(string weapon)
    {
        using var arena = new Arena(clients: 0);
        var server = arena.Game.Server;
        foreach (var template in server.World.Assets<MissileDamageEntity>())
            template.destroyDelay = 2;
        var (attacker, victim) = (arena.Spawn(-1, Vector3.Zero, weapon, carried: 5), arena.Spawn(-1, Vector3.UnitZ * 3));
        server.Do(() => attacker.ServerAttack(false));
        arena.Game.Run(1.5);
        Assert.That(victim.CurrentHp, Is.EqualTo(88));
        return server.World.FindAll<MissileDamageEntity>().Single().Transform.Position.Z > 5;
    }

    /// <summary>Where bones move, an arrow begins at the bow, which is 0.6 before the archer.</summary>
    /// <returns>The hit points that the foe has left, of 100.</returns>
    [TestCase(3, 9, ExpectedResult = 88)]
    [TestCase(0.82f, 9, ExpectedResult = 88, Description = "the bow is in the foe, past what it aims at")]
    [TestCase(3, 0.5f, ExpectedResult = 100, Description = "the bow is behind a wall")]
    [TestCase(5, 9, -0.2f, ExpectedResult = 88, Description = "the bow is in the ground: the archer crawls")]
    public int AnArrowMeetsWhatIsNearerThanTheBow(float foe, float wall, float bow = 1)
    {
        string archer = FormattableString.Invariant($"""
            <template name="HeldBow"><EquipmentEntity missileDamageTransform="#"/></template>
            <WeaponItem name="LongBow" weaponType="Bow">
              <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount>
              <equipmentModels><item equipSocket="Hand" model="HeldBow"/></equipmentModels>
            </WeaponItem>
            <use template="Duellist" name="Archer">
              <Puppet><equipmentContainers><item equipSocket="Hand" transform="#Hand"/></equipmentContainers></Puppet>
              <object name="Hand" position="0 {bow} 0.6"/>
            </use>
            <use template="Duellist" name="Foe">
              <Duellist opponentAimTransform="#Nose"/><object name="Nose" position="0 1 -0.4"/>
            </use>
            """);
        string scene = FormattableString.Invariant($"""
            <object position="0 1 {wall}"><BoxCollider size="3 3 0.1"/></object>
            <object name="Ground" position="0 -1 0"><BoxCollider size="9 2 9"/></object>
            """);
        using var arena = new Arena(clients: 0, archer, scene, hasGraphics: true);
        var server = arena.Game.Server;
        var victim = server.Spawn<Duellist>("Foe", set: one =>
        {
            one.Begin("Warden", "Blade");
            one.Transform.Position = Vector3.UnitZ * foe;
        });
        var attacker = server.Spawn<Duellist>("Archer", set: one =>
        {
            one.Begin("Warden", "LongBow");
            one.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("GooseArrow"), 1, 5));
        });
        server.Do(() =>
        {
            attacker.SetTargetEntity(victim);
            attacker.ServerAttack(false);
        });
        arena.Game.Run(1.5);
        return victim.CurrentHp;
    }

    /// <summary>A wall stands between the attacker and a foe.</summary>
    /// <returns>The hit points that the wall and the foe have left, of 100.</returns>
    [TestCase("Blade", "attacker", ExpectedResult = "100 90")]
    [TestCase("Blade", "foe", ExpectedResult = "90 90")]
    [TestCase("Bow", "attacker", ExpectedResult = "100 100")]
    [TestCase("Bow", "foe", ExpectedResult = "88 100")]
    [TestCase("Burst", "attacker", ExpectedResult = "100 88")]
    [TestCase("Gun", "attacker", ExpectedResult = "100 100", Description = "though it pierces others")]
    [TestCase("Gun", "foe", ExpectedResult = "90 90")]
    [TestCase("Censer", "attacker", ExpectedResult = "100 90")]
    public string NobodyHarmsWhatHeHasBuilt(string weapon, string builder)
    {
        const string wall = """
            <template name="Wall" layer="Building">
              <BuildingEntity/><BuildingMaterial/><BoxCollider size="2 2 0.2" center="0 1 0"/>
            </template>
            """;
        using var arena = new Arena(clients: 0, $"<layer name=\"Building\" index=\"10\"/>{wall}");
        var (attacker, foe) = (arena.Spawn(-1, Vector3.Zero, weapon, 5, 5), arena.Spawn(-1, Vector3.UnitZ * 1.7f));
        (attacker.Id, foe.Id) = ("attacker", "foe");
        var built = arena.Game.Server.Spawn<BuildingEntity>("Wall", set: built =>
            (built.Position, built.CreatorId, built.CurrentHp) = (Vector3.UnitZ, builder, 100));
        arena.Game.Run(0.1);
        arena.Game.Server.Do(() => attacker.ServerAttack(false));
        arena.Game.Run(2);
        return $"{built.CurrentHp} {foe.CurrentHp}";
    }

    /// <summary>Else loot and plots would protect whoever stands on them.</summary>
    [Test]
    public void ShotsPassDroppedThingsAndPlots([Values("Bow", "Burst", "Gun")] string weapon)
    {
        const string between = """
            <object name="Drop" layer="ItemDrop" position="0 1 1"><SphereCollider radius="0.3" isTrigger="true"/></object>
            <object name="Plot" position="0 1 1.5"><BuildingArea/><BoxCollider size="1 1 0.2" isTrigger="true"/></object>
            """;
        using var arena = new Arena(clients: 0, "<layer name=\"ItemDrop\" index=\"9\"/>", between);
        var (attacker, foe) = (arena.Spawn(-1, Vector3.Zero, weapon, 5, 5), arena.Spawn(-1, Vector3.UnitZ * 2.5f));
        arena.Game.Server.Do(() => attacker.ServerAttack(false));
        arena.Game.Run(2);
        Assert.That(foe.CurrentHp, Is.LessThan(100));
    }
}
