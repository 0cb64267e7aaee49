namespace Vantrel.Game.Tests.Network.Grid;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class GridTests
{
    private static readonly GridDimensions2D Field = new(Vector2.Zero, 1000, 1000, 100);

    private readonly DynamicGrid2D<int, string, IConvex2D> grid = new(Field);

    [TestCase(1000, 100, ExpectedResult = 10)]
    [TestCase(1001, 100, ExpectedResult = 11)]
    [TestCase(0, 100, ExpectedResult = "Width and height must be greater than zero")]
    [TestCase(1000, 0, ExpectedResult = "Cell width and height must be greater than zero")]
    [TestCase(float.PositiveInfinity, 100, ExpectedResult = "Width and height must can't be infinite")]
    [TestCase(1000, float.PositiveInfinity, ExpectedResult = "Cell size can't be infinte")]
    public object AGridHasColumns(float width, float cellSize)
    {
        try
        {
            return new GridDimensions2D(Vector2.Zero, width, 1000, cellSize).Columns;
        }
        catch (ArgumentException fault)
        {
            return fault.Message;
        }
    }

    /// <summary>Adds, moves and removes random shapes, and compares each search with brute force.</summary>
    [Test]
    public void SearchesFindWhatIsThere()
    {
        var random = new RandomStream(7);
        var units = new Dictionary<int, IConvex2D>();
        IConvex2D Shape()
        {
            var place = new Vector2(random.Float(0, 1000), random.Float(0, 1000));
            return random.Int(0, 4) switch
            {
                0 => new Point(place),
                1 => new Circle(place, random.Float(1, 150)),
                2 => new AABB(place, random.Float(1, 150), random.Float(1, 150)),
                _ => new Line(place, place + new Vector2(random.Float(1, 150), random.Float(1, 150))),
            };
        }
        for (int i = 0; i < 3000; i++)
        {
            int key = random.Int(0, 60);
            var (shape, query, place) = (Shape(), Shape(), new Vector2(random.Float(0, 1000), random.Float(0, 1000)));
            if (i % 3 == 0)
                Assert.That(grid.Remove(key), Is.EqualTo(units.Remove(key)));
            else if (grid.Add(key, $"{key}", shape))
                units.Add(key, shape);
            else
                grid.Update(key, units[key] = shape);

            bool IsOdd(string unit) => int.Parse(unit) % 2 == 1;
            var touched = units.Where(unit => ShapeTests.Touch(unit.Value, query)).Select(unit => $"{unit.Key}").ToList();
            Assert.That(Found(grid.Contact(query)), Is.EquivalentTo(touched));
            Assert.That(Found(grid.ContactWhich(query, IsOdd)), Is.EquivalentTo(touched.Where(IsOdd)));
            Assert.That(grid.FirstContact(query), touched.Count > 0 ? Is.AnyOf([.. touched]) : Is.Null);
            Assert.That(grid.FirstContactWhich(query, IsOdd) != null, Is.EqualTo(touched.Any(IsOdd)));

            float nearest = units.Values.Min(unit => (float?)unit.DistanceSquared(place)) ?? -1;
            Assert.That(DistanceTo(grid.GetNearest(place)), Is.EqualTo(nearest));
            nearest = units.Where(unit => unit.Key % 2 == 1).Min(unit => (float?)unit.Value.DistanceSquared(place)) ?? -1;
            Assert.That(DistanceTo(grid.GetNearestWhich(place, 90, IsOdd)), Is.EqualTo(nearest < 90 * 90 ? nearest : -1));
            float DistanceTo(string? unit) => unit == null ? -1 : units[int.Parse(unit)].DistanceSquared(place);
        }
        Assert.That((grid.Count, grid.Units), Is.EqualTo((units.Count, units.Keys.Select(key => $"{key}"))));
    }

    [Test]
    public void OfEquallyNearUnitsTheFirstIsTaken()
    {
        grid.Add(1, "right", new Point(560, 550));
        grid.Add(2, "left", new Point(540, 550));
        grid.Add(3, "in the next column", new Point(610, 550));
        Assert.That((grid.GetNearest(new Vector2(550, 550)), grid.GetNearest(new Vector2(585, 550))),
            Is.EqualTo(("right", "right")));
    }

    [Test]
    public void SearchesCountTheirCellsAndMakeNone()
    {
        grid.FirstContact(new Circle(100, 100, 10));
        Assert.That((grid.AverageCellsSearched, grid.OpenCells), Is.EqualTo((2, 0)));
        grid.Add(1, "near", new Point(90, 90));
        grid.Add(2, "beside it", new Point(10, 10));
        Found(grid.ContactWhich(new Circle(100, 100, 50), static _ => true));
        Assert.That((grid.AverageCellsSearched, grid.AverageUnitsPerCell, grid.OpenCells), Is.EqualTo((3, 0.5f, 1)));
        grid.FirstContactWhich(new Circle(100, 100, 50), static _ => true);
        Assert.That(grid.AverageCellsSearched, Is.EqualTo(3), "a search that ends early counts nothing");
    }

    [Test]
    public void ClearingRemovesAllUnits()
    {
        grid.Add(7, "gone", new Circle(100, 100, 10));
        grid.Clear();
        Assert.That((grid.Count, grid.Units.Count(), grid.Remove(7), grid.Add(7, "back", new Point(1, 1))),
            Is.EqualTo((0, 0, false, true)));
    }

    [Test]
    public void AStaticGridFindsAUnitOnceHoweverManyCellsItFills()
    {
        var lasting = new StaticGrid2D<string, Circle>(Field);
        lasting.Add("well", new Circle(100, 100, 10));
        var found = new List<string>();
        foreach (string unit in lasting.Contact(new AABB(Vector2.Zero, 200, 200)))
            found.Add(unit);
        Assert.That((lasting.Count, found), Is.EqualTo((1, new[] { "well" })));
    }

    private static List<string> Found<TQuery>(GridBase2D<string, IConvex2D>.Contacts<TQuery> contacts)
        where TQuery : IConvex2D
    {
        var found = new List<string>();
        foreach (string unit in contacts)
            found.Add(unit);
        return found;
    }
}
