namespace Vantrel.Engine.Widgets;

/// <summary>
/// Places its children in order. A child's size comes from its text, its inner group or a <see cref="LayoutItem"/>, else
/// from its authored rectangle.
/// </summary>
public abstract class LayoutGroup : Widget
{
    /// <summary>The children that it places, collected for each pass.</summary>
    private protected readonly List<RectTransform> cells = [];

    /// <summary>Left and right, top and bottom.</summary>
    [Authored] public Vector2 padding { get; set => Set(ref field, value); }
    [Authored] public Vector2 spacing { get; set => Set(ref field, value); }
    [Authored] public Alignment align { get; set => Set(ref field, value); }

    /// <summary>Children fill the group across its direction.</summary>
    [Authored] public bool stretch { get; set => Set(ref field, value); }

    /// <summary>The size of its rectangle at the last layout.</summary>
    internal Vector2 ArrangedSize { get; private set; }

    /// <summary>Whether a parent group controls the rectangle.</summary>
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

    /// <summary>The size of all cells together, without the padding.</summary>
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
                // Its descendants were sized against the group's rectangle until now.
                RectTransform.ChangeAll(child);
                rect = child.Add<RectTransform>();
            }
            if (rect.Parts.Item is not { ignore: true })
                cells.Add(rect);
        }
    }
}
