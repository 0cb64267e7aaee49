namespace Vantrel.Game.UI;

/// <summary>Opens and closes a panel by a key or a named button.</summary>
public sealed class UIToggler : Component
{
    public UIBase? ui;
    public KeyCode keyCode;
    public string buttonName = "";

    protected override void OnFrame()
    {
        if (ui.IsAlive() && !GenericUtils.IsFocusInputField()
            && (World.Input.WentDown(keyCode) || InputManager.GetButtonDown(buttonName)))
            ui.Toggle();
    }
}
