namespace Vantrel.Game.Tests.Network.Grid;

public class ShapeTests
{
    private static readonly GridDimensions2D Field = new(Vector2.Zero, 1000, 1000, 100);

    /// <summary>Cells are listed in the order in which searches visit them.</summary>
    private static readonly object[][] Covers =
    [
        [new Point(250, 930), "2,9"],
        [new Point(-5, 2000), "0,9"],
        [new Circle(150, 150, 10), "1,1"],
        [new Circle(100, 100, 10), "0,0 0,1 1,0 1,1"],
        [new Circle(-60, 50, 10), "0,0"],
        [new Circle(-160, 50, 10), ""],
        [new Circle(1070, 50, 10), ""],
        [new AABB(new Vector2(150, 50), 100, 10), "1,0 2,0"],
        [new AABB(new Vector2(950, 950), new Vector2(2000, 2000)), "9,9"],
        [new Line(10, 10, 290, 10), "0,0 1,0 2,0"],
        [new Line(290, 10, 10, 10), "2,0 1,0 0,0"],
        [new Line(10, 10, 190, 190), "0,0 1,0 1,1"],
        [new Line(50, 50, 50, 50), "0,0"],
        [new Line(-150, 20, 150, 320), "0,1 0,2 1,2 1,3"],
        [new CachedShape(Field, new Circle(150, 150, 10)), "1,1"],
    ];

    [TestCaseSource(nameof(Covers))]
    public void AShapeLiesInCells(IConvex2D shape, string cells) =>
        Assert.That(string.Join(' ', CellsOf(shape).Select(cell => $"{cell.X},{cell.Y}")), Is.EqualTo(cells));

    /// <summary>A shape's supercover holds every cell that it touches; a line's holds no others.</summary>
    [Test]
    public void NoCellIsMissed()
    {
        var random = new RandomStream(5);
        Vector2 Somewhere() => new(random.Float(-300, 1300), random.Float(-300, 1300));
        for (int i = 0; i < 3000; i++)
        {
            IConvex2D shape = (i % 3) switch
            {
                0 => new Line(Somewhere(), Somewhere()),
                1 => new Circle(Somewhere(), random.Float(0, 300)),
                _ => new AABB(Somewhere(), random.Float(0, 300), random.Float(0, 300)),
            };
            var touched = from x in Enumerable.Range(0, 10)
                          from y in Enumerable.Range(0, 10)
                          where Touch(shape, new AABB(new Vector2(x, y) * 100, 100, 100))
                          select (x, y);
            Assert.That(touched, shape is Line ? Is.EquivalentTo(CellsOf(shape)) : Is.SubsetOf(CellsOf(shape)), $"{shape}");
        }
    }

    [TestCase(3, 4, ExpectedResult = true)]
    [TestCase(5, 0, ExpectedResult = true)]
    [TestCase(6, 0, ExpectedResult = false)]
    public bool ACircleTouchesPoints(float x, float y) => Touch(new Circle(0, 0, 5), new Point(x, y));

    [Test]
    public void ABoxIsWidestAtItsCorners()
    {
        new AABB(new Vector2(1, 2), 3, 4).Project(Vector2.Normalize(new Vector2(-1, 1)), out float min, out float max);
        Assert.That((min, max), Is.EqualTo((-2 / MathF.Sqrt(2), 5 / MathF.Sqrt(2))).Within(1e-5f));
    }

    internal static bool Touch(IConvex2D one, IConvex2D other) =>
        !one.NoContactCertainty(other) && !other.NoContactCertainty(one);

    private static List<(int X, int Y)> CellsOf(IConvex2D shape)
    {
        var cells = new List<(int, int)>();
        foreach (var cell in shape.Supercover(Field))
            cells.Add(cell);
        return cells;
    }
}
