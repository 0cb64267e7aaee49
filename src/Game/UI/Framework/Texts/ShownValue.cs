namespace Vantrel.Game.UI;

/// <summary>For what is written in every frame: a value is made into text only when it, or the language, has changed.</summary>
internal struct ShownValue<T>
{
    private T? value;
    private int language;

    /// <summary>Remembers the value and answers whether its text has to be made anew.</summary>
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
