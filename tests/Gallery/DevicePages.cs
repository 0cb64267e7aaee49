using Vantrel.Game.Control;

namespace Vantrel.Gallery;

/// <summary>The screens for gamepad and touch.</summary>
public class DevicePages : Page
{
    [Test]
    public void LayoutEditor()
    {
        var editor = ShowOnCanvas("TouchLayout");
        Hand.Touch(0, Hand.MiddleOf(editor.Find("Controls/Attack")!));
        Hand.Lift(0);
        Look();
    }

    [Test]
    public void TypingByGamepad()
    {
        Show("GlobalDialogs");
        Show("ScreenKeys");
        Show("Cursor");
        UISceneGlobal.Singleton!.ShowInputDialog("Guild", "What shall it be called?", static (string _) => { });
        foreach (var key in (KeyCode[])[KeyCode.GamepadUp, KeyCode.GamepadUp, KeyCode.GamepadSouth, KeyCode.GamepadDown,
            KeyCode.GamepadDown, KeyCode.GamepadSouth, KeyCode.GamepadRight, KeyCode.GamepadSouth])
            Hand.Tap(key);
        Look();
    }

    [Test]
    public void KeyHelp()
    {
        ShowOnCanvas("KeyHelp");
        Hand.Tap(KeyCode.GamepadUp);
        Look("gamepad");
        InputManager.useMobileInputOnNonMobile = true;
        Look("touch");
    }

    private SceneObject ShowOnCanvas(string template)
    {
        var screen = new SceneObject("Screen");
        var rect = screen.Add<RectTransform>();
        (rect.anchorMin, rect.anchorMax, rect.sizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        screen.Add<Canvas>();
        var shown = World.Instantiate(World.Asset<SceneObject>(template), screen);
        Pass(0.1);
        return shown;
    }
}
