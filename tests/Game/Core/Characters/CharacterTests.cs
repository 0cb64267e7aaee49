namespace Vantrel.Game.Tests.Core;

public class CharacterTests : GameTest
{
    private readonly DamageElement flame = new() { Name = "Flame" };

    [Test]
    public void AMonsterHasItsConfiguredValuesAtItsDefaultLevel()
    {
        var brute = new MonsterCharacter
        {
            defaultLevel = 10,
            stats = new CharacterStatsIncremental
            {
                baseStats = new CharacterStats { hp = 500 },
                statsIncreaseEachLevel = new CharacterStats { hp = 20 },
            },
            damageAmount = new DamageIncremental
            {
                amount = new IncrementalMinMaxFloat
                {
                    baseAmount = new MinMaxFloat(30, 40),
                    amountIncreaseEachLevel = new MinMaxFloat(2, 3),
                },
            },
        };
        Assert.That(brute.GetCharacterStats(10).hp, Is.EqualTo(500));
        Assert.That(brute.GetCharacterStats(1).hp, Is.EqualTo(320));
        Assert.That(brute.DamageAmount.amount.GetAmount(10), Is.EqualTo(new MinMaxFloat(30, 40)));
        Assert.That(brute.DamageAmount.amount.GetAmount(1), Is.EqualTo(new MinMaxFloat(12, 13)));
    }

    [TestCase(1, 0.5f, ExpectedResult = 1.1f)]
    [TestCase(3, 0.5f, ExpectedResult = 0.6f, Description = "the fraction is lost on the way down to level 1")]
    public float ResistanceAtLevelThree(short defaultLevel, float resistance)
    {
        var amount = new IncrementalFloat { baseAmount = resistance, amountIncreaseEachLevel = 0.3f };
        var brute = new MonsterCharacter
        {
            defaultLevel = defaultLevel,
            resistances = [new ResistanceIncremental { damageElement = flame, amount = amount }],
        };
        return MathF.Round(brute.GetCharacterResistances(3)[flame], 3);
    }

    [TestCase(50, 50, 50, 50)]
    [TestCase(80, 60, 60, 60, Description = "the lower bound never lies above the upper one")]
    [TestCase(10, 12, 10, 11, Description = "the upper bound itself is never given")]
    public void ExperienceLiesBetweenItsBounds(int min, int max, int least, int most)
    {
        var hare = new MonsterCharacter { randomExpMin = min, randomExpMax = max };
        var drawn = Enumerable.Range(0, 100).Select(_ => hare.RandomExp()).ToHashSet();
        Assert.That((drawn.Min(), drawn.Max()), Is.EqualTo((least, most)));
    }

    [TestCase(3, 5, 1, ExpectedResult = 3)]
    [TestCase(8, 5, 1, ExpectedResult = 5)]
    [TestCase(8, 5, 0, ExpectedResult = 0)]
    [TestCase(0, 5, 1, ExpectedResult = 0)]
    public int NoMoreDropsThanThereAreKindsOrRolls(int kinds, byte rolls, float dropRate)
    {
        var drop = new ItemDrop { item = new JunkItem(), amount = 2, dropRate = dropRate };
        var hare = new MonsterCharacter
        {
            maxDropItems = rolls,
            randomItems = [.. Enumerable.Repeat(drop, kinds / 2), default],
            itemDropTable = new ItemDropTable { randomItems = [.. Enumerable.Repeat(drop, kinds - kinds / 2)] },
        };
        int count = 0;
        hare.RandomItems((_, amount) => count += amount / 2);
        return count;
    }

    [TestCase("Billhook", "BarrelLid", ExpectedResult = "Billhook -")]
    [TestCase("Knife", "Knife", ExpectedResult = "Knife Knife")]
    [TestCase("Blade", "Knife", ExpectedResult = "Blade -")]
    [TestCase("Blade", "BarrelLid", ExpectedResult = "Blade BarrelLid")]
    [TestCase("Reed", "Blade", ExpectedResult = "- -")]
    [TestCase("Knife", "Reed", ExpectedResult = "Knife -")]
    public string NewCharactersHoldOnlyValidWeapons(string rightHand, string leftHand)
    {
        World.ReadContent("""
            <content>
              <WeaponType name="TwoHands" equipType="TwoHand"/>
              <WeaponType name="OneHand" equipType="OneHand"/>
              <WeaponType name="EitherHand" equipType="OneHandCanDual"/>
              <WeaponItem name="Billhook" weaponType="TwoHands"/>
              <WeaponItem name="Blade" weaponType="OneHand"/>
              <WeaponItem name="Knife" weaponType="EitherHand"/>
              <ShieldItem name="BarrelLid"/>
              <JunkItem name="Reed"/>
            </content>
            """);
        var warden = new PlayerCharacter
        {
            Name = "Warden",
            rightHandEquipItem = World.Asset<BaseItem>(rightHand),
            leftHandEquipItem = World.Asset<BaseItem>(leftHand),
        };
        GameInstance.AddCharacters([warden]);
        return $"{warden.rightHandEquipItem?.Name ?? "-"} {warden.leftHandEquipItem?.Name ?? "-"}";
    }

    [Test]
    public void NewCharactersWearOnePiecePerSlot()
    {
        var hat = new ArmorType { Name = "Hat" };
        var cap = new ArmorItem { Name = "Cap", armorType = hat };
        var warden = new PlayerCharacter
        {
            Name = "Warden",
            armorItems = [cap, new ArmorItem { Name = "Hood", armorType = hat }, new JunkItem { Name = "Reed" }],
        };
        GameInstance.AddCharacters([warden]);
        Assert.That(warden.armorItems, Is.EqualTo(new[] { cap }));
    }
}
