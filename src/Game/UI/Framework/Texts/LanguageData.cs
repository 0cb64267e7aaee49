namespace Vantrel.Game.UI;

/// <summary>One text: in a language by its key, in an asset's own list of translations by its language.</summary>
public struct LanguageData
{
    public string key;
    public string value;
}
