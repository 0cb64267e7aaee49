namespace Vantrel.Game.Control;

/// <summary>Shows and sounds that the player is hungry, thirsty, tired or hurt. It reads what the gauges on the screen show.</summary>
public sealed class Zerv_HUD_Warnings : Component
{
    public GaugeWarning hunger = new();
    public GaugeWarning thirst = new();
    public GaugeWarning stam = new();
    public GaugeWarning health = new();

    // Layouts may set these; nothing reads them.
    public bool showXPAlways = true;
    public float showXPAt = 0.25f;
    public Image? imageGageXP;

    protected override void OnBegin() => hunger.isOn = thirst.isOn = stam.isOn = health.isOn = true;

    protected override void OnFrame()
    {
        hunger.Update();
        thirst.Update();
        stam.Update();
        health.Update();
    }
}
