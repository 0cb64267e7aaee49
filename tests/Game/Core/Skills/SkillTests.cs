namespace Vantrel.Game.Tests.Core;

public class SkillTests : GameTest
{
    private readonly DamageElement flame = new() { Name = "Flame" };
    private readonly Attribute wits = new() { Name = "Wits" };
    private readonly WeaponType bladeType = new() { Name = "Blade" };
    private readonly PlayerCharacter lampwright = new() { Name = "Lampwright" };
    private WeaponItem blade = null!;

    [SetUp]
    public void MakeBlade()
    {
        blade = new WeaponItem
        {
            Name = "WatchBlade",
            weaponType = bladeType,
            damageAmount = new DamageIncremental { amount = Damage(10, 20) },
        };
        GameInstance.AddItems([blade]);
        GameInstance.AddAttributes([wits]);
    }

    [TestCase("", 2, ExpectedResult = GameMessage.Type.None)]
    [TestCase("", 3, ExpectedResult = GameMessage.Type.SkillReachedMaxLevel)]
    [TestCase("Wits", 2, ExpectedResult = GameMessage.Type.NotEnoughAttributeAmounts)]
    [TestCase("Spark", 2, ExpectedResult = GameMessage.Type.NotEnoughSkillLevels)]
    [TestCase("Level", 2, ExpectedResult = GameMessage.Type.NotEnoughLevel, Description = "of the level that is learned")]
    [TestCase("Point", 2, ExpectedResult = GameMessage.Type.NotEnoughSkillPoint)]
    public GameMessage.Type LearningTheNextLevelNeeds(string lacking, short level)
    {
        var spark = new Skill { Name = "Spark" };
        var bolt = new Skill
        {
            Name = "WaxBolt",
            maxLevel = 3,
            requirement = new SkillRequirement
            {
                characterLevel = new IncrementalShort { baseAmount = 1, amountIncreaseEachLevel = 2 },
                attributeAmounts = [new AttributeAmount { attribute = wits, amount = 5 }],
                skillLevels = [new SkillLevel { skill = spark, level = 1 }],
            },
        };
        lampwright.skillLevels = [new SkillLevel { skill = bolt }, new SkillLevel { skill = spark }];
        GameInstance.AddCharacters([lampwright]);
        var character = new PlayerCharacterData
        {
            DataId = lampwright.DataId,
            Level = (short)(lacking == "Level" ? 4 : 9),
            SkillPoint = (short)(lacking == "Point" ? 0 : 1),
        };
        character.Attributes.Add(CharacterAttribute.Create(wits, (short)(lacking == "Wits" ? 4 : 5)));
        character.Skills.Add(CharacterSkill.Create(spark, (short)(lacking == "Spark" ? 0 : 1)));
        Assert.That(new Skill { Name = "Foreign" }.CanLevelUp(character, 0, out var silent), Is.False);
        Assert.That(silent, Is.EqualTo(GameMessage.Type.None), "its class doesn't have that skill");
        bolt.CanLevelUp(character, level, out var gameMessageType);
        return gameMessageType;
    }

    [Test]
    public void DamageOfOneUseAddsUpAllItsParts()
    {
        var character = new CharacterData { EquipWeapons = new EquipWeapons { rightHand = CharacterItem.Create(blade) } };
        character.Attributes.Add(CharacterAttribute.Create(wits, 4));
        var cut = new Skill
        {
            skillAttackType = Skill.SkillAttackType.BasedOnWeapon,
            weaponDamageInflictions = [new() { damageElement = flame, rate = new IncrementalFloat { baseAmount = 0.5f } }],
            additionalDamageAmounts = [new() { damageElement = flame, amount = Damage(1, 2) }],
        };
        var damages = cut.GetAttackDamages(character, 1, isLeftHand: true);
        Assert.That(damages[Game.DefaultDamageElement], Is.EqualTo(new MinMaxFloat(10, 20)));
        Assert.That(damages[flame], Is.EqualTo(new MinMaxFloat(6, 12)));

        var bolt = new Skill
        {
            skillAttackType = Skill.SkillAttackType.Normal,
            damageAmount = new DamageIncremental { damageElement = flame, amount = Damage(5, 6) },
            effectivenessAttributes = [new() { attribute = wits, effectiveness = 0.5f }],
        };
        Assert.That(bolt.GetAttackDamages(character, 1, false)[flame], Is.EqualTo(new MinMaxFloat(7, 8)));
        Assert.That(new Skill().GetAttackDamages(character, 1, false), Is.Empty);
    }

    [TestCase("", ExpectedResult = "True None")]
    [TestCase("Level", ExpectedResult = "False SkillLevelIsZero")]
    [TestCase("Learned", ExpectedResult = "False SkillIsNotLearned")]
    [TestCase("Weapon", ExpectedResult = "False CannotUseSkillByCurrentWeapon")]
    [TestCase("Passive", ExpectedResult = "False None")]
    [TestCase("Mp", ExpectedResult = "False NotEnoughMp")]
    [TestCase("Rest", ExpectedResult = "False SkillIsCoolingDown")]
    [TestCase("Target", ExpectedResult = "False NoSkillTarget")]
    public string UsingASkillNeeds(string lacking)
    {
        var song = new Skill
        {
            Name = "HearthSong",
            skillType = lacking == "Passive" ? SkillType.Passive : SkillType.Active,
            skillBuffType = lacking == "Target" ? Skill.SkillBuffType.BuffToTarget : Skill.SkillBuffType.BuffToUser,
            consumeMp = new IncrementalInt { baseAmount = 8 },
            availableWeapons = [lacking == "Weapon" ? new WeaponType() : bladeType],
        };
        lampwright.skillLevels = [new SkillLevel { skill = song, level = (short)(lacking == "Learned" ? 0 : 1) }];
        GameInstance.AddCharacters([lampwright]);
        var singer = new SceneObject("Singer").Add<BarePlayer>();
        singer.DataId = lampwright.DataId;
        singer.CurrentMp = lacking == "Mp" ? 7 : 8;
        singer.EquipWeapons = new EquipWeapons { leftHand = CharacterItem.Create(blade) };
        var usage = CharacterSkillUsage.Create(SkillUsageType.Skill, song.DataId);
        usage.coolDownRemainsDuration = lacking == "Rest" ? 0.1f : 0;
        singer.SkillUsages.Add(usage);
        singer.MarkToMakeCaches();
        bool canUse = song.CanUse(singer, (short)(lacking == "Level" ? 0 : 1), false, out var gameMessageType);
        return $"{canUse} {gameMessageType}";
    }

    [Test]
    public void AimIsPulledIntoReachOverTheMap()
    {
        var rain = new SimpleAreaAttackSkill { castDistance = new IncrementalFloat { baseAmount = 9 } };
        var singer = new SceneObject("Singer").Add<BarePlayer>();
        singer.Transform.Position = new Vector3(1, 0, 1);
        Assert.That(rain.ClampAimPosition(singer, 1, new Vector3(31, 7, 41)), Is.EqualTo(new Vector3(7, 7, 9)));
        Assert.That(rain.ClampAimPosition(singer, 1, new Vector3(1, 90, 11)), Is.EqualTo(new Vector3(1, 90, 11)));
    }

    private static IncrementalMinMaxFloat Damage(float min, float max) => new() { baseAmount = new MinMaxFloat(min, max) };
}
