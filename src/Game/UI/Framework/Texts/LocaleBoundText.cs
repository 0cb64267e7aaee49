namespace Vantrel.Game.UI;

/// <summary>
/// A fixed caption that follows the player's language: written as soon as it can be seen, and anew in the frame after a change.
/// </summary>
public abstract class LocaleBoundText : Component
{
    /// <summary>None yet: the first look always writes.</summary>
    private string? currentLanguageKey;

    /// <summary>Without it the change stays to be done.</summary>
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
