namespace Vantrel.Game.Tests.Entities;

public class SkillUseTests
{
    private const string SKILLS = """
        <Skill name="Bolt" skillAttackType="Normal" useAmmoAmount="0" canBeInterruptedWhileCasting="true">
          <castDuration baseAmount="1"/><coolDownDuration baseAmount="9"/><consumeMp baseAmount="10"/>
          <damageInfo damageType="Raycast" missileDistance="20"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="30" max="30"/></amount></damageAmount>
        </Skill>
        <Skill name="Chant" skillAttackType="Normal" useAmmoAmount="0">
          <castDuration baseAmount="1"/><damageInfo damageType="Raycast" missileDistance="20"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="30" max="30"/></amount></damageAmount>
        </Skill>
        <Skill name="LastBreath" skillBuffType="BuffToUser"><consumeHp baseAmount="100"/></Skill>
        <Skill name="Wink" skillBuffType="BuffToUser"><coolDownDuration baseAmount="3"/></Skill>
        <SimpleResurrectionSkill name="Relight" resurrectHpRate="0.095">
          <buffDistance baseAmount="3"/><buff><duration baseAmount="9"/></buff>
        </SimpleResurrectionSkill>
        <Skill name="Lend" skillBuffType="BuffToTarget">
          <castDuration baseAmount="1"/><buffDistance baseAmount="3"/><buff><duration baseAmount="9"/></buff>
        </Skill>
        <Skill name="Rot" skillBuffType="BuffToTarget"><buffDistance baseAmount="12"/><buff>
          <duration baseAmount="9"/>
          <damageOverTimes><item damageElement="Blow"><amount><baseAmount min="5" max="5"/></amount></item></damageOverTimes>
        </buff></Skill>
        <Skill name="Harden" skillBuffType="BuffToTarget"><buffDistance baseAmount="12"/><buff>
          <duration baseAmount="9"/><increaseStatsRate><baseStats moveSpeed="-0.1"/></increaseStatsRate>
        </buff></Skill>
        <SimpleAreaAttackSkill name="Embers" areaDamageEntity="EmberArea">
          <castDistance baseAmount="5"/><areaDuration baseAmount="2.2"/><applyDuration baseAmount="1"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="5" max="5"/></amount></damageAmount>
        </SimpleAreaAttackSkill>
        <template name="EmberArea"><AreaDamageEntity/><SphereCollider radius="1.5" isTrigger="true"/></template>
        """;

    // The cast takes a second, the bolt leaves half a second later.
    [TestCase("Bolt", -1, ExpectedResult = "hit 1.5 s after the cast began, 90 MP, cooling down")]
    [TestCase("Bolt", 0.5, ExpectedResult = "interrupted, 90 MP, cooling down")]
    [TestCase("Bolt", 1.2,
        ExpectedResult = "hit 1.5 s after the cast began, 90 MP, cooling down", Description = "the cast was over")]
    [TestCase("Chant", 0.5, ExpectedResult = "hit 1.5 s after the cast began, 100 MP, ready")]
    public string AHitInterruptsACast(string skill, double struckAfter)
    {
        using var arena = new Arena(clients: 2, SKILLS);
        var (caster, victim) = (Spawn(arena, 0, Vector3.Zero), Spawn(arena, 1, new Vector3(0, 0, 5)));
        (arena.Game.Network.Delay, arena.Game.Network.Loss) = (0.1, 0.05);
        Assert.That(arena.Ask(caster, duellist => duellist.CallServerUseSkill(Id(skill), false)), Is.True);
        arena.Game.Until(() => caster.IsAttackingOrUsingSkill, "the server has the request");
        double start = arena.Game.Network.Now;
        string result = "";
        caster.onCurrentHpChange += _ => result = caster.IsCastingSkillInterrupted ? "interrupted" : result;
        victim.onCurrentHpChange += _ => result = $"hit {arena.Game.Network.Now - start:0.0} s after the cast began";
        if (struckAfter > 0)
        {
            arena.Game.Run(struckAfter);
            for (int i = 0; i < 2; i++)
            {
                arena.Game.Server.Do(() => caster.HitBoxes[0].ReceiveDamage(
                    Vector3.Zero, victim, new() { [arena.Game.Server.World.Asset<DamageElement>("Blow")] = new(1, 1) },
                    null, null, 0));
            }
            result = caster.IsCastingSkillInterrupted ? "interrupted" : result;
        }
        arena.Game.Run(3);
        foreach (var client in arena.Game.Clients)
        {
            Assert.That(client.CopyOf(victim).CurrentHp, Is.EqualTo(victim.CurrentHp));
            Assert.That(client.CopyOf(caster).CanDoActions(), Is.True);
            Assert.That(client.CopyOf(caster).SceneObject.Get<Puppet>()!.Shown.Count(shown => shown == "stop"),
                Is.EqualTo(result == "interrupted" ? 1 : 0));
        }
        return $"{result}, {caster.CurrentMp} MP, {(caster.SkillUsages.Count > 0 ? "cooling down" : "ready")}";
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ACastEffectEndsWithTheCast(bool isInterrupted)
    {
        using var arena = new Arena(clients: 1, SKILLS + """
            <template name="Light"><GameEffect effectSocket="Hand" isLoop="true" lifeTime="0.2" poolSize="1"/></template>
            """);
        var caster = Spawn(arena, 0, Vector3.Zero);
        arena.Ask(caster, duellist =>
        {
            duellist.CharacterModel!.effectContainers = [new() { effectSocket = "Hand", transform = duellist.Transform }];
            duellist.World.Asset<BaseSkill>("Bolt").skillCastEffects = [duellist.World.Asset<GameEffect>("Light")];
            return duellist.CallServerUseSkill(Id("Bolt"), false);
        });
        arena.Game.Run(0.5);
        Assert.That(CountLights(), Is.EqualTo(1));
        if (isInterrupted)
            arena.Game.Server.Do(caster.InterruptCastingSkill);
        arena.Game.Run(isInterrupted ? 0.4 : 0.9);
        Assert.That(CountLights(), Is.Zero);

        int CountLights() => arena.Game.Clients[0].Do(() => arena.Game.Clients[0].World.FindAll<GameEffect>().Count());
    }

    /// <summary>It begins on the server as soon as the blow has ended, which a client may notice later.</summary>
    [Test]
    public void ClientsSeeASkillThatFollowsABlow()
    {
        using var arena = new Arena(clients: 1, SKILLS);
        var caster = Spawn(arena, -1, Vector3.Zero);
        arena.Game.Server.Do(() => caster.ServerAttack(false));
        arena.Game.Until(caster.CanUseSkill, "the blow is over");
        arena.Game.Server.Do(() => caster.UseSkillFunction(Id("Chant"), false, null));
        arena.Game.Run(3);
        Assert.That(arena.Game.Clients[0].CopyOf(caster).SceneObject.Get<Puppet>()!.Shown,
            Is.EqualTo(new[] { "AttackRightHand at 1", "cast for 1", "SkillRightHand at 1" }));
    }

    [Test]
    public void ASkillThatCostsTheLastHpKillsItsUser()
    {
        using var arena = new Arena(clients: 0, SKILLS);
        var caster = Spawn(arena, -1, Vector3.Zero);
        arena.Game.Server.Do(() => caster.UseSkillFunction(Id("LastBreath"), false, null));
        arena.Game.Run(0.2);
        Assert.That((caster.Deaths, caster.Buffs.Count, caster.IsAttackingOrUsingSkill), Is.EqualTo((1, 0, false)));
        arena.Game.Server.Do(caster.Respawn);
        arena.Game.Run(0.2);
        Assert.That((caster.Deaths, caster.CanDoActions()), Is.EqualTo((1, true)));
    }

    /// <summary>Cool-downs are counted twice a second, and this skill takes less than that.</summary>
    [Test]
    public void AQuickSkillIsUsedOnceInEachCoolDown()
    {
        using var arena = new Arena(clients: 0, SKILLS);
        var caster = Spawn(arena, -1, Vector3.Zero);
        caster.Skills.Add(CharacterSkill.Create(Id("Wink"), 1));
        (caster.SceneObject.Get<Puppet>()!.length, caster.SceneObject.Get<Puppet>()!.hits) = (0, [0]);
        int uses = 0;
        caster.onUseSkillRoutine += (_, _, _, _, _, _, _) => uses++;
        for (int i = 0; i < 100; i++)
        {
            arena.Game.Server.Do(() => caster.UseSkillFunction(Id("Wink"), false, null));
            arena.Game.Run(0.1);
        }
        Assert.That(uses, Is.EqualTo(4));
    }

    [TestCase(0, 2, ExpectedResult = "None, 10 HP, 1 buffs")]
    [TestCase(0, 9, ExpectedResult = "CharacterIsTooFar, 0 HP, 0 buffs")]
    [TestCase(50, 2, ExpectedResult = "NoSkillTarget, 50 HP, 0 buffs", Description = "it was alive")]
    public string ResurrectionNeedsADeadTargetInRange(int hp, float distance)
    {
        using var arena = new Arena(clients: 2, SKILLS);
        var (healer, patient) = (Spawn(arena, 0, Vector3.Zero), Spawn(arena, 1, Vector3.UnitZ * distance));
        arena.Game.Server.Do(() =>
        {
            patient.CurrentHp = hp;
            patient.ValidateRecovery();
        });
        arena.Game.Run(0.3);
        var refusal = arena.Ask(healer, duellist =>
        {
            duellist.SetTargetEntity(
                arena.Game.Clients.First(client => client.Manager == BaseGameNetworkManager.Singleton).CopyOf(patient));
            duellist.World.Asset<BaseSkill>("Relight").CanUse(duellist, 1, false, out var refusal);
            duellist.ForgeSkill(Id("Relight"));
            return refusal;
        });
        arena.Game.Run(2);
        Assert.That(patient.CanDoActions(), Is.EqualTo(patient.CurrentHp > 0));
        return $"{refusal}, {patient.CurrentHp} HP, {patient.Buffs.Count} buffs";
    }

    /// <summary>The caster turns to the other one before the server has even heard of the skill.</summary>
    [TestCase("Lend", "friend", ExpectedResult = "friend")]
    [TestCase("Lend", "foe", ExpectedResult = "caster", Description = "nobody helps a foe, however far away it is")]
    [TestCase("Rot", "foe", ExpectedResult = "foe")]
    [TestCase("Rot", "safe foe", ExpectedResult = "")]
    [TestCase("Harden", "foe", ExpectedResult = "caster", Description = "a help may have a price")]
    public string ASkillForOthersKeepsItsTarget(string skill, string chosen)
    {
        using var arena = new Arena(clients: 1, SKILLS);
        var people = new Dictionary<string, Duellist>
        {
            ["caster"] = Spawn(arena, 0, Vector3.Zero),
            ["friend"] = Spawn(arena, -1, Vector3.UnitZ * 2),
            ["foe"] = Spawn(arena, -1, Vector3.UnitX * 9),
            ["safe foe"] = Spawn(arena, -1, Vector3.UnitX * -9),
        };
        people["safe foe"].EnterSafeArea(people["safe foe"]);
        people["caster"].PartyId = people["friend"].PartyId = 1;
        arena.Game.Run(0.3);
        arena.Game.Network.Delay = 0.1;
        arena.Ask(people["caster"], caster =>
        {
            caster.SetTargetEntity(arena.Game.Clients[0].CopyOf(people[chosen]));
            bool isSent = caster.CallServerUseSkill(Id(skill), false);
            caster.SetTargetEntity(arena.Game.Clients[0].CopyOf(people[chosen == "foe" ? "friend" : "foe"]));
            return isSent;
        });
        arena.Game.Run(3);
        return string.Join(' ', people.Keys.Where(name => people[name].Buffs.Count > 0));
    }

    // Embers burn at 1 and 2 s for 2.2 s; they can be laid 5 m away, with a metre's tolerance.
    [TestCase(0, 5, ExpectedResult = 90)]
    [TestCase(0, 500, ExpectedResult = 90, Description = "pulled back to 6 m")]
    [TestCase(500, 0, ExpectedResult = 100)]
    public int AnAreaIsClampedToTheCastDistance(float x, float z)
    {
        using var arena = new Arena(clients: 2, SKILLS);
        var (caster, victim) = (Spawn(arena, 0, Vector3.Zero), Spawn(arena, 1, new Vector3(0, 0, 6)));
        arena.Ask(caster, duellist => duellist.CallServerUseSkill(Id("Embers"), false, new Vector3(x, 0, z)));
        arena.Game.Run(4);
        return victim.CurrentHp;
    }

    /// <summary>His feet are a collider without a hit box.</summary>
    [Test]
    public void AnAreaStillHurtsWhoeverHasSetAFootOutOfIt()
    {
        using var arena = new Arena(clients: 0, SKILLS + """
            <use template="Duellist" name="Giant">
              <object name="Trunk" position="0 0.8 -1.2"><CharacterHitBox/><SphereCollider radius="0.3"/></object>
            </use>
            """);
        var server = arena.Game.Server;
        var caster = Spawn(arena, -1, Vector3.Zero);
        var giant = server.Spawn<Duellist>("Giant", set: static giant => giant.Begin("Warden", "Blade"));
        server.Do(() => caster.UseSkillFunction(Id("Embers"), false, Vector3.UnitZ * 3));
        foreach (float z in (float[])[4, 5, 4])
        {
            server.Do(() => giant.Transform.Position = Vector3.UnitZ * z);
            arena.Game.Run(0.6);
        }
        arena.Game.Run(2);
        Assert.That(giant.CurrentHp, Is.EqualTo(90));
    }

    /// <summary>The area applies once a second for 2.2 s; the second use is placed elsewhere.</summary>
    [Test]
    public void APooledAreaForgetsItsPreviousTargets()
    {
        using var arena = new Arena(clients: 0, SKILLS + """
            <SimpleAreaBuffSkill name="Warmth" areaBuffEntity="WarmArea">
              <castDistance baseAmount="50"/><areaDuration baseAmount="2.2"/><applyDuration baseAmount="1"/>
              <buff><recoveryHp baseAmount="10"/></buff>
            </SimpleAreaBuffSkill>
            <template name="WarmArea">
              <AreaBuffEntity poolSize="1"/><SphereCollider radius="1.5" isTrigger="true"/>
            </template>
            """);
        var (singer, friend, enemy) =
            (Spawn(arena, -1, Vector3.Zero), Spawn(arena, -1, Vector3.UnitZ), Spawn(arena, -1, -Vector3.UnitZ));
        singer.PartyId = friend.PartyId = 1;
        singer.CurrentHp = friend.CurrentHp = enemy.CurrentHp = 50;
        singer.Skills.Add(CharacterSkill.Create(Id("Warmth"), 1));
        arena.Game.Run(0.2);
        arena.Game.Server.Do(() => singer.UseSkillFunction(Id("Warmth"), false, Vector3.Zero));
        arena.Game.Run(4);
        Assert.That((singer.CurrentHp, friend.CurrentHp, enemy.CurrentHp), Is.EqualTo((70, 70, 50)));
        arena.Game.Server.Do(() => singer.UseSkillFunction(Id("Warmth"), false, new Vector3(0, 0, 30)));
        arena.Game.Run(4);
        Assert.That((singer.CurrentHp, friend.CurrentHp, enemy.CurrentHp), Is.EqualTo((70, 70, 50)));
    }

    private static int Id(string name) => BaseGameData.MakeDataId(name);

    private static Duellist Spawn(Arena arena, int client, Vector3 position)
    {
        var duellist = arena.Spawn(client, position);
        foreach (string skill in (string[])["Bolt", "Chant", "LastBreath", "Embers", "Relight", "Lend", "Rot", "Harden"])
            duellist.Skills.Add(CharacterSkill.Create(Id(skill), 1));
        arena.Game.Run(0.3);
        return duellist;
    }
}
