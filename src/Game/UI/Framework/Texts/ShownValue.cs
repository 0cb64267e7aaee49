namespace Vantrel.Game.UI;

/// <summary>
/// Change detection for texts updated every frame: format only when the value or the language has changed.
/// </summary>
internal struct ShownValue<T>
{
    private T? value;
    private int language;

    /// <summary>Stores the value and returns whether its text has to be rebuilt.</summary>
    public bool Change(T value)
    {
        // Counted from 1, so that the very first value is new too.
        int language = LanguageManager.ChangeCount + 1;
        if (this.language == language && EqualityComparer<T>.Default.Equals(this.value, value))
            return false;
        (this.value, this.language) = (value, language);
        return true;
    }
}
