namespace Vantrel.Game.Control;

/// <summary>For trying out layouts: shows a panel when it is told that a gamepad is in use.</summary>
public sealed class Zerv_HUD_InputIcon_Changer : Component
{
    public SceneObject? panelTest;

    /// <summary>Whichever an extension has chosen.</summary>
    public static Zerv_HUD_InputIcon_Changer? instance
    {
        get => World.Current.Get<Chosen>().Changer;
        set => World.Current.Get<Chosen>().Changer = value;
    }

    public void GamepadActive()
    {
        Log.Info(this, "GAMEPAAAAAAAAAAAAAAAAAAAD ON!");
        panelTest?.SetActive(true);
    }

    private sealed class Chosen
    {
        public Zerv_HUD_InputIcon_Changer? Changer { get; set; }
    }
}
