namespace Vantrel.Game.Control;

/// <summary>Shows and plays warnings for low food, water, stamina and health, from the fill of the HUD's gauges.</summary>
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
