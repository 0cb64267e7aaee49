namespace Vantrel.Engine.Widgets;

/// <summary>Fades its descendants. Hit tests are unaffected, so a joystick hidden while idle still takes presses.</summary>
public sealed class OpacityGroup : Component
{
    [Authored]
    public float alpha
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            SceneObject?.Transform.Rect?.Redraw();
        }
    } = 1;

    protected internal override void OnActivated() => SceneObject.Transform.Rect?.Redraw();

    protected internal override void OnDeactivated() => SceneObject.Transform.Rect?.Redraw();
}
