namespace Vantrel.Game.Control;

/// <summary>Shows the hints for the device that the player used last.</summary>
public class Zerv_Manager_InputFeedback_MainMenu : Component
{
    public int playerId;
    public SceneObject? gamepad_GamplayFeedback;
    public SceneObject? keyboard_GamplayFeedback;

    private UsedDevice used;

    protected bool IsGamepad => used.IsGamepad;

    protected InputPlayer InputPlayer => World.Input.Player(playerId);

    public void Interaction_Cursor_Toggle() => InputPlayer.Mouse.IsEnabled = !InputPlayer.Mouse.IsEnabled;

    public void Interaction_GP_Cursor_On() => SwitchCursor(true);

    public void Interaction_GP_Cursor_Off() => SwitchCursor(false);

    protected override void OnAfterFrame()
    {
        used.Update(InputPlayer, countsSticks: true);
        gamepad_GamplayFeedback?.SetActive(IsGamepad);
        keyboard_GamplayFeedback?.SetActive(!IsGamepad);
        if (InputPlayer.WentDown("Cursor"))
            Interaction_Cursor_Toggle();
    }

    private void SwitchCursor(bool isOn)
    {
        if (IsGamepad)
            InputPlayer.Mouse.IsEnabled = isOn;
    }
}
