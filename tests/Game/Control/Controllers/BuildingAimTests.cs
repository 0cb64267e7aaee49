namespace Vantrel.Game.Tests.Control;

public class BuildingAimTests
{
    private const string HUTS = """
        <template name="Hut"><BuildingEntity buildDistance="8"/><BoxCollider size="1 1 1" center="0 0.5 0"/></template>
        <template name="Shed"><BuildingEntity/></template>
        """;

    [TestCase(5, 3, false, ExpectedResult = "5 0 3")]
    [TestCase(12, 0, false, ExpectedResult = "8 0 0", Description = "pulled into reach")]
    [TestCase(5, -6, true, ExpectedResult = "4 0 -8", Description = "to squares of 4; a half goes to the even one")]
    public string ThePreviewFollowsTheCursor(float x, float z, bool isOnGrid)
    {
        using var game = new Steered(content: HUTS);
        game.Controller.buildGridSnap = isOnGrid;
        var place = Aim(game, "Hut", new Vector3(x, 0, z));
        // The preview is now under the cursor; the ray must not hit it and lift it.
        Assert.That(Aim(game, "Hut", new Vector3(x, 0, z)), Is.EqualTo(place));
        return FormattableString.Invariant($"{place.X:0.#} {MathF.Abs(place.Y):0.#} {place.Z:0.#}");
    }

    [TestCase(1, false, ExpectedResult = 45)]
    [TestCase(1, true, ExpectedResult = 0)]
    [TestCase(3, true, ExpectedResult = 180)]
    [TestCase(4, true, ExpectedResult = 180)]
    public int KeysTurnThePreview(int presses, bool isSnapping)
    {
        using var game = new Steered(content: HUTS);
        game.Controller.buildRotationSnap = isSnapping;
        Aim(game, "Hut", Vector3.UnitX);
        for (int i = 0; i < presses; i++)
        {
            game.World.Input.Next.WentDown.Add(KeyCode.Period);
            game.World.Input.Next.WentUp.Add(KeyCode.Period);
            Aim(game, "Hut", Vector3.UnitX);
        }
        return (int)MathF.Round(game.Controller.ConstructingBuildingEntity!.Transform.EulerAngles.Y);
    }

    [Test]
    public void ThereIsOnePreviewAtMostAndNoneIsLeftBehind()
    {
        using var game = new Steered(content: HUTS);
        Aim(game, "Hut", Vector3.UnitX);
        Aim(game, "Shed", Vector3.UnitX);
        Assert.That(game.Client.Do(game.World.FindAll<BuildingEntity>).Single().SceneObject.Name, Is.EqualTo("Shed(Clone)"));
        // The building item is gone by now, so no confirmation dialog opens.
        game.Client.Do(() => game.Controller.UseHotkey(HotkeyType.Item, "Shed", null));
        game.Run(0.1);
        Assert.That(game.Client.Do(game.World.FindAll<BuildingEntity>), Is.Empty);
    }

    private static Vector3 Aim(Steered game, string template, Vector3 place)
    {
        game.Hand.MoveTo(game.PointOf(place));
        return game.Client.Do(
            () => game.Controller.UpdateBuildAimControls(default, game.World.Asset<BuildingEntity>(template)))!.Value;
    }
}
