namespace Vantrel.Game.UI;

/// <summary>
/// A fixed caption that follows the player's language: written on activation, and again in the frame after a change.
/// </summary>
public abstract class LocaleBoundText : Component
{
    /// <summary>Initially null, so that the first check always writes.</summary>
    private string? currentLanguageKey;

    /// <summary>While false, the write is postponed.</summary>
    protected abstract bool HasTarget { get; }

    protected abstract void Write();

    protected sealed override void OnActivated() => Follow();

    protected sealed override void OnFrame() => Follow();

    private void Follow()
    {
        string key = LanguageManager.CurrentLanguageKey;
        if (key == currentLanguageKey || !HasTarget)
            return;
        currentLanguageKey = key;
        Write();
    }
}
