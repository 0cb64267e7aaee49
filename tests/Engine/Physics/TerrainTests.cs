namespace Vantrel.Engine.Tests.Physics;

public class TerrainTests
{
    private const string MOOR = """
        <content>
          <template name="Moor" position="-40 3 -30">
            <Terrain size="120 30 90" cellSize="1.5">
              <layers>
                <item name="Mud"/>
                <item name="Grass" color="#445522" grass="0.5"/>
                <item name="Rock"/>
              </layers>
              <shape>
                <TerrainWaves height="8" width="25" seed="4"/>
                <TerrainHill at="90 70" radius="20" height="18"/>
                <TerrainPlain at="30 30" radius="8" border="6" height="4"/>
                <TerrainPaint layer="Grass" minHeight="3"/>
                <TerrainPaint layer="Rock" minSteepness="30"/>
                <TerrainWay width="4" layer="Mud"><points><item>30 4 30</item><item>100 4 20</item></points></TerrainWay>
              </shape>
            </Terrain>
            <TerrainCollider/>
          </template>
        </content>
        """;

    [Test]
    public void RaysHitAtTheSampledHeightAlsoOnGridLines()
    {
        using var level = new Level();
        level.World.ReadContent(MOOR);
        var terrain = level.World.Instantiate(level.World.Asset<Terrain>("Moor"));
        var random = new RandomStream(3);
        float worst = 0;
        for (int i = 0; i < 5000; i++)
        {
            var point = new Vector3(random.Float(-38, 80), 60, random.Float(-30, 60));
            if (i % 2 == 0)
                (point.X, point.Z) = (MathF.Floor(point.X / 1.5f) * 1.5f + 0.5f, MathF.Round(point.Z));
            bool isHit = level.Physics.RaycastNearest(new Ray(point, -Vector3.UnitY), 100, out var hit, -1);
            Assert.That(isHit, Is.True, $"{point}");
            worst = MathF.Max(worst, MathF.Abs(hit.Point.Y - terrain.SampleHeight(point)));
        }
        Assert.That(worst, Is.LessThan(1e-3f));
        Assert.That(terrain.SampleHeight(new Vector3(-10, 0, 0)), Is.EqualTo(7).Within(1e-3f),
            "the plain, 4 above the corner");
    }

    [Test]
    public void LayersLieWhereTheyWerePaintedAndFillEveryCell()
    {
        using var level = new Level();
        level.World.ReadContent(MOOR);
        var weights = level.World.Asset<Terrain>("Moor").Weights;
        Assert.That((weights.GetLength(0), weights.GetLength(1), weights.GetLength(2)), Is.EqualTo((60, 80, 3)));
        Assert.That(weights[13, 66, 0], Is.EqualTo(1).Within(1e-3f), "mud on the road");
        Assert.That(weights[17, 18, 1], Is.GreaterThan(0.9f), "grass on the plain");
        for (int z = 0; z < 60; z++)
        {
            for (int x = 0; x < 80; x++)
                Assert.That(weights[z, x, 0] + weights[z, x, 1] + weights[z, x, 2], Is.EqualTo(1).Within(1e-4f));
        }
    }
}
