namespace Vantrel.Game.Tests.Entities;

/// <summary>Requests that a modified client could send, and their effect on the server.</summary>
public class HostileRequestTests
{
    private const string CONTENT = """
        <Skill name="Kick" skillAttackType="Normal" useAmmoAmount="0">
          <coolDownDuration baseAmount="9"/><consumeMp baseAmount="60"/><damageInfo hitDistance="2" hitFov="120"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount>
        </Skill>
        <Skill name="Forbidden" skillAttackType="Normal" useAmmoAmount="0">
          <damageInfo hitDistance="2" hitFov="120"/>
          <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount>
        </Skill>
        <PotionItem name="Stun">
          <buff disallowAttack="true" disallowUseSkill="true"><duration baseAmount="9"/></buff>
        </PotionItem>
        <MonsterCharacter name="Rat"><stats><baseStats hp="10"/></stats></MonsterCharacter>
        <template name="Rat">
          <MonsterCharacterEntity characterDatabase="Rat"/><InstantModel/><NavMeshEntityMovement/>
        </template>
        """;

    private static readonly Dictionary<string, Action<Duellist>> Requests = new()
    {
        ["attack"] = duellist => duellist.ForgeAttack(),
        ["attack with the other hand"] = duellist => duellist.ForgeAttack(isLeftHand: true),
        ["ten attacks"] = duellist => Repeat(10, () => duellist.ForgeAttack()),
        ["attack and skill"] = duellist => _ = duellist.ForgeAttack() && duellist.ForgeSkill(Id("Kick")),
        ["skill"] = duellist => duellist.ForgeSkill(Id("Kick")),
        ["skill twice"] = duellist => Repeat(2, () => duellist.ForgeSkill(Id("Kick"))),
        ["skill never learned"] = duellist => duellist.ForgeSkill(Id("Forbidden")),
        ["skill that isn't there"] = duellist => duellist.ForgeSkill(12345),
        ["skill aimed nowhere"] = duellist => duellist.ForgeSkill(Id("Kick"), new Vector3(float.NaN, 0, 0)),
        ["reload a blade"] = duellist => duellist.ForgeReload(),
        ["reload the empty hand"] = duellist => duellist.ForgeReload(isLeftHand: true),
        ["interrupt no cast"] = duellist => duellist.CallServerSkillCastingInterrupt(),
        ["release what a skill has summoned"] = duellist => duellist.CallServerUnSummon(duellist.Summons[0].objectId),
        ["release somebody else"] = duellist => duellist.CallServerUnSummon(duellist.ObjectId),
    };

    [TestCase("attack", "", ExpectedResult = "10 damage, 0 MP spent")]
    [TestCase("attack", "dead", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("attack", "stunned", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("attack with the other hand", "",
        ExpectedResult = "10 damage, 0 MP spent", Description = "falls back to the right hand")]
    [TestCase("ten attacks", "", ExpectedResult = "10 damage, 0 MP spent")]
    [TestCase("attack and skill", "", ExpectedResult = "10 damage, 0 MP spent")]
    [TestCase("skill", "", ExpectedResult = "10 damage, 60 MP spent")]
    [TestCase("skill", "dead", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("skill", "stunned", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("skill", "without MP", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("skill twice", "", ExpectedResult = "10 damage, 60 MP spent")]
    [TestCase("skill never learned", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("skill that isn't there", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("skill aimed nowhere", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("reload a blade", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("reload the empty hand", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("interrupt no cast", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("release what a skill has summoned", "", ExpectedResult = "0 damage, 0 MP spent")]
    [TestCase("release somebody else", "", ExpectedResult = "0 damage, 0 MP spent")]
    public string TheServerValidatesCombatRequests(string request, string state)
    {
        using var arena = new Arena(clients: 2, CONTENT);
        var (asker, victim) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(1, Vector3.UnitZ));
        var server = arena.Game.Server;
        var rat = server.Spawn<MonsterCharacterEntity>("Rat", set: rat => rat.CurrentHp = 10);
        server.Do(() =>
        {
            asker.Skills.Add(CharacterSkill.Create(Id("Kick"), 1));
            asker.Summons.Add(
                new CharacterSummon { type = SummonType.Skill, summonRemainsDuration = 99, objectId = rat.ObjectId });
            if (state == "stunned")
                asker.ApplyBuff(Id("Stun"), BuffType.PotionBuff, 1, null);
            if (state == "without MP")
                asker.CurrentMp = 50;
            if (state == "dead")
                asker.CurrentHp = 0;
        });
        arena.Game.Run(0.5);
        int magic = asker.CurrentMp;
        arena.Ask(asker, duellist =>
        {
            Requests[request](duellist);
            return true;
        });
        arena.Game.Run(2);
        Assert.That((asker.Summons.Count, victim.IsAttackingOrUsingSkill, asker.IsAttackingOrUsingSkill),
            Is.EqualTo((1, false, false)));
        return $"{100 - victim.CurrentHp} damage, {magic - asker.CurrentMp} MP spent";
    }

    private static void Repeat(int times, Action action)
    {
        for (int i = 0; i < times; i++)
            action();
    }

    private static int Id(string name) => BaseGameData.MakeDataId(name);
}
