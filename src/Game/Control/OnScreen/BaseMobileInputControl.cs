namespace Vantrel.Game.Control;

/// <summary>
/// An on-screen control. Its opacity is the one that the player chose in the layout, times that of its state.
/// </summary>
public abstract class BaseMobileInputControl : Widget, IMobileInputArea
{
    private MobileInputConfig? config;
    private float alphaMultiplier = 1;
    private float alphaOfState = 1;

    protected OpacityGroup CanvasGroup => SceneObject.GetOrAdd<OpacityGroup>();

    public void OnLoadAlpha(float alpha)
    {
        alphaMultiplier = alpha;
        ShowAlpha(alphaOfState);
    }

    protected override void OnBegin()
    {
        config = SceneObject.Get<MobileInputConfig>();
        if (config == null)
            return;
        // The layout has loaded already, when it was activated.
        OnLoadAlpha(config.CurrentAlpha);
        config.onLoadAlpha += OnLoadAlpha;
    }

    protected override void OnDestroyed() => config?.onLoadAlpha -= OnLoadAlpha;

    protected void ShowAlpha(float alphaOfState)
    {
        this.alphaOfState = alphaOfState;
        CanvasGroup.alpha = alphaMultiplier * alphaOfState;
    }
}
