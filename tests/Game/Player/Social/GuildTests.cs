using System.Globalization;

namespace Vantrel.Game.Tests.Player;

public class GuildTests
{
    private const string PAIR = "Bob founds Wicks, Bob invites Cid, Cid joins, ";

    private const string CONTENT = """
        <JunkItem name="Candle" maxStack="5"/>
        <GuildSkill name="Larder" maxLevel="2">
          <coolDownDuration baseAmount="60"/><buff><duration baseAmount="30"/></buff>
        </GuildSkill>
        <GuildSkill name="Table" skillType="Passive">
          <increaseExpGainPercentage baseAmount="10"/><increaseShareExpGainPercentage baseAmount="20"/>
          <increaseGoldGainPercentage baseAmount="30"/><increaseShareGoldGainPercentage baseAmount="40"/>
          <decreaseExpLostPercentage baseAmount="0.5"/>
        </GuildSkill>
        <SocialSystemSetting name="Setting" createGuildRequiredGold="500" guildExpTree="100 200">
          <createGuildRequireItems><item item="Candle" amount="1"/><item item="Candle" amount="1"/></createGuildRequireItems>
          <guildMemberRoles>
            <item roleName="Master" canInvite="true" canKick="true"/>
            <item roleName="Member 1" shareExpPercentage="50"/>
            <item roleName="Member 2"/><item roleName="Member 3"/><item roleName="Member 4"/><item roleName="Member 5"/>
          </guildMemberRoles>
        </SocialSystemSetting>
        """;

    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["founds"] = static (actor, words) => actor.Own.CallServerCreateGuild(string.Join(' ', words)),
        ["invites"] = static (actor, words) => actor.Own.CallServerSendGuildInvitation(actor.IdOf(words[0])),
        ["joins"] = static (actor, _) => actor.Own.CallServerAcceptGuildInvitation(),
        ["promotes"] = static (actor, words) => actor.Own.CallServerChangeGuildLeader($"id-{words[0]}"),
        ["writes"] = static (actor, words) => actor.Own.CallServerSetGuildMessage(string.Join(' ', words)),
        ["rules"] = static (actor, words) =>
            actor.Own.CallServerSetGuildRole(Byte(words[0]), words[1], true, false, Byte(words[2])),
        ["ranks"] = static (actor, words) => actor.Own.CallServerSetGuildMemberRole($"id-{words[0]}", Byte(words[1])),
        ["hunts"] = static (actor, _) => actor.OnServer(() =>
        {
            // The hare gives 120 exp.
            var hare = World.Current.Instantiate(World.Current.Asset<MonsterCharacterEntity>("Hare"));
            BaseGameNetworkManager.Singleton.Assets.Spawn(hare.Identity);
            hare.HitBoxes[0].ReceiveDamage(
                Vector3.Zero, actor.Served, new() { [World.Current.Asset<DamageElement>("Blow")] = new MinMaxFloat(99, 99) },
                null, null, 0);
            Assert.That(actor.Served.Exp, Is.EqualTo(96), "and a fifth goes to the guild");
            (actor.Served.Level, actor.Served.Exp) = (1, 0);
        }),
        ["earns"] = static (actor, words) => actor.OnServer(() =>
            BaseGameNetworkManager.Singleton.IncreaseGuildExp(
                actor.Served, int.Parse(words[0], CultureInfo.InvariantCulture))),
        ["learns"] = static (actor, words) => actor.Own.CallServerAddGuildSkill(BaseGameData.MakeDataId(words[0])),
        ["uses"] = static (actor, words) => actor.Own.CallServerUseGuildSkill(BaseGameData.MakeDataId(words[0])),
        ["gives"] = static (actor, words) =>
            actor.Own.CallServerDepositGuildGold(int.Parse(words[0], CultureInfo.InvariantCulture)),
        ["owes"] = static (actor, _) => actor.OnServer(() => actor.Served.Gold = -100),
        ["takes"] = static (actor, words) =>
            actor.Own.CallServerWithdrawGuildGold(int.Parse(words[0], CultureInfo.InvariantCulture)),
    };

    /// <summary>
    /// Bob has 1000 gold and three candles, Cid 100 gold. Founding costs 500 gold and two candles. Dot joins last, and
    /// every member's client must have the same guild data.
    /// </summary>
    [TestCase("Bob founds W, Bob founds Wicks and Candles, Cid founds Wicks",
        ExpectedResult = "Bob 1000 Candle 3 [TooShortGuildName TooLongGuildName]; Cid 100  [NotEnoughGold]")]
    [TestCase("Bob founds \u00A0\u00A0\u00A0", ExpectedResult = "Bob 1000 Candle 3 [TooShortGuildName]; Cid 100 ")]
    [TestCase("Bob founds Wi\ncks, Bob founds Wi\0cks", ExpectedResult = "Bob 1000 Candle 3; Cid 100 ")]
    [TestCase("Bob founds Wicks, Bob rules 5 Co\nok 9",
        ExpectedResult = "Bob Master, Dot Member 5; Bob 500 Candle 1; Cid 100 ")]
    [TestCase("Bob founds Wicks, Bob founds Wicks",
        ExpectedResult = "Bob Master, Dot Member 5; Bob 500 Candle 1 [JoinedAnotherGuild]; Cid 100 ")]
    [TestCase(PAIR + "Bob promotes Cid, Bob writes Bring rum, Cid writes Bring wax",
        ExpectedResult = "Cid Master, Bob Member 5, Dot Member 5, Bring wax; Bob 500 Candle 1 [NotGuildLeader]; Cid 100 ")]
    [TestCase(PAIR + "Cid rules 5 Cook 9, Cid ranks Cid 1, Bob rules 9 Cook 9, Bob rules 5 C 9",
        ExpectedResult = "Bob Master, Cid Member 5, Dot Member 5; "
            + "Bob 500 Candle 1 [GuildRoleNotAvailable TooShortGuildRoleName]; "
            + "Cid 100  [NotGuildLeader GuildRoleNotAvailable]")]
    [TestCase(PAIR + "Bob ranks Cid 0, Bob ranks Bob 3, Bob ranks Ann 3",
        ExpectedResult = "Bob Member 3, Cid Member 5, Dot Member 5; Bob 500 Candle 1; Cid 100 ")]
    [TestCase(PAIR + "Bob ranks Cid 1",
        ExpectedResult = "Bob Master, Cid Member 1 20%, Dot Member 5; Bob 500 Candle 1; Cid 100 ")]
    [TestCase(PAIR + "Bob rules 2 Cook 50, Bob ranks Cid 2, Cid hunts, Cid hunts",
        ExpectedResult = "Bob Master, Cid Cook 20%, Dot Member 5, 48 exp; Bob 500 Candle 1; Cid 100 ")]
    [TestCase(PAIR + "Bob learns Larder, Cid earns 350, Cid learns Larder, Bob learns Nothing, Bob learns Table, "
        + "Bob learns Table, Bob learns Larder, Bob learns Larder",
        ExpectedResult = "Bob Master, Cid Member 5, Dot Member 5, 50 exp, level 3, Table 1, Larder 1; "
            + "Bob 500 Candle 1 [NoGuildSkillPoint GuildSkillReachedMaxLevel NoGuildSkillPoint]; Cid 100  [NotGuildLeader]")]
    [TestCase(PAIR + "Cid gives 70, Bob gives 9999, Bob takes 50, Cid takes -5, Cid takes 21",
        ExpectedResult = "Bob Master, Cid Member 5, Dot Member 5, 20 gold; Bob 550 Candle 1 [NotEnoughGoldToDeposit]; "
            + "Cid 30  [NotEnoughGoldToWithdraw]")]
    [TestCase(PAIR + "Bob gives 500, Cid owes, Cid takes 1",
        ExpectedResult = "Bob Master, Cid Member 5, Dot Member 5, 499 gold; Bob 0 Candle 1; Cid -99 ")]
    public string AGuild(string script)
    {
        using var cast = Make();
        cast.Play(script);
        var manager = cast.Hamlet.Host.Manager;
        var known = cast.Hamlet.Host.Do(() =>
        {
            if (manager.TryGetGuild(1, out var guild))
                manager.AddGuildMember(cast.Hamlet.Find(guild.GetLeader().characterName), cast["Dot"].Served);
            return guild;
        });
        cast.Hamlet.Game.Run(0.5);
        string facts = cast.Hamlet.Host.Do(() => Describe(known));
        foreach (var member in cast.Actors.Where(actor => actor.Served.GuildId > 0))
            Assert.That(member.Peer.Do(() => Describe(BaseGameNetworkManager.ClientGuild)),
                Is.EqualTo(facts), $"as {member.Name} knows it");
        return facts + string.Join("; ",
            new[] { cast["Bob"], cast["Cid"] }.Select(actor => $"{actor.Name} {actor.Own.Gold} {actor.Bag}{actor.Notices}"));
    }

    [Test]
    public void MembersUseWhatTheirGuildHasLearned()
    {
        using var cast = Make();
        cast.Play(PAIR + "Cid earns 350, Bob learns Larder, Bob learns Table, "
            + "Cid uses Table, Cid uses Larder, Cid uses Larder, Dot uses Larder");
        var cid = cast["Cid"].Own;
        Assert.That(cid.Buffs.Select(buff => (buff.GetGuildSkill()!.Id, buff.level)),
            Is.EqualTo(new[] { ("Larder", (short)1) }));
        Assert.That(cid.Buffs[0].buffRemainsDuration, Is.LessThan(30), "it counts down for its owner too");
        Assert.That((cid.SkillUsages.Count, cast["Dot"].Own.Buffs.Count), Is.EqualTo((1, 0)));
    }

    /// <summary>
    /// The reward is 25 of each, and a bonus is rounded up. A death costs 2 % of the level's 1000 without the skill.
    /// </summary>
    [TestCase(RewardGivenType.KillMonster, ExpectedResult = "28 exp, 33 gold, 10 lost")]
    [TestCase(RewardGivenType.PartyShare, ExpectedResult = "30 exp, 35 gold, 10 lost")]
    [TestCase(RewardGivenType.Quest, ExpectedResult = "25 exp, 25 gold, 10 lost")]
    public string APassiveSkillRaisesRewardsAndSoftensDeath(RewardGivenType type)
    {
        using var cast = Make();
        cast.Play(PAIR + "Cid earns 350, Bob learns Table");
        var (cid, reward) = (cast["Cid"].Served, new Reward { exp = 25, gold = 25 });
        return cast.Hamlet.Host.Do(() =>
        {
            (GameInstance.Singleton.expTree, cid.Exp, cid.Gold) = ([1000], 0, 0);
            cid.RewardExp(reward, 1, type);
            cid.RewardCurrencies(reward, 1, type);
            int exp = cid.Exp;
            cid.CurrentHp = 0;
            cid.ValidateRecovery();
            return $"{exp} exp, {cid.Gold} gold, {exp - cid.Exp} lost";
        });
    }

    private static Cast Make()
    {
        var cast = new Cast(guests: 3, Acts, CONTENT, static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddGuildSkills(peer.World.Assets<GuildSkill>());
            GameInstance.Singleton.socialSystemSetting = peer.World.Asset<SocialSystemSetting>("Setting");
        });
        cast.Hamlet.Host.Do(() =>
        {
            var bob = cast["Bob"].Served;
            (bob.Gold, cast["Cid"].Served.Gold) = (1000, 100);
            bob.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Candle"), 1, 3));
        });
        return cast;
    }

    private static string Describe(GuildData? guild)
    {
        if (guild == null)
            return "";
        var members = guild.GetSortedMembers().Select(member =>
        {
            var role = guild.GetRole(guild.GetMemberRole(member.id));
            string share = role.shareExpPercentage > 0 ? $" {role.shareExpPercentage}%" : "";
            return $"{member.characterName} {role.roleName}{share}";
        });
        (string, int)[] numbers = [($"{guild.exp} exp", guild.exp), ($"level {guild.level}", guild.level - 1),
            ($"{guild.skillPoint} points", guild.skillPoint), ($"{guild.gold} gold", guild.gold)];
        return string.Join(", ", [
            .. members,
            .. new[] { guild.guildMessage }.Where(static message => message.Length > 0),
            .. numbers.Where(static number => number.Item2 != 0).Select(static number => number.Item1),
            .. guild.GetSkillLevels().Select(static entry => $"{GameInstance.GuildSkills[entry.Key].Id} {entry.Value}")
        ]) + "; ";
    }

    private static byte Byte(string word) => byte.Parse(word, CultureInfo.InvariantCulture);
}
