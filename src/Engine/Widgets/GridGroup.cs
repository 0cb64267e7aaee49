namespace Vantrel.Engine.Widgets;

/// <summary>Rows of cells of one size, filled from the top left.</summary>
public sealed class GridGroup : LayoutGroup
{
    [Authored] public Vector2 cellSize { get; set => Set(ref field, value); } = new(64);

    /// <summary>0: as many as fit.</summary>
    [Authored] public int columns { get; set => Set(ref field, value); }

    private int Rows(int columnCount) => (cells.Count + columnCount - 1) / columnCount;

    /// <summary>With automatic columns, the row count depends on the width assigned to the group.</summary>
    private protected override float MeasureCells(int axis)
    {
        int count = axis == 0 ? columns > 0 ? columns : 1 : Rows(CountColumns(Rect.Size.X - 2 * padding.X));
        return count * cellSize[axis] + Math.Max(0, count - 1) * spacing[axis];
    }

    private protected override void PlaceCells(int axis, float room)
    {
        int columnCount = CountColumns(Rect.Size.X - 2 * padding.X);
        int count = axis == 0 ? columnCount : Rows(columnCount);
        float gaps = (count - 1) * spacing[axis];
        float length = stretch && axis == 0 ? (room - gaps) / count : cellSize[axis];
        float start = MathF.Max(0, room - count * length - gaps) * Share(axis);
        for (int i = 0; i < cells.Count; i++)
        {
            int at = axis == 0 ? i % columnCount : i / columnCount;
            Give(cells[i], axis, start + at * (length + spacing[axis]), length);
        }
    }

    private int CountColumns(float room) =>
        columns > 0 ? columns : Math.Max(1, (int)((room + spacing.X) / (cellSize.X + spacing.X)));
}
