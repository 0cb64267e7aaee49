namespace Vantrel.Game.Tests.Entities;

public class ItemUseTests
{
    private const string CONTENT = """
        <Attribute name="Grit"/><Skill name="Song" maxLevel="9"/>
        <template name="Ram"><VehicleEntity><seats><item/></seats></VehicleEntity><SphereCollider/></template>
        <MountItem name="Whistle" mountEntity="Ram"/>
        <Item name="Horn" itemType="Mount" mountEntity="Ram"/>
        <Item name="Draught" itemType="AttributeReset"/>
        <Item name="Book" itemType="SkillReset"/>
        <Item name="Primer" itemType="SkillLearn"><skillLevel skill="Song" level="1"/></Item>
        """;

    /// <summary>The player has spent three stat points and two skill points.</summary>
    [TestCase("Whistle", ExpectedResult = "riding, 1 left, points 0 0")]
    [TestCase("Horn", ExpectedResult = "riding, 1 left, points 0 0")]
    [TestCase("Draught", ExpectedResult = "on foot, 0 left, points 3 0")]
    [TestCase("Book", ExpectedResult = "on foot, 0 left, points 0 2")]
    public string AMountItemStaysAndAResetItemIsUsedUp(string item)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var player = Give(arena, item);
        Use(arena, player);
        string seat = arena.Ask(player, own => own.IsRiding) ? "riding" : "on foot";
        int left = player.NonEquipItems.Sum(stack => stack.amount);
        return $"{seat}, {left} left, points {player.StatPoint} {player.SkillPoint}";
    }

    [TestCase("Draught", ExpectedResult = "1 left: NothingToGiveBack")]
    [TestCase("Book", ExpectedResult = "1 left: NothingToGiveBack")]
    [TestCase("Primer", ExpectedResult = "1 left: NotMatchCharacterClass")]
    public string AnItemWithoutEffectIsKept(string item)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var player = Give(arena, item);
        string told = "";
        arena.Game.Clients[0].Manager.onClientReceiveGameMessage += message => told += message.type;
        arena.Game.Server.Do(() =>
        {
            player.Attributes.Clear();
            player.Skills.Clear();
        });
        Use(arena, player);
        return $"{player.NonEquipItems.Sum(stack => stack.amount)} left: {told}";
    }

    [Test]
    public void AMountLeavesWithItsDriver()
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (server, player) = (arena.Game.Server, Give(arena, "Whistle"));
        Use(arena, player);
        IVehicleEntity ram = server.World.FindAll<VehicleEntity>().Single();
        Assert.That(server.Do(ram.GetAllPassengers), Is.EqualTo(new[] { player }));
        Assert.That((ram.IsDestroyWhenExit(0), ram.IsDestroyWhenExit(1), ram.IsAttackable(0)),
            Is.EqualTo((true, false, false)));
        arena.Ask(player, own => own.CallServerExitVehicle());
        arena.Game.Run(0.3);
        Assert.That(arena.Game.Clients[0].World.FindAll<VehicleEntity>(), Is.Empty);
    }

    private static Duellist Give(Arena arena, string item)
    {
        var player = arena.Spawn(0, Vector3.Zero);
        arena.Game.Server.Do(() =>
        {
            player.Attributes.Add(CharacterAttribute.Create(BaseGameData.MakeDataId("Grit"), 3));
            player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("Song"), 2));
            player.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId(item)));
        });
        arena.Game.Run(0.3);
        return player;
    }

    private static void Use(Arena arena, Duellist player)
    {
        Assert.That(arena.Ask(player, own => own.CallServerUseItem(0)), Is.True);
        arena.Game.Run(0.5);
    }
}
