namespace Vantrel.Engine.Widgets;

/// <summary>
/// A component whose controls act on something that can be replaced while they stay, such as the item that a row shows.
/// </summary>
public interface ISubjectHolder
{
    /// <summary>
    /// Equal for as long as it is the same thing, whatever changes about it. Null if a quick click may hit another thing of
    /// its kind than was meant.
    /// </summary>
    object? Subject { get; }
}
