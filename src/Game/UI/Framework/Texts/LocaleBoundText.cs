namespace Vantrel.Game.UI;

/// <summary>A fixed caption that follows the player's language: written anew in the frame after a change.</summary>
public abstract class LocaleBoundText : Component
{
    /// <summary>None yet: the first frame always writes.</summary>
    private string? currentLanguageKey;

    /// <summary>Without it the change stays to be done.</summary>
    protected abstract bool HasTarget { get; }

    protected abstract void Write();

    protected sealed override void OnFrame()
    {
        string key = LanguageManager.CurrentLanguageKey;
        if (key == currentLanguageKey || !HasTarget)
            return;
        currentLanguageKey = key;
        Write();
    }
}
