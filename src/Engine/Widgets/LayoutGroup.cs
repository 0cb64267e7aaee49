namespace Vantrel.Engine.Widgets;

/// <summary>
/// Places its children in their order, each in its own size: what a text, an inner group or a <see cref="LayoutItem"/> says,
/// else the size that its rectangle is authored with.
/// </summary>
public abstract class LayoutGroup : Widget
{
    /// <summary>Those that it places, found anew for each pass.</summary>
    private protected readonly List<RectTransform> cells = [];

    /// <summary>Left and right, top and bottom.</summary>
    [Authored] public Vector2 padding { get; set => Set(ref field, value); }
    [Authored] public Vector2 spacing { get; set => Set(ref field, value); }
    [Authored] public Alignment align { get; set => Set(ref field, value); }

    /// <summary>Children fill the group across its direction.</summary>
    [Authored] public bool stretch { get; set => Set(ref field, value); }

    /// <summary>Of its rectangle, when it last placed its children.</summary>
    internal Vector2 ArrangedSize { get; private set; }

    /// <summary>Whether a group above decides on a rectangle.</summary>
    internal static bool IsArranged(RectTransform rect) =>
        rect.Parent?.Parts.Group is { IsEnabled: true } && rect.Parts.Item is not { ignore: true };

    internal float Measure(int axis)
    {
        if (axis == 0)
            FindCells();
        return MeasureCells(axis) + 2 * padding[axis];
    }

    internal void Place(int axis)
    {
        if (!IsEnabled)
            return;
        PlaceCells(axis, Rect.Size[axis] - 2 * padding[axis]);
        if (axis == 1)
            ArrangedSize = Rect.Size;
    }

    /// <summary>What all take together, without the padding.</summary>
    private protected abstract float MeasureCells(int axis);

    /// <param name="room">Without the padding.</param>
    private protected abstract void PlaceCells(int axis, float room);

    /// <param name="from">From the left or from the top, without the padding.</param>
    private protected void Give(RectTransform cell, int axis, float from, float length)
    {
        from += padding[axis];
        cell.GiveLength(axis, length);
        cell.GivePlace(axis, axis == 0 ? from : Rect.Size.Y - from - length);
    }

    /// <summary>0 for left or top, 1 for right or bottom.</summary>
    private protected float Share(int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) / 2f;

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsActivated)
            Rect.ChangeContent();
    }

    protected internal override void OnActivated()
    {
        World.Ui.Add(this);
        Rect.ChangeContent();
    }

    protected internal override void OnDeactivated() => World.Ui.Remove(this);

    private void FindCells()
    {
        cells.Clear();
        foreach (var child in SceneObject.ChildList)
        {
            if (!child.IsActive)
                continue;
            if (child.Transform.Rect is not { } rect)
            {
                // The rectangles below it have so far taken their sizes from the group's.
                RectTransform.ChangeAll(child);
                rect = child.Add<RectTransform>();
            }
            if (rect.Parts.Item is not { ignore: true })
                cells.Add(rect);
        }
    }
}
