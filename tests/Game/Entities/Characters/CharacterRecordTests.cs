namespace Vantrel.Game.Tests.Entities;

public class CharacterRecordTests
{
    [TestCase(CurrentPositionSaveMode.UseCurrentPosition, ExpectedResult = "Moor 3")]
    [TestCase(CurrentPositionSaveMode.UseRespawnPosition, ExpectedResult = "Town 7")]
    public string TheSaveModeChoosesTheRecordedPlace(CurrentPositionSaveMode mode)
    {
        using var arena = new Arena(clients: 0);
        var player = arena.Spawn(-1, Vector3.UnitX * 3);
        return arena.Game.Server.Do(() =>
        {
            GameInstance.Singleton.currentPositionSaveMode = mode;
            (player.RespawnMapName, player.RespawnPosition) = ("Town", Vector3.UnitX * 7);
            return $"{player.CurrentMapName} {player.CurrentPosition.X}";
        });
    }

    [Test]
    public void ListChangesRaiseOneEventPerFrame()
    {
        using var arena = new Arena(clients: 1);
        var player = arena.Spawn(0, Vector3.Zero);
        arena.Game.Run(0.3);
        var told = new List<string>();
        player.onAttributesOperation += (operation, index) => told.Add($"{operation} {index}");
        player.onCurrentMpChange += value => told.Add($"{value} MP");
        arena.Game.Server.Do(() =>
        {
            player.Attributes.Add(CharacterAttribute.Create(1, 1));
            player.Attributes.Add(CharacterAttribute.Create(2, 1));
            player.CurrentMp = 7;
            player.CurrentStamina = 7;
        });
        arena.Game.Run(0.3);
        Assert.That(told, Is.EqualTo(new[] { "7 MP", "Add 1" }));
    }

    [Test]
    public void QueuedGameMessagesAreThrottled()
    {
        using var arena = new Arena(clients: 1);
        var player = arena.Spawn(0, Vector3.Zero);
        arena.Game.Run(0.3);
        var shown = new List<string>();
        arena.Game.Clients[0].Manager.onClientReceiveGameMessage += message =>
            shown.Add($"{message.type} at {arena.Game.Network.Now:0.0}");
        double start = arena.Game.Network.Now;
        GameMessage.Type[] types = [GameMessage.Type.NoAmmo, GameMessage.Type.NoAmmo, GameMessage.Type.NotEnoughMp];
        foreach (var type in types)
            arena.Game.Clients[0].CopyOf(player).QueueGameMessage(type);
        arena.Game.Run(3);
        Assert.That(shown, Is.EqualTo(new[] { $"NoAmmo at {start + 0.05:0.0}", $"NotEnoughMp at {start + 1.05:0.0}" }));
    }

    [Test]
    public void AnEquipPositionHoldsOneItem()
    {
        using var arena = new Arena(clients: 0,
            "<ArmorType name='Hat'/><ArmorItem name='Cap' armorType='Hat'/><ArmorItem name='Hood' armorType='Hat'/>");
        var player = arena.Spawn(-1, Vector3.Zero);
        arena.Game.Server.Do(() =>
        {
            string[] names = ["Cap", "Hood", "Blade"];
            player.EquipItems = [.. names.Select(name => CharacterItem.Create(BaseGameData.MakeDataId(name)))];
            Assert.That(player.EquipItems.Select(item => item.GetItem()!.Name), Is.EqualTo(new[] { "Hood" }));
        });
    }

    [TestCase(45, ExpectedResult = 43.2f)]
    [TestCase(-10, ExpectedResult = 914.4f)]
    public float PitchIsQuantized(float degrees)
    {
        using var arena = new Arena(clients: 0);
        var player = arena.Spawn(-1, Vector3.Zero);
        player.Pitch = degrees;
        return MathF.Round(player.Pitch, 1);
    }
}
