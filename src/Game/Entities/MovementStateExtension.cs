namespace Vantrel.Game.Entities;

/// <summary>An allocation-free flag test, for states that are read many times a frame.</summary>
public static class MovementStateExtension
{
    /// <summary>As <see cref="Enum.HasFlag"/>, which allocates until the runtime has optimised its caller.</summary>
    public static bool Has(this MovementState state, MovementState flags) => (state & flags) == flags;
}
