namespace Vantrel.Game.Network;

/// <summary>A line segment.</summary>
public readonly record struct Line(Vector2 V, Vector2 W) : IConvex2D
{
    public Line(float vx, float vy, float wx, float wy) : this(new Vector2(vx, vy), new Vector2(wx, wy)) { }

    public float DistanceSquared(Vector2 position)
    {
        var direction = W - V;
        float lengthSquared = direction.LengthSquared();
        float share = lengthSquared == 0 ? 0 : Math.Clamp(Vector2.Dot(position - V, direction) / lengthSquared, 0, 1);
        return Vector2.DistanceSquared(position, V + direction * share);
    }

    public Supercover Supercover(IGridDimensions2D grid) => new(new Walk(grid, this));

    /// <summary>Tests only the segment's normal as a separating axis.</summary>
    public bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D
    {
        var direction = W - V;
        // NaN for a segment of length 0, which makes the result false.
        var normal = Vector2.Normalize(new Vector2(-direction.Y, direction.X));
        shape.Project(normal, out float shapeMin, out float shapeMax);
        Project(normal, out float min, out float max);
        return IConvex2D.IntervalDistance(shapeMin, shapeMax, min, max) > 0;
    }

    public void Project(Vector2 normal, out float min, out float max)
    {
        float v = Vector2.Dot(normal, V), w = Vector2.Dot(normal, W);
        (min, max) = (MathF.Min(v, w), MathF.Max(v, w));
    }

    /// <summary>Visits every cell that the segment crosses, skipping those outside the grid.</summary>
    internal struct Walk
    {
        private readonly IGridDimensions2D grid;

        /// <summary>In cells.</summary>
        private readonly Vector2 length;
        private readonly (int X, int Y) step;
        private (int X, int Y) next;
        private int left;

        /// <summary>Above 0 when the next border to cross is that to another row.</summary>
        private float error;

        public Walk(IGridDimensions2D grid, Line line)
        {
            this.grid = grid;
            var start = (line.V - grid.TopLeft) / grid.CellSize;
            var end = (line.W - grid.TopLeft) / grid.CellSize;
            length = Vector2.Abs(end - start);
            next = ((int)MathF.Floor(start.X), (int)MathF.Floor(start.Y));
            step = (Math.Sign(end.X - start.X), Math.Sign(end.Y - start.Y));
            left = 1 + Math.Abs((int)MathF.Floor(end.X) - next.X) + Math.Abs((int)MathF.Floor(end.Y) - next.Y);
            error = ToBorder(start.X, step.X) * length.Y - ToBorder(start.Y, step.Y) * length.X;
        }

        public (int X, int Y) Current { get; private set; }

        public bool MoveNext()
        {
            while (left-- > 0)
            {
                Current = next;
                if (error > 0)
                    (next.Y, error) = (next.Y + step.Y, error - length.X);
                else
                    (next.X, error) = (next.X + step.X, error + length.Y);
                if (Current.X >= 0 && Current.X < grid.Columns && Current.Y >= 0 && Current.Y < grid.Rows)
                    return true;
            }
            return false;
        }

        private static float ToBorder(float start, int step) => step switch
        {
            > 0 => MathF.Floor(start) + 1 - start,
            < 0 => start - MathF.Floor(start),
            _ => float.PositiveInfinity,
        };
    }
}
