namespace Vantrel.Engine.Widgets;

/// <summary>Places its children in a row or a column.</summary>
public abstract class LinearGroup : LayoutGroup
{
    /// <summary>0 for a row, 1 for a column.</summary>
    private protected abstract int Direction { get; }

    private protected override float MeasureCells(int axis)
    {
        float sum = 0, largest = 0;
        foreach (var cell in cells)
        {
            sum += cell.OwnSize[axis];
            largest = MathF.Max(largest, cell.OwnSize[axis]);
        }
        return axis == Direction ? sum + Gaps : largest;
    }

    private protected override void PlaceCells(int axis, float room)
    {
        if (axis != Direction)
        {
            foreach (var cell in cells)
            {
                float length = stretch ? room : cell.OwnSize[axis];
                Give(cell, axis, (room - length) * Share(axis), length);
            }
            return;
        }

        float spare = room - Gaps, growing = 0;
        foreach (var cell in cells)
        {
            spare -= cell.OwnSize[axis];
            growing += cell.Parts.Item?.grow ?? 0;
        }
        // Growing children also shrink when there is too little room.
        float at = growing > 0 ? 0 : MathF.Max(0, spare) * Share(axis);
        foreach (var cell in cells)
        {
            float share = growing > 0 ? (cell.Parts.Item?.grow ?? 0) / growing : 0;
            float length = MathF.Max(0, cell.OwnSize[axis] + spare * share);
            Give(cell, axis, at, length);
            at += length + spacing[axis];
        }
    }

    private float Gaps => spacing[Direction] * Math.Max(0, cells.Count - 1);
}

public sealed class VerticalGroup : LinearGroup
{
    private protected override int Direction => 1;
}

public sealed class HorizontalGroup : LinearGroup
{
    private protected override int Direction => 0;
}
