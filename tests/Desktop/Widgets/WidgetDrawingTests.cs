using Vantrel.Desktop.Widgets;

namespace Vantrel.Desktop.Tests.Widgets;

public class WidgetDrawingTests : WindowTest
{
    private SceneObject canvas = null!;

    [SetUp]
    public void AddCanvas()
    {
        Window.Add(new WidgetPart(Window.Textures));
        canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
    }

    [Test]
    public void WidgetsLieWhereTheEngineSaysAndWithinTheirMask()
    {
        var view = Add<Mask>(canvas, new Vector2(20, 30), new Vector2(100, 50)).SceneObject;
        var image = Add<Image>(view, new Vector2(60, 0), new Vector2(100, 20));
        image.color = Color.Red;
        image.fill = 0.5f;
        var picture = Draw();
        Assert.Multiple(() =>
        {
            Assert.That(IsRed(picture, 81, HEIGHT - 31) && IsRed(picture, 119, HEIGHT - 49), "its corners");
            Assert.That(IsRed(picture, 79, HEIGHT - 31) || IsRed(picture, 81, HEIGHT - 51), Is.False, "beside and above it");
            Assert.That(IsRed(picture, 121, HEIGHT - 31), Is.False, "beyond the mask");
        });
        view.SetActive(false);
        Assert.That(IsRed(Draw(), 81, HEIGHT - 31), Is.False);
    }

    [TestCase(0, 1, ExpectedResult = "middle edge")]
    [TestCase(60, 1, ExpectedResult = "middle", Description = "seen at a slant it is narrower")]
    [TestCase(180, 1, ExpectedResult = "", Description = "it has no back")]
    [TestCase(0, 0.2f, ExpectedResult = "", Description = "it fades with its board")]
    public string LetteringLiesInThePlaneOfItsBoard(float turn, float opacity)
    {
        var camera = new SceneObject("Camera") { Transform = { Position = new Vector3(0, 0, -5) } }.Add<Camera>();
        var board = new SceneObject("Board") { Transform = { LocalScale = new(0.02f), EulerAngles = new(0, turn, 0) } };
        board.Opacity = opacity;
        var sheet = Add<Image>(board, Vector2.Zero, new Vector2(100));
        (sheet.color, sheet.Rect.pivot) = (Color.Red, new Vector2(0.5f));
        var lettering = sheet.SceneObject.Add<Canvas>();
        (lettering.kind, lettering.isLettering) = (CanvasKind.World, true);
        var picture = Draw();
        int edge = (int)camera.WorldToScreenPoint(new Vector3(0.9f, 0, 0)).X;
        return (IsRed(picture, WIDTH / 2, HEIGHT / 2) ? "middle" : "") + (IsRed(picture, edge, HEIGHT / 2) ? " edge" : "");
    }

    [Test]
    public void ASmallWindowShowsTheWholeScreenSmaller()
    {
        Window.Room = new Vector2(2 * WIDTH, 2 * HEIGHT);
        Add<Image>(canvas, new Vector2(2 * WIDTH - 40, 0), new Vector2(40, 40)).color = Color.Red;
        var picture = Draw();
        Assert.That(
            IsRed(picture, WIDTH - 19, HEIGHT - 2) && IsRed(picture, WIDTH - 2, HEIGHT - 19),
            "its corner, at half its size");
        Assert.That(
            IsRed(picture, WIDTH - 22, HEIGHT - 2) || IsRed(picture, WIDTH - 2, HEIGHT - 22),
            Is.False,
            "beside and above it");
    }

    [Test]
    public void TextIsAsWideAsItWasMeasured()
    {
        var text = Add<Text>(canvas, new Vector2(10, 100), new Vector2(200, 40));
        (text.text, text.color, text.size) = ("HHHHHHHH", Color.Red, 20);
        var picture = Draw();
        int[] columns =
            [.. Enumerable.Range(0, WIDTH).Where(x => Enumerable.Range(0, HEIGHT).Any(y => IsRed(picture, x, y)))];
        Assert.That(
            columns[^1] - columns[0],
            Is.EqualTo(text.Layout.Width).Within(5),
            "apart from the side bearings of the first and last letter");
        Assert.That(columns[0], Is.InRange(10, 14));
    }

    [Test]
    public void TextStaysLegibleHoweverManySizesWereShown()
    {
        var text = Add<Text>(canvas, new Vector2(10, 20), new Vector2(200, 40));
        (text.text, text.color, text.size) = ("HHHHHHHH", Color.Red, 20);
        int CountRed() =>
            Draw() is var picture ? Enumerable.Range(0, picture.Length).Count(i => IsRed(picture, i % WIDTH, i / WIDTH)) : 0;
        int before = CountRed();
        var other = Add<Text>(canvas, new Vector2(0, 150), new Vector2(9000, 200));
        other.text = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
        for (other.size = 20; other.size < 180; other.size += 2)
            Window.RunFrame(0.1);
        other.SceneObject.SetActive(false);
        Assert.That(CountRed(), Is.EqualTo(before).And.GreaterThan(100));
    }

    private static T Add<T>(SceneObject parent, Vector2 corner, Vector2 size) where T : Widget, new()
    {
        var widget = new SceneObject(typeof(T).Name, parent).Add<T>();
        var rect = widget.Rect;
        rect.anchorMin = rect.anchorMax = rect.pivot = Vector2.Zero;
        (rect.anchoredPosition, rect.sizeDelta) = (corner, size);
        return widget;
    }
}
