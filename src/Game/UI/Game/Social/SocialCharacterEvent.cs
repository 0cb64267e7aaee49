namespace Vantrel.Game.UI;

/// <summary>Carries a member entry's data.</summary>
public sealed class SocialCharacterEvent : ContentEvent<UISocialCharacterData>;
