using Vantrel.Desktop;
using Vantrel.Desktop.Drawing;
using Vantrel.Desktop.Widgets;

namespace Vantrel.Bench;

/// <summary>
/// Frames of a window with 2,000 texts and 500 panels, far more than a screen has, beside the bare drawing of the same
/// rectangles. Under xvfb-run where there is no display.
/// </summary>
internal sealed class Ui : Benchmark
{
    private const int TEXTS = 2000;
    private const int PANELS = 500;
    private const double FRAME = 1 / 60.0;

    public override void Run()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        using var window = new GameWindow(world, 1280, 720);
        var widgets = new WidgetPart(window.Textures);
        window.Add(widgets);
        var texts = MakeWidgets();
        world.Frame(FRAME);
        widgets.Draw(world);

        // GL calls are asynchronous, so each measurement waits for the GPU.
        void Draw()
        {
            widgets.Draw(world);
            Gl.Finish();
        }
        void DrawBare()
        {
            widgets.DrawAgain(world);
            Gl.Finish();
        }
        Compare("drawing, nothing changes", Draw, "the bare quads", DrawBare, times: 10);
        int count = 0;
        string Next(int i) => (count + i) % 2 == 0 ? "Tallow 12" : "Flax 3";
        void Write()
        {
            count++;
            for (int i = 0; i < texts.Length; i++)
                texts[i].text = Next(i);
        }
        Compare("drawing, all texts anew", () =>
        {
            Write();
            Draw();
        }, "the bare quads", DrawBare, times: 10);

        // Without the graphics driver, which here takes most of the time.
        var canvas = world.Ui.ScreenCanvases[0];
        Compare(
            "a frame of the world, nothing changes", () => world.Frame(FRAME),
            "measuring all texts in a bare loop", Measure, times: 20);
        Compare("a frame and its draw list, all texts anew", () =>
        {
            Write();
            world.Frame(FRAME);
            world.Ui.DrawList(canvas);
        }, "measuring all texts in a bare loop", Measure, times: 20);
        Compare("a frame and its draw list, one panel moves", () =>
        {
            count++;
            texts[0].Rect.anchoredPosition = new Vector2(count % 100, 0);
            world.Frame(FRAME);
            world.Ui.DrawList(canvas);
        }, "measuring all texts in a bare loop", Measure, times: 20);

        void Measure()
        {
            count++;
            float width = 0;
            for (int i = 0; i < texts.Length; i++)
            {
                int last = 0;
                foreach (char letter in Next(i))
                {
                    int glyph = Font.Regular.Glyph(letter);
                    width += Font.Regular.Width(glyph) + Font.Regular.Kerning(last, glyph);
                    last = glyph;
                }
            }
            texts[0].Rect.pivot = new Vector2(width > 0 ? 0.5f : 0);
        }
    }

    private static Text[] MakeWidgets()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        var texts = new Text[TEXTS];
        for (int i = 0; i < PANELS; i++)
        {
            var panel = new SceneObject("Panel", canvas).Add<Image>();
            (panel.Rect.anchorMin, panel.Rect.anchorMax) = (Vector2.Zero, Vector2.Zero);
            panel.Rect.anchoredPosition = new Vector2(30 + i % 20 * 62, 14 + i / 20 * 28);
            panel.Rect.sizeDelta = new Vector2(60, 26);
            panel.color = new Color(0.2f, 0.15f, 0.1f);
            for (int j = 0; j < TEXTS / PANELS; j++)
            {
                var text = texts[i * (TEXTS / PANELS) + j] = new SceneObject("Text", panel.SceneObject).Add<Text>();
                text.Rect.anchoredPosition = new Vector2(j % 2 * 30 - 10, j / 2 * 13 - 6);
                (text.size, text.text) = (11, "Tallow 12");
            }
        }
        return texts;
    }
}
