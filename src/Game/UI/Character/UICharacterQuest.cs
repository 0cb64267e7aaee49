namespace Vantrel.Game.UI;

/// <summary>A quest with its tasks, and how far the player is.</summary>
public class UICharacterQuest : UIDataForCharacter<CharacterQuest>
{
    protected override void UpdateData() { } // not built yet
}
