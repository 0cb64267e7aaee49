namespace Vantrel.Game.UI;

/// <summary>One place of the hotkey bar.</summary>
public sealed class UICharacterHotkey : Component; // not built yet
