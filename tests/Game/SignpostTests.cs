namespace Vantrel.Game.Tests;

public class SignpostTests : GameTest
{
    /// <summary>Where what is written on an arm lies on the map: x and z.</summary>
    private readonly Dictionary<string, Vector2> places = new()
    {
        ["Candlewharf ToReedmoor"] = new(0, -50),
        ["Candlewharf ToMarket"] = new(0, 0),
        ["Candlewharf ToFerry"] = new(50, -14),
        ["Candlewharf ToChapel"] = new(-3, 48),
        ["Candlewharf ToOldQuay"] = new(44, 48),
        ["Reedmoor ToCandlewharf"] = new(0, 0),
        ["Reedmoor ToFarm"] = new(-20, -72),
        ["Reedmoor ToBarrow"] = new(98, 86),
        ["Reedmoor ToLake"] = new(-34, 28),
        ["Reedmoor ToTower"] = new(-100, -95),
    };

    [TestCase("Candlewharf")]
    [TestCase("Reedmoor")]
    public void ArmsPointToWhatTheyName(string map)
    {
        World.LoadContent(GameContent.Folder);
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        var loading = World.LoadScene(map);
        while (!loading.IsDone)
            World.Frame(0.02);
        var arms = World.FindAll<MeshRenderer>().Select(renderer => renderer.SceneObject)
            .Where(pole => pole.Name == "SignPole").SelectMany(pole => pole.Children)
            .Where(static arm => arm.Name.StartsWith("To", StringComparison.Ordinal)).ToList();
        Assert.That(arms, Is.Not.Empty);
        Assert.That(
            from arm in arms
            let fault = GetFault(arm)
            where fault > 15
            select $"{arm.Name} is {fault:0} degrees off",
            Is.Empty);

        float GetFault(SceneObject arm)
        {
            var way = places[$"{map} {arm.Name}"] - new Vector2(arm.Transform.Position.X, arm.Transform.Position.Z);
            var pointed = -arm.Transform.Right;
            return float.RadiansToDegrees(MathF.Acos(
                Vector2.Dot(Vector2.Normalize(way), Vector2.Normalize(new Vector2(pointed.X, pointed.Z)))));
        }
    }
}
