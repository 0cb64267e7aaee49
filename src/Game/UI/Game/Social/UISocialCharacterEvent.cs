namespace Vantrel.Game.UI;

/// <summary>Carries a member entry.</summary>
public sealed class UISocialCharacterEvent : ContentEvent<UISocialCharacter>;
