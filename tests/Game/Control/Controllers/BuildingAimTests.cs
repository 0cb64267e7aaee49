namespace Vantrel.Game.Tests.Control;

public class BuildingAimTests
{
    private const string HUTS = """
        <template name="Hut"><BuildingEntity buildDistance="8"/><BoxCollider size="1 1 1" center="0 0.5 0"/></template>
        <template name="Shed"><BuildingEntity/></template>
        <template name="Lamp" layer="Building">
          <BuildingEntity buildingTypes="Ground" buildDistance="8" destroyDelay="0"/>
          <BuildingMaterial/><SphereCollider radius="0.1"/>
        </template>
        <BuildingItem name="Lamp" buildingEntity="Lamp" maxStack="99"/><layer name="Building" index="10"/>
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
    [TestCase(1, false, true, ExpectedResult = 0)]
    public int KeysTurnThePreview(int presses, bool isSnapping, bool isTyping = false)
    {
        using var game = new Steered(content: HUTS);
        game.Controller.buildRotationSnap = isSnapping;
        if (isTyping)
        {
            game.Client.Do(static () =>
                new SceneObject("Line", new SceneObject("Chat").Add<Canvas>().SceneObject).Add<InputField>().BeginEdit());
        }
        Aim(game, "Hut", Vector3.UnitX);
        for (int i = 0; i < presses; i++)
        {
            game.World.Input.Next.WentDown.Add(KeyCode.Period);
            game.World.Input.Next.WentUp.Add(KeyCode.Period);
            Aim(game, "Hut", Vector3.UnitX);
        }
        return (int)MathF.Round(game.Controller.ConstructingBuildingEntity!.Transform.EulerAngles.Y);
    }

    /// <summary>As it is drawn: after the last change of the frame.</summary>
    [Test]
    public void ThePreviewOfAWallIsSeenOnTheEdgeOfItsFloor()
    {
        using var game = new Steered(content: HUTS);
        var edge = game.Client.Do(() =>
        {
            var area = new SceneObject("Edge") { Layer = 10 }.Add<BuildingArea>();
            (area.buildingType, area.snapBuildingObject) = ("Ground", true);
            area.SceneObject.Add<BoxCollider>().isTrigger = true;
            area.Transform.EulerAngles = new Vector3(0, 90, 0);
            return area.Transform;
        });
        game.Run(0.1);
        Aim(game, "Lamp", new Vector3(0.3f, 0, 0.3f));
        var preview = game.Controller.ConstructingBuildingEntity!;
        Assert.That((preview.Position, preview.Transform.EulerAngles.Y), Is.EqualTo((edge.Position, 90f)));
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

    /// <summary>
    /// On a plot of 6 by 6, on a shelf whose collider lies above the place to which it snaps, or on the side of a wall.
    /// </summary>
    [TestCase(false, 0, false)]
    [TestCase(false, 0, true)]
    [TestCase(true, 0, false)]
    [TestCase(true, 0.7f, false)]
    [TestCase(true, -0.3f, false)]
    [TestCase(false, 0, false, true)]
    public void TheServerBuildsWhereThePreviewMayStand(bool isOnGrid, float height, bool isShelf, bool isWall = false)
    {
        using var game = new Steered(content: HUTS);
        foreach (var peer in new[] { game.Home, game.Client })
        {
            peer.Do(() =>
            {
                var plot = new SceneObject("Plot") { Layer = 10 }.Add<BuildingArea>();
                (plot.buildingType, plot.snapBuildingObject, plot.Transform.Position) = ("Ground", isShelf, Vector3.UnitX);
                var collider = plot.SceneObject.Add<BoxCollider>();
                (collider.isTrigger, collider.size) = (true, isShelf ? new Vector3(2, 0.1f, 1) : new Vector3(6, 0.1f, 6));
                collider.center = new Vector3(0, isShelf ? 0.5f : 0, 0);
                if (isWall)
                    collider.size = new Vector3(9, 6, 0.2f);
                var template = peer.World.Asset<BasePlayerCharacterController>("Steering");
                foreach (var controller in new[] { template, BasePlayerCharacterController.Singleton }.OfType<Steering>())
                {
                    (controller.buildGridSnap, controller.buildGridSize) = (isOnGrid, 1.5f);
                    controller.buildGridOffsets = new Vector3(0.5f, height, 0);
                }
                GameInstance.AddItems([peer.World.Asset<BaseItem>("Lamp")]);
                GameInstance.AddBuildingEntities([peer.World.Asset<BuildingEntity>("Lamp")]);
            });
        }
        game.OnServer(() => game.Server.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Lamp"), 1, 99)));
        game.Run(0.3);
        var (free, built) = (new List<Vector3>(), new List<Vector3>());
        for (int i = 0; i < 25; i++)
        {
            Aim(game, "Lamp", new Vector3(i % 5 - 1.4f, 0, i / 5 - 1.9f) * 1.5f);
            game.Run(0.05);
            var preview = game.Controller.ConstructingBuildingEntity!;
            if (!game.Client.Do(preview.CanBuild))
                continue;
            free.Add(preview.Position);
            game.Client.Do(() => game.Own.CallServerConstructBuilding(
                0, preview.Position, preview.Rotation, preview.BuildingArea!.GetEntityObjectId()));
            game.Run(0.6);
            if (game.Home.Manager.GetBuildingEntities().SingleOrDefault() is not { } building)
                continue;
            built.Add(building.Position);
            game.OnServer(() => game.Home.Manager.DestroyBuildingEntity(building.Id));
        }
        Assert.That(free, Is.Not.Empty);
        Assert.That(built, Is.EqualTo(free));
    }

    private static Vector3 Aim(Steered game, string template, Vector3 place)
    {
        game.Hand.MoveTo(game.PointOf(place));
        return game.Client.Do(
            () => game.Controller.UpdateBuildAimControls(default, game.World.Asset<BuildingEntity>(template)))!.Value;
    }
}
