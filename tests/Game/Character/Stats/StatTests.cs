namespace Vantrel.Game.Tests.Character;

public class StatTests : RecordTest
{
    private PlayerCharacterData character = null!;

    [SetUp]
    public void MakeAWardenOfLevelFive()
    {
        Load("""
            <Attribute name="Brawn" maxAmount="10"><statsIncreaseEachLevel hp="5"/></Attribute>
            <Attribute name="Frailty"><statsIncreaseEachLevel hp="-30"/></Attribute>
            <DamageElement name="Blow"/>
            <DamageElement name="Flame"/>
            <PlayerCharacter name="Warden">
              <stats>
                <baseStats hp="80" accuracy="20" evasion="10" criDmgRate="2" moveSpeed="4" weightLimit="50"/>
                <statsIncreaseEachLevel hp="25"/>
              </stats>
              <attributes><item attribute="Brawn"><amount baseAmount="3"/></item></attributes>
              <armors><item damageElement="Blow"><amount baseAmount="2" amountIncreaseEachLevel="1"/></item></armors>
              <skillLevels><item skill="ThickSkin"/></skillLevels>
            </PlayerCharacter>
            <Skill name="ThickSkin" skillType="Passive" maxLevel="9">
              <buff><increaseStats><baseStats hp="7"/><statsIncreaseEachLevel hp="1"/></increaseStats></buff>
            </Skill>
            <Skill name="Kick"><buff><increaseStats><baseStats hp="1000"/></increaseStats></buff></Skill>
            <ArmorItem name="Vest" maxDurability="100">
              <armorAmount damageElement="Blow"><amount baseAmount="20"/></armorAmount>
              <increaseStats><baseStats hp="50"/></increaseStats>
              <increaseStatsRate><baseStats hp="0.1"/></increaseStatsRate>
              <increaseArmors><item damageElement="Flame"><amount baseAmount="3"/></item></increaseArmors>
            </ArmorItem>
            <ArmorItem name="Belt">
              <increaseAttributes><item attribute="Brawn"><amount baseAmount="6"/></item></increaseAttributes>
              <increaseAttributesRate><item attribute="Brawn"><amount baseAmount="0.5"/></item></increaseAttributesRate>
            </ArmorItem>
            <ArmorItem name="Ring"><increaseSkillLevels><item skill="ThickSkin" level="2"/></increaseSkillLevels></ArmorItem>
            <ArmorItem name="Curse"><increaseStatsRate>
              <baseStats hp="-0.5" accuracy="-0.5" evasion="-0.5" criDmgRate="-0.5" moveSpeed="-0.5"/>
            </increaseStatsRate></ArmorItem>
            <ArmorItem name="Livery" equipmentSet="Watch"/>
            <WeaponItem name="Blade" equipmentSet="Watch">
              <increaseArmors><item damageElement="Flame"><amount baseAmount="5"/></item></increaseArmors>
            </WeaponItem>
            <SocketEnhancerItem name="Bead"><socketEnhanceEffect>
              <stats hp="9"/><armors><item damageElement="Flame" amount="4"/></armors>
            </socketEnhanceEffect></SocketEnhancerItem>
            <EquipmentSet name="Watch"><effects>
              <item><stats hp="10"/><statsRate hp="0.5"/></item>
              <item><stats hp="1"/><skills><item skill="ThickSkin" level="1"/></skills></item>
            </effects></EquipmentSet>
            <PotionItem name="Ale"><buff disallowMove="true">
              <increaseStats><baseStats hp="30.9"/></increaseStats>
              <increaseStatsRate><baseStats hp="0.1"/></increaseStatsRate>
            </buff></PotionItem>
            <PotionItem name="Veil"><buff isHide="true"/></PotionItem>
            """);
        character = new PlayerCharacterData { DataId = Id("Warden"), Level = 5 };
        character.Attributes.Add(CharacterAttribute.Create(Id("Brawn"), 1));
    }

    // 80 + 4 levels of 25 + 4 points of 5 = 200 is the base, to which alone the rates apply.
    [TestCase("", ExpectedResult = 200)]
    [TestCase("Vest", ExpectedResult = 200 + 50 + 20)]
    [TestCase("Vest Ale", ExpectedResult = 200 + 50 + 20 + 30 + 20, Description = "the fraction is cut last")]
    [TestCase("Vest Vest Ale Ale", ExpectedResult = 200 + 100 + 40 + 61 + 40)]
    [TestCase("Belt", ExpectedResult = 200 + 6 * 5 + 2 * 5, Description = "half of the base's 4 points")]
    [TestCase("Belt Belt", ExpectedResult = 200 + 12 * 5 + 4 * 5)]
    [TestCase("Ring", ExpectedResult = 200 + 8, Description = "a passive skill that only a ring grants")]
    [TestCase("ThickSkin:1 Ring", ExpectedResult = 200 + 9)]
    [TestCase("ThickSkin:0 Kick:3", ExpectedResult = 200, Description = "neither learned nor passive")]
    [TestCase("Livery", ExpectedResult = 200)]
    [TestCase("Livery Livery", ExpectedResult = 200 + 10 + 100)]
    [TestCase("Livery Blade", ExpectedResult = 200 + 10 + 100)]
    [TestCase("Livery Livery Vest", ExpectedResult = 200 + 10 + 100 + 50 + 20)]
    [TestCase("Livery Livery Livery Livery Blade",
        ExpectedResult = 200 + 10 + 100 + 1, Description = "there are two effects")]
    public int MaxHp(string gained)
    {
        Gain(gained);
        return character.GetCaches().MaxHp;
    }

    [TestCase("", ExpectedResult = (float[])[6, 0])]
    [TestCase("Vest", ExpectedResult = (float[])[26, 3])]
    [TestCase("Vest/40", ExpectedResult = (float[])[6 + 15, 3], Description = "worn down to 40 %")]
    [TestCase("Vest/5", ExpectedResult = (float[])[6, 3])]
    [TestCase("Vest+Bead", ExpectedResult = (float[])[26, 7])]
    [TestCase("Blade+Bead", ExpectedResult = (float[])[6, 9], Description = "no armour itself")]
    public float[] ArmorAgainstBlowsAndFlame(string gained)
    {
        Gain(gained);
        var caches = character.GetCaches();
        return [caches.GetArmor("Blow"), caches.GetArmor("Flame")];
    }

    [TestCase("Curse", ExpectedResult = (float[])[100, 10, 5, 1, 2])]
    [TestCase("Curse Curse", ExpectedResult = (float[])[1, 1, 0, 0, 0])]
    [TestCase("Curse Curse Curse", ExpectedResult = (float[])[1, 1, 0, 0, 0], Description = "nobody walks backwards")]
    public float[] WhatCursesLeave(string gained)
    {
        Gain(gained);
        var stats = character.GetCaches().Stats;
        return [stats.hp, stats.accuracy, stats.evasion, stats.criDmgRate, stats.moveSpeed];
    }

    [Test]
    public void AnAttributeThatCostsHealthKillsNobody()
    {
        character.Attributes.Add(CharacterAttribute.Create(Id("Frailty"), 9));
        Assert.That(character.GetCaches().MaxHp, Is.EqualTo(1));
    }

    [Test]
    public void AnAttributeIsCappedButItsStatsAreNot()
    {
        Gain("Belt");
        var caches = character.GetCaches();
        Assert.That((caches.GetAttribute("Brawn"), caches.MaxHp), Is.EqualTo((10, 240)));
        Assert.That(character.GetAttributes(true, true, null).Values, Is.EqualTo(new[] { 12 }), "uncapped");
    }

    [Test]
    public void OnlyTheWeaponsInTheHandsCount()
    {
        character.NonEquipItems.Add(CharacterItem.Create(Id("Vest")));
        character.EquipItems.Add(CharacterItem.Create(Id("Vest"), 1, 0));
        character.EquipItems.Add(CharacterItem.Create(Id("Blade")));
        character.SelectableWeaponSets = [new(), new() { leftHand = CharacterItem.Create(Id("Blade")) }];
        Assert.That(character.GetCaches().GetArmor("Flame"), Is.Zero);
        character.EquipWeaponSet = 1;
        Assert.That(character.GetCaches().GetArmor("Flame"), Is.EqualTo(5));
    }

    [Test]
    public void WithoutAClassOnlySpentPointsCount()
    {
        Gain("ThickSkin:3");
        character.DataId = 0;
        var caches = character.GetCaches();
        Assert.That((caches.MaxHp, caches.Skills.Count, caches.Armors.Count), Is.EqualTo((5, 0, 0)));
    }

    [Test]
    public void TheCallerChoosesWhatCounts()
    {
        Gain("Vest Ale ThickSkin:1");
        var skills = character.GetSkills(true);
        Assert.Multiple(() =>
        {
            Assert.That(character.GetStats(false, false, null).hp, Is.EqualTo(200));
            Assert.That(character.GetStats(false, false, skills).hp, Is.EqualTo(207));
            Assert.That(character.GetStats(true, false, null).hp, Is.EqualTo(270));
            Assert.That(character.GetStats(false, true, null).hp, Is.EqualTo(250.9f));
            Assert.That(character.GetArmors(false, false, null).Values, Is.EqualTo(new[] { 6 }));
            Assert.That(character.GetIncreaseDamages(false, false, null), Is.Empty);
            Assert.That(((ICharacterData?)null).GetStats(true, true, skills).hp, Is.Zero);
        });
    }

    [Test]
    public void SetBonusesCanBeAddedToOtherSums()
    {
        Gain("Livery Livery");
        var stats = new CharacterStats { hp = 1 };
        var sets = new Dictionary<EquipmentSet, int>();
        character.GetEquipmentSetBonus(ref stats, [], [], [], [], [], sets, true);
        Assert.That((stats.hp, sets.Values.Single()), Is.EqualTo((111, 1)));
        character.GetEquipmentSetBonus(ref stats, [], [], [], [], [], sets, false);
        Assert.That((stats.hp, sets.Values.Single()), Is.EqualTo((110, 1)));
    }

    [Test]
    public void TheCacheIsRenewedByChangesThatMatterOnly()
    {
        Assert.That(character.GetCaches().MaxHp, Is.EqualTo(200));
        character.Exp = character.CurrentHp = 7;
        character.SkillUsages.Add(new CharacterSkillUsage());
        Assert.That(character.Caches.IsRecaching, Is.False);
        character.Attributes[0].amount = 2;
        Assert.That(character.GetCaches().MaxHp, Is.EqualTo(200), "changed in place");
        character.Attributes[0] = character.Attributes[0];
        Assert.That(character.GetCaches().MaxHp, Is.EqualTo(205), "written back");
        character.Level = 6;
        var copy = character.CloneTo(new PlayerCharacterData());
        Assert.That((character.GetCaches().MaxHp, copy.GetCaches().MaxHp), Is.EqualTo((230, 230)));
        Assert.That(copy.Caches, Is.Not.SameAs(character.Caches));
    }

    [Test]
    public void BuffRestrictionsCombine()
    {
        Gain("Ale Veil");
        var caches = character.GetCaches();
        Assert.That(
            (caches.DisallowMove, caches.IsHide, caches.DisallowAttack, caches.DisallowUseSkill, caches.MuteFootstepSound),
            Is.EqualTo((true, true, false, false, false)));
        character.Buffs.Clear();
        Assert.That((character.GetCaches().DisallowMove, character.GetCaches().IsHide), Is.EqualTo((false, false)));
    }

    /// <summary>Adds skills ("Kick:3"), equipment ("Vest/40" with durability, "Vest+Bead" socketed) and buffs.</summary>
    private void Gain(string names)
    {
        foreach (string name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = name.Split(':', '/', '+');
            if (name.Contains(':'))
            {
                character.Skills.Add(CharacterSkill.Create(Id(parts[0]), short.Parse(parts[1])));
                continue;
            }
            var item = CharacterItem.Create(Id(parts[0]));
            if (name.Contains('/'))
                item.durability = float.Parse(parts[1]);
            if (name.Contains('+'))
                item.Sockets.Add(Id(parts[1]));
            if (item.GetPotionItem() != null)
                character.Buffs.Add(CharacterBuff.Create(BuffType.PotionBuff, item.dataId, 1));
            else if (item.GetWeaponItem() != null)
                character.EquipWeapons = new EquipWeapons { rightHand = item };
            else
                character.EquipItems.Add(item);
        }
    }
}
