namespace Vantrel.Game.Tests.Core;

public class ItemTests : GameTest
{
    [TestCase(20, ExpectedResult = "1 20")]
    [TestCase(0, ExpectedResult = "1 1", Description = "filling stacks of nothing would never end")]
    public string EquipmentNeverStacks(short maxStack)
    {
        var weapon = new WeaponItem { Name = "AshBow", maxStack = maxStack };
        var potion = new PotionItem { Name = "WillowTea", maxStack = maxStack };
        GameInstance.AddItems([weapon, potion]);
        return $"{weapon.maxStack} {potion.maxStack}";
    }

    [Test]
    public void RarityColoursTheTitle()
    {
        var make = new ItemRefine { title = "Fine Make", titleColor = new Color(0.2f, 1, 0), levels = [new(), new()] };
        var blade = new WeaponItem { title = "Watch Blade", itemRefine = make };
        Assert.That(blade.Title, Is.EqualTo("<color=#33FF00>Watch Blade</color>"));
        Assert.That(blade.RarityTitle, Is.EqualTo("<color=#33FF00>Fine Make</color>"));
        Assert.That(blade.MaxLevel, Is.EqualTo(2));
        make.titleColor = make.titleColor with { A = 0 };
        Assert.That(blade.Title, Is.EqualTo("Watch Blade"));
        Assert.That(blade.RarityTitle, Is.EqualTo("<color=#33FF00>Fine Make</color>"));
        Assert.That(new JunkItem().RarityTitle, Is.EqualTo("Normal"));
        Assert.That(new JunkItem().MaxLevel, Is.EqualTo(1));
    }

    [TestCase(Item.LegacyItemType.Mount, ExpectedResult = "Mount Mount usable")]
    [TestCase(Item.LegacyItemType.Skill, ExpectedResult = "Skill Skill usable")]
    [TestCase(Item.LegacyItemType.SkillLearn, ExpectedResult = "Potion Potion usable")]
    [TestCase(Item.LegacyItemType.SocketEnhancer, ExpectedResult = "SocketEnhancer Socket Enhancer ")]
    [TestCase((Item.LegacyItemType)20, ExpectedResult = "Junk Unknow ")]
    public string TheAllInOneKindCountsAs(Item.LegacyItemType itemType)
    {
        var item = new Item { itemType = itemType };
        return $"{item.ItemType} {item.TypeTitle} {(item.IsUsable() ? "usable" : "")}";
    }

    [Test]
    public void ArmourIsWornWhereItsTypeSays()
    {
        var hat = new ArmorType { Name = "Hat" };
        Assert.That(new ArmorItem { armorType = hat }.EquipPosition, Is.EqualTo("Hat"));
        Assert.That(new ArmorItem { armorType = hat, equipPosition = "Head" }.EquipPosition, Is.EqualTo("Head"));
        Assert.That(new Item { itemType = Item.LegacyItemType.Armor }.EquipPosition, Is.EqualTo("<UNKNOW_ARMOR>"));
    }

    [TestCase(3, 5, false, ExpectedResult = GameMessage.Type.NotEnoughAttributeAmounts)]
    [TestCase(10, 5, true, ExpectedResult = GameMessage.Type.NotMatchCharacterClass)]
    [TestCase(10, 4, false, ExpectedResult = GameMessage.Type.NotEnoughLevel)]
    [TestCase(10, 5, false, ExpectedResult = GameMessage.Type.None)]
    [TestCase(3, 1, true, ExpectedResult = GameMessage.Type.NotEnoughAttributeAmounts, Description = "asked first")]
    public GameMessage.Type WhoMayWearABillhook(short points, short level, bool isFowler)
    {
        var brawn = new Attribute { Name = "Brawn" };
        var warden = new PlayerCharacter { Name = "Warden" };
        var fowler = new PlayerCharacter { Name = "Fowler" };
        GameInstance.AddAttributes([brawn]);
        GameInstance.AddCharacters([warden, fowler]);
        var billhook = new WeaponItem
        {
            requirement = new EquipmentRequirement
            {
                character = warden,
                level = 5,
                attributeAmounts = [new AttributeAmount { attribute = brawn, amount = 10 }],
            },
        };
        var character = new PlayerCharacterData { DataId = (isFowler ? fowler : warden).DataId, Level = level };
        character.Attributes.Add(CharacterAttribute.Create(brawn, points));
        bool canEquip = billhook.CanEquip(character, out var gameMessageType);
        Assert.That(canEquip, Is.EqualTo(gameMessageType == GameMessage.Type.None));
        return gameMessageType;
    }

    [TestCase(0, 9, 0, ExpectedResult = GameMessage.Type.NotEnoughStatPoint)]
    [TestCase(10, 9, 1, ExpectedResult = GameMessage.Type.None, Description = "up to the limit itself")]
    [TestCase(10, 10, 1, ExpectedResult = GameMessage.Type.AttributeReachedMaxAmount)]
    [TestCase(0, 500, 1, ExpectedResult = GameMessage.Type.None)]
    public GameMessage.Type AnAttributeGrowsToItsLimit(short maxAmount, short amount, short statPoint)
    {
        var grit = new Attribute { maxAmount = maxAmount };
        grit.CanIncreaseAmount(new PlayerCharacterData { StatPoint = statPoint }, amount, out var gameMessageType);
        Assert.That(grit.CanIncreaseAmount(new PlayerCharacterData(), amount, out _, checkStatPoint: false),
            Is.EqualTo(gameMessageType != GameMessage.Type.AttributeReachedMaxAmount));
        return gameMessageType;
    }
}
