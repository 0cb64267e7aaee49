namespace Vantrel.Game.UI;

/// <summary>The bar of skills and things to use.</summary>
public sealed class UICharacterHotkeys : UIBase // not built yet
{
    /// <summary>The one that the player aims at present.</summary>
    public static UICharacterHotkey? UsingHotkey => null; // not built yet
}
