namespace Vantrel.Game.Control;

/// <summary>The same while one plays, with buttons that open the most important windows.</summary>
public sealed class Zerv_Manager_InputFeedback : Zerv_Manager_InputFeedback_MainMenu
{
    public Button? btn_CharInfo;
    public Button? btn_Questlog;
    public Button? btn_Menu;

    // What the modifier of the hotkeys shows.
    public SceneObject? Icon_Modifer;
    public SceneObject? Icon_Modifer_KB;
    public SceneObject? Icons_Hotkeys_KB;

    /// <summary>In windows, for each kind of device.</summary>
    public List<SceneObject> hints_GP = [];
    public List<SceneObject> hints_KB = [];

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        string kind = IsGamepad ? "" : "KB_";
        if (InputPlayer.WentDown(kind + "CharacterInfo"))
            btn_CharInfo?.onClick.Invoke();
        if (InputPlayer.WentDown(kind + "Questlog"))
            btn_Questlog?.onClick.Invoke();
        if (InputPlayer.WentDown(kind + "Menu"))
            btn_Menu?.onClick.Invoke();
        bool isModified = InputPlayer.IsHeld(kind + "HotkeyModifier");
        Icon_Modifer?.SetActive(IsGamepad && isModified);
        Icon_Modifer_KB?.SetActive(!IsGamepad && isModified);
        Icons_Hotkeys_KB?.SetActive(!IsGamepad && !isModified);
        foreach (var hint in hints_GP)
            hint.SetActive(IsGamepad);
        foreach (var hint in hints_KB)
            hint.SetActive(!IsGamepad);
    }
}
