namespace Vantrel.Game.UI;

/// <summary>A selection entry, independent of its data type.</summary>
public interface IUISelectionEntry : ISubjectHolder
{
    bool IsSelected { get; }

    void ForceUpdate();

    /// <summary>Does nothing with a value of another type.</summary>
    void SetData(object? data);

    object? GetData();
}
