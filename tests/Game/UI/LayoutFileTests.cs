using System.Reflection;

namespace Vantrel.Game.Tests.UI;

public class LayoutFileTests : GameTest
{
    private static readonly string[] PointerHooks =
        ["OnPointerDown", "OnPointerClick", "OnBeginDrag", "OnDrag", "OnDrop"];

    /// <summary>Loading alone finds unknown fields, references to nothing and bindings to no method.</summary>
    [Test]
    public void EveryLayoutLoadsAndEveryPointerHandlerCanBeHit()
    {
        World.LoadContent(GameContent.Folder);
        var deaf = from template in World.Assets<SceneObject>()
                   from widget in template.GetAllInChildren<Widget>(includeInactive: true)
                   where HandlesPointer(widget) && !widget.SceneObject.GetAllInChildren<Graphic>(includeInactive: true)
                       .Exists(graphic => graphic.pointerTarget)
                   select $"{template.Name}: {widget}";
        Assert.That(World.Assets<SceneObject>(), Is.Not.Empty);
        Assert.That(deaf, Is.Empty, "they need a graphic with pointerTarget");
    }

    /// <summary>A click that is meant for another button must not meet it.</summary>
    [Test]
    public void DeletingACharacterKeepsItsPlaceWhenTheListIsFull()
    {
        World.LoadContent(GameContent.Folder);
        var canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        var body = World.Instantiate(World.Asset<SceneObject>("CharacterListView"), canvas).Find("Window/Body")!;
        var places = ((bool[])[false, true]).Select(isFull =>
        {
            body.Find("Create")!.SetActive(!isFull);
            body.Find("Full")!.SetActive(isFull);
            World.Frame(0.02);
            return body.Find("Delete")!.Transform.Position;
        }).ToList();
        Assert.That(places[1], Is.EqualTo(places[0]));
    }

    private static bool HandlesPointer(Widget widget) => PointerHooks.Any(hook => widget.GetType().GetMethod(
        hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Widget));
}
