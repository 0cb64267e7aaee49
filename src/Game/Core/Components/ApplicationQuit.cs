namespace Vantrel.Game.Core;

/// <summary>For a button.</summary>
public sealed class ApplicationQuit : Component
{
    public void Quit() => World.Quit();
}
