namespace Vantrel.Game.UI;

/// <summary>
/// Wraps a widget so that a screen still works when it is missing: reads return a neutral value, and writes do nothing.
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
