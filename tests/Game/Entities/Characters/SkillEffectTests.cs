namespace Vantrel.Game.Tests.Entities;

/// <summary>Who gets a skill's buff, debuff and summons.</summary>
public class SkillEffectTests
{
    private const string BUFF = """<buffDistance baseAmount="4"/><buff><duration baseAmount="60"/></buff>""";

    private const string CONTENT = $"""
        <MonsterCharacter name="Hare"><stats><baseStats hp="80"/></stats></MonsterCharacter>
        <template name="Hare" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hare"/><InstantModel/><CapsuleCollider/><NavMeshEntityMovement/>
        </template>
        <Skill name="Allies" skillBuffType="BuffToNearbyAllies">{BUFF}</Skill>
        <Skill name="Characters" skillBuffType="BuffToNearbyCharacters">{BUFF}</Skill>
        <Skill name="Target" skillBuffType="BuffToTarget">{BUFF}</Skill>
        <Skill name="Toggle" skillBuffType="Toggle">{BUFF}</Skill>
        <Skill name="Curse" skillAttackType="Normal" useAmmoAmount="0" isDebuff="true">
          <damageInfo hitDistance="3" hitFov="30"/><debuff><duration baseAmount="60"/></debuff>
          <damageAmount damageElement="Blow"><amount><baseAmount min="5" max="5"/></amount></damageAmount>
        </Skill>
        <Skill name="Pack" maxLevel="9">
          <summon monsterEntity="Hare">
            <duration baseAmount="60"/><level baseAmount="4"/>
            <amountEachTime baseAmount="1" amountIncreaseEachLevel="2"/><maxStack baseAmount="2"/>
          </summon>
        </Skill>
        """;

    [TestCase("Allies", 1, ExpectedResult = "user SkillBuff, friend SkillBuff")]
    [TestCase("Characters", 1, ExpectedResult = "user SkillBuff, friend SkillBuff, neutral SkillBuff")]
    [TestCase("Target", 1, ExpectedResult = "friend SkillBuff")]
    [TestCase("Toggle", 1, ExpectedResult = "user SkillBuff")]
    [TestCase("Toggle", 2, ExpectedResult = "")]
    [TestCase("Toggle", 1, 2, ExpectedResult = "user SkillBuff", Description = "its animation hits twice")]
    [TestCase("Curse", 1, ExpectedResult = "enemy SkillDebuff")]
    public string TheBuffTypeSelectsTheTargets(string skill, int uses, int hits = 1)
    {
        using var arena = new Arena(clients: 0, CONTENT);
        var all = new Dictionary<string, Duellist>
        {
            ["user"] = arena.Spawn(-1, Vector3.Zero),
            ["friend"] = arena.Spawn(-1, new Vector3(2, 0, 0)),
            ["far friend"] = arena.Spawn(-1, new Vector3(9, 0, 0)),
            ["neutral"] = arena.Spawn(-1, new Vector3(-2, 0, 0)),
            ["enemy"] = arena.Spawn(-1, new Vector3(0, 0, 2)),
        };
        arena.SetHits(all["user"], Enumerable.Repeat(0.5f, hits));
        all["user"].PartyId = all["friend"].PartyId = all["far friend"].PartyId = 1;
        arena.Game.Server.Do(() =>
        {
            arena.Game.Server.Manager.SetMapInfo(new TruceMap(all["neutral"]) { pvpMode = PvpMode.Pvp });
            all["user"].SetTargetEntity(all["friend"]);
        });
        Use(arena, all["user"], skill, 1, uses);
        return string.Join(", ", all.SelectMany(entry => entry.Value.Buffs.Select(buff => $"{entry.Key} {buff.type}")));
    }

    [Test]
    public void AnAreaBuffsEnemiesOnlyWhenSetTo([Values("false", "true")] string isForEveryone)
    {
        using var arena = new Arena(clients: 0, $"""
            <SimpleAreaBuffSkill name="Warmth" areaBuffEntity="Warmth">
              <areaDuration baseAmount="2"/><applyDuration baseAmount="0.5"/><buff><duration baseAmount="60"/></buff>
            </SimpleAreaBuffSkill>
            <template name="Warmth">
              <AreaBuffEntity applyBuffToEveryone="{isForEveryone}"/><SphereCollider radius="3" isTrigger="true"/>
            </template>
            """);
        var (user, enemy) = (arena.Spawn(-1, Vector3.Zero), arena.Spawn(-1, Vector3.UnitZ));
        Use(arena, user, "Warmth", 1, 1);
        Assert.That((user.Buffs.Count, enemy.Buffs.Count == 1), Is.EqualTo((1, bool.Parse(isForEveryone))));
    }

    /// <summary>At most two; level 1 summons one at a time, level 2 three. They are numbered in spawn order.</summary>
    [TestCase(1, 1, ExpectedResult = "1")]
    [TestCase(1, 3, ExpectedResult = "2 3")]
    [TestCase(2, 1, ExpectedResult = "2 3")]
    [TestCase(2, 2, ExpectedResult = "5 6")]
    public string TheOldestSummonsMakeRoom(short level, int uses)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var user = arena.Spawn(0, Vector3.Zero);
        Use(arena, user, "Pack", level, uses);
        var seen = arena.Game.Clients[0].World.FindAll<MonsterCharacterEntity>();
        Assert.That(seen.Select(hare => hare.ObjectId), Is.EquivalentTo(user.Summons.Select(summon => summon.objectId)));
        Assert.That(seen.Select(hare => hare.Level), Is.All.EqualTo(4));
        return string.Join(' ', user.Summons.Select(summon => summon.objectId - user.ObjectId));
    }

    private static void Use(Arena arena, Duellist user, string skill, short level, int uses)
    {
        user.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId(skill), level));
        arena.Game.Run(0.3);
        for (int i = 0; i < uses; i++)
        {
            arena.Game.Server.Do(() => user.UseSkillFunction(BaseGameData.MakeDataId(skill), false, null));
            arena.Game.Run(1.5);
        }
    }

    /// <summary>One player is nobody's enemy.</summary>
    private sealed class TruceMap(BaseCharacterEntity neutral) : MapInfo
    {
        protected override bool IsPlayerEnemy(
            BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
            playerCharacter != neutral && targetCharacter != neutral && base.IsPlayerEnemy(playerCharacter, targetCharacter);
    }
}
