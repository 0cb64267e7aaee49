namespace Vantrel.Game.Tests;

public class ContentTests
{
    /// <summary>The failure message lists every fault with file, line and column.</summary>
    [Test]
    public void TheGamesContentLoadsWithoutErrors()
    {
        using var world = new World();
        world.LoadContent(World.FindContentFolder());
    }
}
