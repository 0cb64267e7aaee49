namespace Vantrel.Game.Control;

/// <summary>Shows a health bar only while it isn't full.</summary>
public sealed class Zerv_HPToggle : Component
{
    public SceneObject? hpContainer;
    public Image? hpGauge;

    protected override void OnFrame() => hpContainer?.SetActive(hpGauge is { fill: not 1 });
}
