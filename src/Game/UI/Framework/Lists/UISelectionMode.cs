namespace Vantrel.Game.UI;

public enum UISelectionMode
{
    /// <summary>One at most; a click on it selects none.</summary>
    SelectSingle,

    /// <summary>Always one, from the first entry on.</summary>
    Toggle,

    /// <summary>Each click changes its entry alone.</summary>
    SelectMultiple,
}
