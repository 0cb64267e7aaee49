namespace Vantrel.Game.UI;

public enum UISelectionMode
{
    /// <summary>At most one entry; clicking the selected one deselects it.</summary>
    SelectSingle,

    /// <summary>Always exactly one entry, initially the first.</summary>
    Toggle,

    /// <summary>A click toggles only the clicked entry.</summary>
    SelectMultiple,
}
