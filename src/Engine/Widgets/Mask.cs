namespace Vantrel.Engine.Widgets;

/// <summary>Cuts off what sticks out of its rectangle, for drawing and for hits.</summary>
public sealed class Mask : Widget
{
    protected internal override void OnActivated() => Rect.Redraw();

    protected internal override void OnDeactivated() => Rect.Redraw();
}
