namespace Vantrel.Game.UI;

/// <summary>
/// Stands between a screen and a widget, so that a screen works on with a widget missing: reading then gives a neutral
/// value, and writing does nothing.
/// </summary>
public abstract class WidgetWrapper<TWidget> : Component where TWidget : Widget
{
    /// <summary>The one that the layout named, or else the one on the same object.</summary>
    protected abstract TWidget? Native { get; set; }

    protected TWidget? Widget => Native.IsAlive() ? Native : Native = SceneObject.Get<TWidget>();

    public void SetSceneObjectActive(bool isActive)
    {
        Widget?.SceneObject.SetActive(isActive);
        SceneObject.SetActive(isActive);
    }
}
