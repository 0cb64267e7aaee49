namespace Vantrel.Game.Control;

/// <summary>A health bar that shows only while somebody is hurt.</summary>
public sealed class Zerv_HPToggle : Component
{
    public SceneObject? hpContainer;
    public Image? hpGauge;

    protected override void OnFrame() => hpContainer?.SetActive(hpGauge is { fill: not 1 });
}
