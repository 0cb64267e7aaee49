using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.UI;

public class PlateTests
{
    private const string PLATE = """
        <template name="Plate">
          <UICharacterEntity uiTextTitle="#Title" uiTextTitleB="#TitleB"><uiGageHp textValue="#Hp"/></UICharacterEntity>
          <object name="Title"><Text/><TextWrapper/></object>
          <object name="TitleB"><Text/><TextWrapper/></object>
          <object name="Hp"><Text/><TextWrapper/></object>
        </template>
        """;

    private const UIBaseGameEntity<BaseCharacterEntity>.Visibility SELECTED =
        UIBaseGameEntity<BaseCharacterEntity>.Visibility.VisibleWhenSelected;
    private const UIBaseGameEntity<BaseCharacterEntity>.Visibility NEARBY =
        UIBaseGameEntity<BaseCharacterEntity>.Visibility.VisibleWhenNearby;
    private const UIBaseGameEntity<BaseCharacterEntity>.Visibility ALWAYS =
        UIBaseGameEntity<BaseCharacterEntity>.Visibility.AlwaysVisible;

    [TestCase(SELECTED, 10, true, ExpectedResult = true)]
    [TestCase(SELECTED, 10, false, ExpectedResult = false)]
    [TestCase(SELECTED, 10.1f, true, ExpectedResult = false)]
    [TestCase(NEARBY, 10, false, ExpectedResult = true)]
    [TestCase(NEARBY, 10.1f, false, ExpectedResult = false)]
    [TestCase(ALWAYS, 500, false, ExpectedResult = true)]
    public bool APlateIsShownByItsVisibilityMode(
        UIBaseGameEntity<BaseCharacterEntity>.Visibility visibility, float distance, bool isSelected)
    {
        using var hamlet = new Hamlet(more: PLATE);
        var hare = SpawnHare(hamlet, distance);
        return hamlet.Host.Do(() =>
        {
            var plate = Show(hare, visibility);
            BasePlayerCharacterController.Singleton!.SelectedEntity = isSelected ? hare : null;
            plate.ForceUpdate();
            return plate.CacheCanvas.IsEnabled;
        });
    }

    /// <summary>It is drawn over the scene.</summary>
    [TestCase(1, 3, ExpectedResult = false)]
    [TestCase(1, 0.6f, ExpectedResult = true, Description = "a wall that hides only the legs")]
    [TestCase(0.1f, 3, ExpectedResult = true, Description = "a post")]
    [TestCase(1, 3, true, ExpectedResult = true, Description = "a cart, which may carry it")]
    public bool APlateOverAHeadIsHiddenBehindAWall(float width, float height, bool isVehicle = false)
    {
        using var hamlet = new Hamlet(more: PLATE);
        var hare = SpawnHare(hamlet, 5);
        return hamlet.Host.Do(() =>
        {
            var place = hare.Transform.Position;
            var camera = World.Current.Rendering.MainCamera ?? new SceneObject("Camera").Add<Camera>();
            camera.Transform.Position = place + new Vector3(-8, 1.5f, 0);
            var wall = new SceneObject("Wall") { Transform = { Position = place + new Vector3(-2, height / 2, 0) } };
            wall.Add<BoxCollider>().size = new Vector3(width, height, width * 4);
            if (isVehicle)
                wall.Add<VehicleEntity>();
            var plate = Show(hare, ALWAYS);
            (plate.CacheCanvas.kind, plate.CacheCanvas.isOverlay) = (CanvasKind.World, true);
            plate.Transform.Position = place + new Vector3(0, 1.5f, 0);
            plate.ForceUpdate();
            return plate.CacheCanvas.IsEnabled;
        });
    }

    [Test]
    public void ADeadCharactersPlateIsHiddenOrKept()
    {
        using var hamlet = new Hamlet(more: PLATE);
        var hare = SpawnHare(hamlet, 5);
        var plate = hamlet.Host.Do(() => Show(hare, ALWAYS));
        hamlet.Game.Run(0.1);
        Assert.That(
            (plate.SceneObject.Find("Hp")!.Get<Text>()!.text, plate.SceneObject.Find("TitleB")!.IsActive),
            Is.EqualTo(("50/50", false)));
        hamlet.Host.Do(() => hare.CurrentHp = 0);
        hamlet.Game.Run(0.6);
        Assert.That(
            (plate.CacheCanvas.IsEnabled, plate.SceneObject.Find("Hp")!.Get<Text>()!.text), Is.EqualTo((true, "0/50")));
        plate.hideWhileDead = true;
        hamlet.Game.Run(0.6);
        Assert.That(plate.CacheCanvas.IsEnabled, Is.False);
    }

    private static BaseMonsterCharacterEntity SpawnHare(Hamlet hamlet, float distance) =>
        hamlet.Host.Spawn<BaseMonsterCharacterEntity>("Hare", set: hare =>
            hare.Transform.Position = Hamlet.OwnOf(hamlet.Host)!.Transform.Position + new Vector3(distance, 0, 0));

    private static UICharacterEntity Show(
        BaseCharacterEntity entity, UIBaseGameEntity<BaseCharacterEntity>.Visibility visibility)
    {
        var plate = World.Current.Instantiate(World.Current.Asset<UICharacterEntity>("Plate"));
        (plate.visibility, plate.visibleDistance) = (visibility, 10);
        plate.Data = entity;
        return plate;
    }
}
