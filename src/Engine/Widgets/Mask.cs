namespace Vantrel.Engine.Widgets;

/// <summary>Clips its descendants to its rectangle, for drawing and hit tests.</summary>
public sealed class Mask : Widget
{
    protected internal override void OnActivated() => Rect.Redraw();

    protected internal override void OnDeactivated() => Rect.Redraw();
}
