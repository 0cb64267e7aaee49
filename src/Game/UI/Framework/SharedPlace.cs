namespace Vantrel.Game.UI;

/// <summary>
/// Keeps panels that share a screen area from overlapping. They are arranged left to right in the order in which they
/// were opened; when the width runs out, the oldest ones close.
/// </summary>
public sealed class SharedPlace : Component
{
    private const float GAP = 8;

    public string place = "";

    /// <summary>How far right the row of panels may reach. 0: this panel takes the area alone, and is never moved.</summary>
    public float room;

    /// <summary>Where the layout put the panel.</summary>
    private Vector2 home;

    private List<SharedPlace> Open => World.Get<Places>().Of(place);

    private RectTransform Rect => SceneObject.GetOrAdd<RectTransform>();

    /// <summary>
    /// Whether an open panel, of whatever place, lies over a part of the widget, which must be smaller than two panels.
    /// </summary>
    internal static bool AnyCovers(RectTransform widget)
    {
        var (pivot, size) = (widget.pivot, widget.Size);
        for (int i = 0; i < 6; i++)
        {
            var part = new Vector2(i / 2 / 2f, i % 2) - pivot;
            var point = widget.Transform.ToWorld(new Vector3(part * size, 0));
            if (widget.World.Get<Places>().Covers(new Vector2(point.X, point.Y)))
                return true;
        }
        return false;
    }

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

    private bool Fits() => Open.TrueForAll(static panel => panel.room > 0) && Arrange();

    /// <summary>
    /// Each panel stands where the layout put it, or further right where another one ends. A row that would reach too far
    /// moves to the left.
    /// </summary>
    /// <returns>False if it then begins beyond the screen's edge.</returns>
    private bool Arrange()
    {
        var row = Open.Where(static panel => panel.room > 0 && panel.IsAlive())
            .OrderBy(static panel => panel.home.X).ToList();
        float end = float.MinValue;
        foreach (var panel in row)
        {
            panel.Rect.anchoredPosition = panel.home with { X = MathF.Max(panel.home.X, end + GAP) };
            end = panel.Rect.anchoredPosition.X + panel.Rect.Size.X;
        }
        float excess = MathF.Max(0, end - room);
        row.ForEach(panel => panel.Rect.anchoredPosition -= Vector2.UnitX * excess);
        return row.Count == 0 || row[0].Rect.anchoredPosition.X >= GAP;
    }

    private sealed class Places
    {
        private readonly Dictionary<string, List<SharedPlace>> open = [];

        public bool Covers(Vector2 point)
        {
            foreach (var panels in open.Values)
            {
                foreach (var panel in panels)
                {
                    if (panel.Rect.Contains(point))
                        return true;
                }
            }
            return false;
        }

        public List<SharedPlace> Of(string place) => open.TryGetValue(place, out var panels) ? panels : open[place] = [];
    }
}
