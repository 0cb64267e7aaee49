namespace Vantrel.Game.Control;

/// <summary>
/// The device hints in play, and the buttons that open the most important windows. A gamepad gets the software cursor while
/// its modifier is held or a hotkey is aimed.
/// </summary>
public sealed class Zerv_Manager_InputFeedback : BaseInputFeedback
{
    public Button? btn_CharInfo;
    public Button? btn_Questlog;
    public Button? btn_Menu;

    // What the modifier of the hotkeys shows and hides.
    public SceneObject? Icon_Modifer;
    public SceneObject? Icon_Modifer_KB;
    public SceneObject? Icons_Hotkeys_KB;

    // The hints in four windows, for the gamepad and for the keyboard.
    public SceneObject? CharPanel_GP;
    public SceneObject? NPCDialog_GP;
    public SceneObject? Questlog_GP;
    public SceneObject? Stroage_GP;
    public SceneObject? CharPanel_KB;
    public SceneObject? NPCDialog_KB;
    public SceneObject? Questlog_KB;
    public SceneObject? Stroage_KB;

    public void Open_CharInfo() => btn_CharInfo?.onClick.Invoke();

    public void Open_Questlog() => btn_Questlog?.onClick.Invoke();

    public void Open_Menu() => btn_Menu?.onClick.Invoke();

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        var player = InputPlayer;
        if (used.WentDown(player, "CharacterInfo", "KB_CharacterInfo"))
            Open_CharInfo();
        if (used.WentDown(player, "Questlog", "KB_Questlog"))
            Open_Questlog();
        if (used.WentDown(player, "Menu", "KB_Menu"))
            Open_Menu();
        bool isModified = player.IsHeld(used.IsGamepad ? "HotkeyModifier" : "KB_HotkeyModifier");
        Icon_Modifer?.SetActive(used.IsGamepad && isModified);
        Icon_Modifer_KB?.SetActive(!used.IsGamepad && isModified);
        Icons_Hotkeys_KB?.SetActive(!used.IsGamepad && !isModified);
        if (used.IsGamepad)
            ShowCursor(isModified && !World.Input.IsCursorLocked || UICharacterHotkeys.UsingHotkey != null);
        ShowHint(CharPanel_GP, CharPanel_KB);
        ShowHint(NPCDialog_GP, NPCDialog_KB);
        ShowHint(Questlog_GP, Questlog_KB);
        ShowHint(Stroage_GP, Stroage_KB);
    }

    private void ShowHint(SceneObject? gamepadHint, SceneObject? keyboardHint)
    {
        gamepadHint?.SetActive(used.IsGamepad);
        keyboardHint?.SetActive(!used.IsGamepad);
    }

    private void ShowCursor(bool isShown)
    {
        if (!isShown)
        {
            Zerv_CursorController.instance?.DeactivateCursor();
            return;
        }
        Zerv_CursorController.instance?.ActivateCursor();
        World.Input.PointWithStick();
    }
}
