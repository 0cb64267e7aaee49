namespace Vantrel.Game.UI;

/// <summary>Stores what is let go over it.</summary>
public sealed class UIStorageDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickMoveToStorage();
}
