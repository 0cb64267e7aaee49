namespace Vantrel.Game.UI;

/// <summary>Moves the dropped item to the open storage.</summary>
public sealed class UIStorageDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickMoveToStorage();
}
