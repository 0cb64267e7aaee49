namespace Vantrel.Engine.Widgets;

/// <summary>Caches an object's components for drawing and layout; refreshed when their number changes.</summary>
internal sealed class WidgetParts
{
    private int known = -1;

    public List<Graphic> Graphics { get; } = [];
    public Canvas? Canvas { get; private set; }
    public OpacityGroup? Opacity { get; private set; }
    public Mask? Mask { get; private set; }
    public Selectable? Control { get; private set; }
    public Text? Text { get; private set; }
    public LayoutGroup? Group { get; private set; }
    public LayoutItem? Item { get; private set; }
    public FitContent? Fit { get; private set; }

    public bool Arranges => Group is { IsEnabled: true } || Fit is { IsEnabled: true };

    public void Refresh(SceneObject owner)
    {
        if (known == owner.Components.Count)
            return;
        known = owner.Components.Count;
        Graphics.Clear();
        foreach (var component in owner.Components)
        {
            if (component is Graphic graphic)
                Graphics.Add(graphic);
        }
        Canvas = owner.Get<Canvas>();
        Opacity = owner.Get<OpacityGroup>();
        Mask = owner.Get<Mask>();
        Control = owner.Get<Selectable>();
        Text = owner.Get<Text>();
        Group = owner.Get<LayoutGroup>();
        Item = owner.Get<LayoutItem>();
        Fit = owner.Get<FitContent>();
    }
}
