namespace Vantrel.Game.UI;

/// <summary>An entry for those who don't care what it shows.</summary>
public interface IUISelectionEntry
{
    bool IsSelected { get; }

    void ForceUpdate();

    /// <summary>Does nothing with a value of another type.</summary>
    void SetData(object? data);

    object? GetData();
}
