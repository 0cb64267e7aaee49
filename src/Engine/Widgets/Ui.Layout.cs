namespace Vantrel.Engine.Widgets;

// Layout of groups, fitted rectangles and wrapped texts, which depend on their neighbours' sizes: one pass over what
// changed, once a frame.
public sealed partial class Ui
{
    /// <summary>A pass can resize a nested group, which then needs another pass.</summary>
    private const int MOST_PASSES = 4;

    private readonly List<RectTransform> marked = [];
    private readonly List<LayoutGroup> groups = [];
    private readonly List<ScrollView> scrollViews = [];
    private List<(Component Owner, Action Refill)> refills = [];
    private List<(Component Owner, Action Refill)> running = [];
    private Vector2 screenSize;

    /// <summary>
    /// Runs once before this frame's layout, however often it is requested, since one pick-up changes a list several times.
    /// Skipped if the owner is inactive by then.
    /// </summary>
    public void BeforeLayout(Component owner, Action refill)
    {
        if (!refills.Contains((owner, refill)))
            refills.Add((owner, refill));
    }

    /// <summary>For code that reads sizes right after a change; otherwise layout runs once a frame.</summary>
    public void LayoutNow()
    {
        SeeScreenSize();
        for (int pass = 0; pass < MOST_PASSES; pass++)
        {
            foreach (var group in groups)
            {
                if (group.Rect.Size != group.ArrangedSize)
                    MarkLayout(group.Rect);
            }
            if (marked.Count == 0)
                break;
            for (int i = 0; i < marked.Count; i++)
                Arrange(marked[i].SceneObject);
            marked.Clear();
        }
        foreach (var view in scrollViews)
            view.Arrange();
    }

    /// <summary>Refills requested by a refill wait for the next frame, or two could loop forever.</summary>
    internal void Refill()
    {
        (running, refills) = (refills, running);
        foreach (var (owner, refill) in running)
        {
            if (!owner.IsActivated || owner.IsGone)
                continue;
            try
            {
                refill();
            }
            catch (Exception fault)
            {
                Log.Exception(owner, fault);
            }
        }
        running.Clear();
    }

    /// <summary>Marks the topmost group above, whose other children may have to move.</summary>
    internal void MarkLayout(RectTransform changed)
    {
        RectTransform? top = null;
        for (var rect = changed; rect != null; rect = rect.Parent)
        {
            if (rect.Parts.Arranges)
                top = rect;
        }
        if (top != null && !marked.Contains(top))
            marked.Add(top);
    }

    internal void Add(LayoutGroup group) => groups.Add(group);

    internal void Remove(LayoutGroup group) => groups.Remove(group);

    internal void Add(ScrollView view) => scrollViews.Add(view);

    internal void Remove(ScrollView view) => scrollViews.Remove(view);

    /// <summary>Measures and places widths first, then heights, since texts wrap at their assigned width.</summary>
    private static void Arrange(SceneObject top)
    {
        if (!top.IsAlive())
            return;
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(top, axis);
            Place(top, axis);
        }
    }

    private static void Measure(SceneObject measured, int axis)
    {
        if (!measured.IsActive)
            return;
        foreach (var child in measured.ChildList)
            Measure(child, axis);
        if (measured.Transform.Rect is not { } rect)
            return;
        var parts = rect.Parts;
        // Also when its size is fixed: measuring is where a group collects its children.
        float grouped = parts.Group is { IsEnabled: true } group ? group.Measure(axis) : 0;
        rect.OwnSize[axis] = parts switch
        {
            { Item: { } item } when item.size[axis] > 0 => item.size[axis],
            { Group.IsEnabled: true } => grouped,
            { Text: { } text } => text.Measure(axis),
            _ => MathF.Max(0, rect.sizeDelta[axis]),
        };
    }

    private static void Place(SceneObject placed, int axis)
    {
        if (!placed.IsActive)
            return;
        if (placed.Transform.Rect is { } rect)
        {
            var parts = rect.Parts;
            bool isFitted = parts.Fit is { IsEnabled: true } fit && (axis == 0 ? fit.width : fit.height);
            if (isFitted && !LayoutGroup.IsArranged(rect))
                rect.GiveLength(axis, rect.OwnSize[axis]);
            parts.Group?.Place(axis);
        }
        foreach (var child in placed.ChildList)
            Place(child, axis);
    }

    private void SeeScreenSize()
    {
        if (screenSize == world.ScreenSize)
            return;
        screenSize = world.ScreenSize;
        foreach (var canvas in canvases)
        {
            RectTransform.ChangeAll(canvas.SceneObject);
            canvas.Sheet.Change();
        }
    }
}
