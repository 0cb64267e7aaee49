namespace Vantrel.Game.Network;

// Each player keeps its own character, and a host the world too.
public partial class LanRpgNetworkManager
{
    private const double SECONDS_BETWEEN_WARNINGS = 300;

    private double nextWarningTime;

    private void Save()
    {
        // While the next map loads, the character still stands in the last one.
        if (!IsSceneThere || BasePlayerCharacterController.OwningCharacter is not { } character)
            return;
        TrySave(() => SaveSystem.SaveCharacter(character));
        if (IsServer)
            TrySaveWorldOf(character);
    }

    private bool TrySaveWorldOf(IPlayerCharacterData host) =>
        TrySave(() => SaveSystem.SaveWorld(host, buildingEntities)) & TrySave(() => SaveSystem.SaveStorage(host, storageItems));

    /// <returns>False when the disk refuses. The player is told now and then: the game goes on, but is a risk.</returns>
    private bool TrySave(Action save)
    {
        try
        {
            save();
            return true;
        }
        catch (IOException fault)
        {
            if (World.RealTime >= nextWarningTime)
            {
                nextWarningTime = World.RealTime + SECONDS_BETWEEN_WARNINGS;
                NetLog.Error(this, $"Nothing is saved any more: {fault.Message}");
                UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_CANNOT_SAVE, World.Folder);
            }
            return false;
        }
    }
}
