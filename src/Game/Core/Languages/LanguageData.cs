namespace Vantrel.Game.Core;

/// <summary>
/// One text. In a language the key is the text's key; in an asset's own translations it is the language's key.
/// </summary>
public struct LanguageData
{
    public string key;
    public string value;
}
