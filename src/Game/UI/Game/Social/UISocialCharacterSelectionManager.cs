namespace Vantrel.Game.UI;

/// <summary>The selection of a member list.</summary>
public sealed class UISocialCharacterSelectionManager
    : UISelectionManager<UISocialCharacterData, UISocialCharacter, SocialCharacterEvent, UISocialCharacterEvent>;
