namespace Vantrel.Game.UI;

/// <summary>
/// Keeps panels that share a screen area from overlapping. They are arranged left to right in the order in which they
/// were opened; when the width runs out, the oldest ones close.
/// </summary>
public sealed class SharedPlace : Component
{
    private const float GAP = 8;

    public string place = "";

    /// <summary>The maximum width of the row of panels. 0: this panel takes the area alone, and is never moved.</summary>
    public float room;

    /// <summary>Where the layout put the panel.</summary>
    private Vector2 home;

    private List<SharedPlace> Open => World.Get<Places>().Of(place);

    private RectTransform Rect => SceneObject.GetOrAdd<RectTransform>();

    protected override void OnCreate() => home = Rect.anchoredPosition;

    protected override void OnActivated()
    {
        Open.Add(this);
        while (Open.Count > 1 && !Fits())
        {
            var oldest = Open[0];
            Open.RemoveAt(0);
            oldest.SceneObject.GetAll<UIBase>().ForEach(static panel => panel.Hide());
        }
        Arrange();
    }

    protected override void OnDeactivated()
    {
        if (Open.Remove(this))
            Arrange();
    }

    private bool Fits() =>
        Open.TrueForAll(static panel => panel.room > 0) && Open.Sum(static panel => panel.Rect.Size.X + GAP) - GAP <= room;

    private void Arrange()
    {
        float offset = 0;
        foreach (var panel in Open.Where(static panel => panel.room > 0 && panel.IsAlive()))
        {
            panel.Rect.anchoredPosition = panel.home + Vector2.UnitX * offset;
            offset += panel.Rect.Size.X + GAP;
        }
    }

    private sealed class Places
    {
        private readonly Dictionary<string, List<SharedPlace>> open = [];

        public List<SharedPlace> Of(string place) => open.TryGetValue(place, out var panels) ? panels : open[place] = [];
    }
}
