namespace Vantrel.Game.Core;

// What a player's choice does, on the server.
public sealed partial class NpcDialog
{
    public const byte QUEST_ACCEPT_MENU_INDEX = 0;
    public const byte QUEST_DECLINE_MENU_INDEX = 1;
    public const byte QUEST_ABANDON_MENU_INDEX = 2;
    public const byte QUEST_COMPLETE_MENU_INDEX = 3;
    public const byte CONFIRM_MENU_INDEX = 0;
    public const byte CANCEL_MENU_INDEX = 1;

    public override bool ValidateDialog(BasePlayerCharacterEntity characterEntity) => true; // not built yet

    public override BaseNpcDialog? GetNextDialog(BasePlayerCharacterEntity characterEntity, byte menuIndex) => null; // not built yet
}
