namespace Vantrel.Game.Core;

/// <summary>Quits the program; for button events.</summary>
public sealed class ApplicationQuit : Component
{
    public void Quit() => World.Quit();
}
