namespace Vantrel.Game.Tests.Entities;

public class EquipTests
{
    private const string CONTENT = """
        <WeaponType name="Sword"/><WeaponType name="Dagger" equipType="OneHandCanDual"/>
        <WeaponType name="Billhook" equipType="TwoHand"/>
        <WeaponItem name="Sword" weaponType="Sword"/><WeaponItem name="Dagger" weaponType="Dagger"/>
        <WeaponItem name="Billhook" weaponType="Billhook"><requirement level="5"/></WeaponItem>
        <WeaponItem name="Rake" weaponType="Billhook"/>
        <ShieldItem name="Lid"/><JunkItem name="Log"/>
        <ArmorType name="Ring" equippableSlots="2"/>
        <ArmorItem name="Tin" armorType="Ring"/><ArmorItem name="Amber" armorType="Ring"/>
        <ArmorItem name="Jet" armorType="Ring"/>
        """;

    /// <summary>Given the held items and one to equip, returns the hands and the inventory afterwards.</summary>
    [TestCase("Sword Lid", "Rake right", ExpectedResult = "Rake - | Sword Lid")]
    [TestCase("Sword Lid", "Dagger right", ExpectedResult = "Dagger Lid | Sword")]
    [TestCase("- Dagger", "Sword right", ExpectedResult = "Sword - | Dagger")]
    [TestCase("Dagger -", "Dagger left", ExpectedResult = "Dagger Dagger |")]
    [TestCase("Sword -", "Dagger left", ExpectedResult = "- Dagger | Sword")]
    [TestCase("Rake -", "Lid left", ExpectedResult = "- Lid | Rake")]
    [TestCase("Sword Dagger", "Lid left", ExpectedResult = "Sword Lid | Dagger")]
    [TestCase("- -", "Sword left", ExpectedResult = "- - | Sword: InvalidEquipPositionRightHand")]
    [TestCase("- -", "Lid right", ExpectedResult = "- - | Lid: InvalidEquipPositionLeftHand")]
    [TestCase("- -", "Log right", ExpectedResult = "- - | Log: CannotEquip")]
    [TestCase("- -", "Billhook right", ExpectedResult = "- - | Billhook: NotEnoughLevel")]
    [TestCase("Sword Lid", "Rake right", 1, ExpectedResult = "Sword Lid | Rake: CannotCarryAnymore")]
    [TestCase("Sword -", "Rake right", 1, ExpectedResult = "Rake - | Sword")]
    public string EquippingUnequipsConflictingItems(string held, string puts, int slots = 0)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var player = arena.Spawn(0, Vector3.Zero);
        string answer = "";
        arena.Game.Clients[0].Manager.onClientReceiveGameMessage += message => answer = $": {message.type}";
        arena.Game.Server.Do(() =>
        {
            SetSlots(slots);
            string[] hands = held.Split(' ');
            player.EquipWeapons = new EquipWeapons { rightHand = Make(hands[0]), leftHand = Make(hands[1]) };
            player.NonEquipItems.Add(Make(puts.Split(' ')[0]));
            player.ForceMakeCaches();
        });
        arena.Game.Run(0.3);
        arena.Ask(player, duellist => duellist.CallServerEquipWeapon(0, 0, isLeftHand: puts.EndsWith("left")));
        arena.Game.Run(0.3);
        var weapons = arena.Game.Clients[0].CopyOf(player).EquipWeapons;
        string bag = string.Join(' ', player.NonEquipItems.Select(NameOf));
        return $"{NameOf(weapons.rightHand)} {NameOf(weapons.leftHand)} | {bag}{answer}".TrimEnd();
    }

    [Test]
    public void AThirdRingTakesTheLastOnesPlace()
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var player = arena.Spawn(0, Vector3.Zero);
        foreach (string ring in new[] { "Tin", "Amber", "Jet" })
        {
            arena.Game.Server.Do(() => player.NonEquipItems.Insert(0, Make(ring)));
            arena.Game.Run(0.3);
            Assert.That(arena.Ask(player, duellist => duellist.CallServerEquipItem(0)));
            arena.Game.Run(0.3);
        }
        Assert.That(player.EquipItems.Select(ring => $"{NameOf(ring)} {ring.equipSlotIndex}"),
            Is.EqualTo(new[] { "Tin 0", "Jet 1" }));
        arena.Ask(player, duellist => duellist.RequestUnEquipItem(InventoryType.EquipItems, 0, 0));
        arena.Game.Run(0.3);
        Assert.That(player.NonEquipItems.Select(NameOf), Is.EqualTo(new[] { "Amber", "Tin" }));
        arena.Ask(player, duellist => duellist.CallServerEquipArmor(0, 2));
        arena.Game.Run(0.3);
        Assert.That(player.EquipItems, Has.Count.EqualTo(1), "there is no third place");
    }

    [Test]
    public void TheStatsFollowTheWeaponSet()
    {
        using var arena = new Arena(
            clients: 1, """<ShieldItem name="Wall"><increaseStats><baseStats hp="50"/></increaseStats></ShieldItem>""");
        var (player, client) = (arena.Spawn(0, Vector3.Zero), arena.Game.Clients[0]);
        arena.Game.Server.Do(() => player.SelectableWeaponSets.Add(new EquipWeapons { leftHand = Make("Wall") }));
        arena.Game.Run(0.3);
        Assert.That(client.Do(() => client.CopyOf(player).MaxHp), Is.EqualTo(100));
        arena.Game.Server.Do(() => player.EquipWeaponSet = 1);
        arena.Game.Run(0.3);
        Assert.That((arena.Game.Server.Do(() => player.MaxHp), client.Do(() => client.CopyOf(player).MaxHp)),
            Is.EqualTo((150, 150)));
    }

    private static void SetSlots(int slots)
    {
        if (slots > 0)
            (GameInstance.Singleton.inventorySystem, GameInstance.Singleton.baseSlotLimit) =
                (InventorySystem.LimitSlots, (short)slots);
    }

    private static CharacterItem Make(string name) =>
        name == "-" ? CharacterItem.Empty : CharacterItem.Create(BaseGameData.MakeDataId(name));

    private static string NameOf(CharacterItem item) => item.GetItem()?.Id ?? "-";
}
