namespace Vantrel.Game.Control;

/// <summary>Colours the HUD's gauges: yellow when one runs low, red when it is nearly empty.</summary>
public sealed class Zerv_HUD_SurvivalAlert : Component
{
    public GaugeAlert hunger = new();
    public GaugeAlert thirst = new();
    public GaugeAlert stam = new() { defaultColor = new Color(0.4235f, 0.4235f, 0.4235f) };
    public GaugeAlert health = new() { defaultColor = Color.White };

    protected override void OnFrame()
    {
        hunger.Update();
        thirst.Update();
        stam.Update();
        health.Update();
    }
}
