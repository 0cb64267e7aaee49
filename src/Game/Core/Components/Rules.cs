namespace Vantrel.Game.Core;

/// <summary>Heights between which something may appear.</summary>
public sealed class Rules
{
    public bool Enabled;
    public int MinimumHeight;
    public int MaximumHeight = 200;

    /// <summary>The bounds are inclusive.</summary>
    public bool Validate(Vector3 position, bool ignore) =>
        ignore || !Enabled || position.Y >= MinimumHeight && position.Y <= MaximumHeight;
}
