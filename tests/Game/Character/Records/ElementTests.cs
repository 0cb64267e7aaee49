namespace Vantrel.Game.Tests.Character;

public class ElementTests : RecordTest
{
    private readonly PlayerCharacterData player = new() { CurrentHp = 50, CurrentMp = 50, CurrentStamina = 50 };

    [SetUp]
    public void MakeData()
    {
        Load("""
            <MonsterCharacter name="Wolf"/><MonsterCharacter name="Hare"/>
            <JunkItem name="Nut" maxStack="10"/>
            <PotionItem name="Ale"><buff><duration baseAmount="3"/></buff></PotionItem>
            <WeaponItem name="Blade" maxDurability="40" lockDuration="5"/><WeaponItem name="Bow" ammoCapacity="6"/>
            <Quest name="Hunt"><tasks>
              <item taskType="KillMonster"><monsterCharacterAmount monster="Wolf" amount="2"/></item>
              <item taskType="CollectItem"><itemAmount item="Nut" amount="12"/></item>
              <item taskType="TalkToNpc"/>
            </tasks></Quest>
            <Skill name="Bolt" skillBuffType="BuffToUser" skillAttackType="Normal" isDebuff="true">
              <consumeHp baseAmount="1"/><consumeMp baseAmount="4" amountIncreaseEachLevel="2"/>
              <consumeStamina baseAmount="3"/>
              <coolDownDuration baseAmount="9" amountIncreaseEachLevel="-1"/>
              <buff><duration baseAmount="1" amountIncreaseEachLevel="1"/></buff><debuff><duration baseAmount="7"/></debuff>
            </Skill>
            <GuildSkill name="Bolt"><coolDownDuration baseAmount="60"/><buff><duration baseAmount="30"/></buff></GuildSkill>
            """);
        GameInstance.AddGuildSkills(World.Assets<GuildSkill>());
    }

    [Test]
    public void QuestsCountWhatTheyAskFor()
    {
        var quest = CharacterQuest.Create(World.Asset<Quest>("Hunt"));
        Assert.That(Progress(), Is.EqualTo("0 0 0"));
        Assert.That((quest.AddKillMonster(Id("Wolf"), 1), quest.AddKillMonster(Id("Hare"), 1)), Is.EqualTo((true, false)));
        player.NonEquipItems = [CharacterItem.Create(Id("Nut"), 1, 10), CharacterItem.Create(Id("Nut"), 1, 2)];
        quest.CompletedTasks.Add(2);
        Assert.That((Progress(), quest.IsAllTasksDone(player)), Is.EqualTo(("1 12! 1!", false)));
        quest.AddKillMonster(Id("Wolf"), 2);
        Assert.That((Progress(), quest.IsAllTasksDone(player)), Is.EqualTo(("3! 12! 1!", true)));

        string Progress() => string.Join(' ', Enumerable.Range(0, 3).Select(
            task => quest.GetProgress(player, task, out bool isComplete) + (isComplete ? "!" : "")));
    }

    [Test]
    public void KillCountsAndSocketsAreParsedFromText()
    {
        var quest = new CharacterQuest();
        Assert.That(quest.ReadKilledMonsters("12:3;;x;5:1:2;7:4;"),
            Is.EqualTo(new Dictionary<int, int> { [12] = 3, [7] = 4 }));
        Assert.That(quest.WriteKilledMonsters(), Is.EqualTo("12:3;7:4;"));
        Assert.That(new CharacterItem { Sockets = { 1 } }.ReadSockets("0;-5;"), Is.EqualTo(new[] { 0, -5 }));
    }

    [TestCase(SkillUsageType.Skill, ExpectedResult = "7 s, 49 HP, 42 MP, 47 stamina")]
    [TestCase(SkillUsageType.GuildSkill, ExpectedResult = "60 s, 50 HP, 50 MP, 50 stamina")]
    public string ASkillCostsAndCoolsDown(SkillUsageType type)
    {
        var usage = CharacterSkillUsage.Create(type, Id("Bolt"));
        usage.Use(player, 3);
        return $"{usage.coolDownRemainsDuration} s, "
            + $"{player.CurrentHp} HP, {player.CurrentMp} MP, {player.CurrentStamina} stamina";
    }

    [TestCase(BuffType.SkillBuff, "Bolt", ExpectedResult = 3)]
    [TestCase(BuffType.SkillDebuff, "Bolt", ExpectedResult = 7)]
    [TestCase(BuffType.GuildSkillBuff, "Bolt", ExpectedResult = 30)]
    [TestCase(BuffType.PotionBuff, "Ale", ExpectedResult = 3)]
    [TestCase(BuffType.PotionBuff, "Nut", ExpectedResult = 0)]
    [TestCase(BuffType.SkillBuff, "Ale", ExpectedResult = 0)]
    public float ABuffLastsAsItsSourceSays(BuffType type, string source)
    {
        var buff = CharacterBuff.Create(type, Id(source), 3);
        buff.Apply(null);
        return buff.buffRemainsDuration;
    }

    [Test]
    public void NewItemsHaveFullDurabilityAndMayBeLocked()
    {
        var (blade, bow) = (CharacterItem.Create(Id("Blade")), CharacterItem.Create(Id("Bow")));
        Assert.That((blade.durability, blade.IsLock(), blade.IsBroken(), blade.IsAmmoEmpty()),
            Is.EqualTo((40, true, false, false)));
        Assert.That((bow.IsLock(), bow.IsBroken(), bow.IsAmmoEmpty(), bow.IsAmmoFull()),
            Is.EqualTo((false, false, true, false)));
        blade.OnFrame(5);
        blade.durability = 0;
        Assert.That((blade.IsLock(), blade.IsBroken()), Is.EqualTo((false, true)));
    }

    [TestCase("Blade", "Bow", false, ExpectedResult = "Blade right")]
    [TestCase("Blade", "Bow", true, ExpectedResult = "Bow left")]
    [TestCase("Blade", "", true, ExpectedResult = "Blade right")]
    [TestCase("", "Bow", false, ExpectedResult = "Bow left")]
    [TestCase("Nut", "", true, ExpectedResult = "<DEFAULT_WEAPON> right")]
    public string TheHandThatHoldsAWeaponStrikes(string right, string left, bool isLeftHand)
    {
        GameInstance.AddItems([(BaseItem)Game.DefaultWeaponItem]);
        player.EquipWeapons = new EquipWeapons { rightHand = Held(right), leftHand = Held(left) };
        var weapon = player.GetAvailableWeapon(ref isLeftHand);
        return $"{weapon.GetItem()?.Name} {(isLeftHand ? "left" : "right")}";

        static CharacterItem Held(string name) => name == "" ? new CharacterItem() : CharacterItem.Create(Id(name));
    }

    [TestCase(0, ExpectedResult = 0)]
    [TestCase(1, ExpectedResult = 10)]
    [TestCase(2, ExpectedResult = 30)]
    [TestCase(3, ExpectedResult = 0, Description = "the last level")]
    public int NextLevelExpComesFromTheExpTree(short level)
    {
        Game.ExpTree = [10, 30];
        player.Level = level;
        return player.GetNextLevelExp();
    }
}
