namespace Vantrel.Game.Tests;

public class ContentTests
{
    /// <summary>Its message lists every fault with file, line and column.</summary>
    [Test]
    public void TheGamesContentIsSound()
    {
        using var world = new World();
        world.LoadContent(World.FindContentFolder());
    }
}
