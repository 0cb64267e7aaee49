namespace Vantrel.Game.Core;

/// <summary>Captions of item kinds. A member's name is the key of its text.</summary>
public enum UIItemTypeKeys : byte
{
    UI_ITEM_TYPE_JUNK,
    UI_ITEM_TYPE_SHIELD,
    UI_ITEM_TYPE_POTION,
    UI_ITEM_TYPE_AMMO,
    UI_ITEM_TYPE_BUILDING,
    UI_ITEM_TYPE_PET,
    UI_ITEM_TYPE_SOCKET_ENHANCER,
    UI_ITEM_TYPE_MOUNT,
    UI_ITEM_TYPE_SKILL,
}
