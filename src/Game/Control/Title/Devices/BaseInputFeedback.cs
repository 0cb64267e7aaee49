namespace Vantrel.Game.Control;

/// <summary>Shows the hints for the device that the player used last. A tilted stick counts as use of the gamepad.</summary>
public abstract class BaseInputFeedback : Component
{
    public int playerId;
    public SceneObject? gamepad_GamplayFeedback;
    public SceneObject? keyboard_GamplayFeedback;

    private protected UsedDevice used;

    public bool inputGamepad => used.IsGamepad;

    public bool inputKeyboard => !used.IsGamepad;

    protected InputPlayer InputPlayer => World.Input.Player(playerId);

    protected override void OnAfterFrame()
    {
        used.Update(InputPlayer, countsSticks: true);
        gamepad_GamplayFeedback?.SetActive(used.IsGamepad);
        keyboard_GamplayFeedback?.SetActive(!used.IsGamepad);
    }
}
