namespace Vantrel.Game.Tests.Control;

/// <summary>Components for layouts that the game's own screens don't use, or use only in part.</summary>
public class DeviceComponentTests : GameTest
{
    private Hand Hand => field ??= new Hand(World, () => World.Frame(0.02));

    [Test]
    public void CursorsChangeOverAColliderAndByEvents()
    {
        World.LoadContent(GameContent.Folder);
        World.ReadContent("""
            <content><template name="Things">
              <Camera/><Zerv_Cursor_Activate_UICursor/>
              <Zerv_Mouse_Cursor_Attack attackTextureMouse="ui/cursor-attack.png"/>
              <object name="Door" position="0 0 5">
                <BoxCollider/><Zerv_Cursor_Activate_Crosshair/>
                <Zerv_Mouse_Master defaultTextureMouse="ui/cursor.png" exitTextureMouse="ui/cursor-lit.png"/>
              </object>
            </template></content>
            """);
        var things = World.Instantiate(World.Asset<SceneObject>("Things"));
        var cursor = World.Instantiate(World.Asset<SceneObject>("Cursor")).Get<Zerv_CursorController>()!;
        var (door, drawn) = (things.GetInChildren<Zerv_Mouse_Master>()!, cursor.cursorMainImage!);
        World.Frame(0.05);
        Hand.MoveTo(World.ScreenSize / 2);
        Assert.That((World.Input.CursorTexture, drawn.sprite), Is.EqualTo((door.exitTextureMouse, cursor.cursorOverEnemy)));
        Hand.MoveTo(Vector2.One);
        Assert.That((World.Input.CursorTexture, drawn.sprite),
            Is.EqualTo((door.defaultTextureMouse, cursor.cursorNotOverEnemy)));
        Hand.MoveTo(World.ScreenSize / 2);
        World.DestroyNow(door.SceneObject);
        Assert.That(drawn.sprite, Is.EqualTo(cursor.cursorNotOverEnemy), "the enemy has vanished under the cursor");

        var attack = things.Get<Zerv_Mouse_Cursor_Attack>()!;
        attack.OnMouseEnterAttack();
        things.Get<Zerv_Cursor_Activate_UICursor>()!.ActivateUICursor();
        Assert.That((World.Input.CursorTexture, drawn.sprite), Is.EqualTo((attack.attackTextureMouse, cursor.cursorOverUI)));
    }

    [Test]
    public void AMouseSwitchedOffAtTheHomeScreenWorksAgainInPlay()
    {
        World.ReadContent("""<content><InputAction name="Cursor" keys="GamepadRightStick"/></content>""");
        var home = new SceneObject("Home").Add<Zerv_Manager_InputFeedback_MainMenu>();
        Hand.Tap(KeyCode.GamepadRightStick);
        Hand.Press(Vector2.One);
        Assert.That(World.Input.IsHeld(KeyCode.Mouse0), Is.False);
        World.DestroyNow(home.SceneObject);
        Hand.Press(Vector2.One);
        Assert.That(World.Input.IsHeld(KeyCode.Mouse0));
    }

    /// <summary>The game itself binds no keys to these two: it has others for its menu and its hotkeys.</summary>
    [Test]
    public void TheKeyboardOpensTheMenuExceptWhileTypingAndShowsItsHotkeyHints()
    {
        World.ReadContent("""
            <content>
              <InputAction name="KB_Menu" keys="F10"/><InputAction name="KB_HotkeyModifier" keys="LeftAlt"/>
              <template name="Feedback">
                <Button/><on event="onClick" target="#Menu" call="Show"/>
                <Zerv_Manager_InputFeedback btn_Menu="#" Icon_Modifer_KB="#Assign" Icons_Hotkeys_KB="#Use"/>
                <object name="Menu" active="false"><UIBase/></object><object name="Assign"/><object name="Use"/>
                <object name="Chat"><RectTransform/><InputField shown="#Chat"/><Text/></object>
              </template>
            </content>
            """);
        var feedback = World.Instantiate(World.Asset<SceneObject>("Feedback"));
        string Shown() => string.Join(' ',
            feedback.Children.SkipLast(1).Where(static part => part.IsActive).Select(static part => part.Name));
        var shown = new List<string>();
        World.Frame(0.02);
        shown.Add(Shown());
        World.Input.Next.WentDown.Add(KeyCode.LeftAlt);
        World.Frame(0.02);
        shown.Add(Shown());
        World.Input.Next.WentUp.Add(KeyCode.LeftAlt);
        feedback.GetInChildren<InputField>()!.BeginEdit();
        Hand.Tap(KeyCode.F10);
        shown.Add(Shown());
        World.Ui.EditedField!.EndEdit();
        Hand.Tap(KeyCode.F10);
        shown.Add(Shown());
        Assert.That(shown, Is.EqualTo(new[] { "Use", "Assign", "Use", "Menu Use" }));
    }

    [Test]
    public void HelpersClickSwitchAndLogWhatTheirLayoutSays()
    {
        World.ReadContent("""
            <content><template name="Trial">
              <Button/><Zerv_PressButtonClick/><Zerv_Helper_Message/><Zerv_AutoClickOnStuff thisButton="#"/>
              <Zerv_HUD_InputIcon_Changer panelTest="#Pad"/>
              <Zerv_Input_Gamepad_Manager gamepadObjects="#Pad" keyboardObjects="#Keys"/>
              <on event="onClick" target="#" call="Message"/>
              <object name="Pad" active="false"/>
              <object name="Keys" active="false"><ButtonActivator thisBtn="#"/></object>
            </template></content>
            """);
        var lines = new List<string>();
        void Collect(LogLine line)
        {
            if (line.Tag.StartsWith("Trial"))
                lines.Add(line.Text);
        }
        Log.Written += Collect;
        var trial = World.Instantiate(World.Asset<SceneObject>("Trial"));
        World.Frame(0.02);
        trial.Get<Zerv_HUD_InputIcon_Changer>()!.GamepadActive();
        bool wasShown = trial.Find("Pad")!.IsActive;
        Hand.Tap(KeyCode.F11);
        bool wasHidden = !trial.Find("Pad")!.IsActive;
        Hand.Tap(KeyCode.F12);
        Log.Written -= Collect;
        Assert.That(wasShown && wasHidden);
        Assert.That(lines,
            Is.EqualTo(new[] { "CLICK!", "I PUSHED THE BUTTON!", "GAMEPAAAAAAAAAAAAAAAAAAAD ON!", "CLICK!", "CLICK!" }));
    }
}
