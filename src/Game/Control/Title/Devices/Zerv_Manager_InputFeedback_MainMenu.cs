namespace Vantrel.Game.Control;

/// <summary>The device hints of the home screen, where a gamepad may also switch the mouse off and on.</summary>
public sealed class Zerv_Manager_InputFeedback_MainMenu : BaseInputFeedback
{
    public void Interaction_Cursor_Toggle() => InputPlayer.Mouse.IsEnabled = !InputPlayer.Mouse.IsEnabled;

    public void Interaction_GP_Cursor_On() => SwitchCursor(true);

    public void Interaction_GP_Cursor_Off() => SwitchCursor(false);

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        if (InputPlayer.WentDown("Cursor"))
            Interaction_Cursor_Toggle();
    }

    /// <summary>Re-enables the mouse: gameplay has no button for that.</summary>
    protected override void OnDeactivated() => InputPlayer.Mouse.IsEnabled = true;

    private void SwitchCursor(bool isOn)
    {
        if (used.IsGamepad)
            InputPlayer.Mouse.IsEnabled = isOn;
    }
}
