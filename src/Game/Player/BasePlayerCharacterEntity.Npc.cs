namespace Vantrel.Game.Player;

// What people do for a player, on the server.
public abstract partial class BasePlayerCharacterEntity
{
    public void AcceptQuest(int questDataId) { } // not built yet

    public void AbandonQuest(int questDataId) { } // not built yet

    /// <summary>False when there is still something to do, or no room for the reward.</summary>
    public bool CompleteQuest(int questDataId) => false; // not built yet

    /// <param name="targetEntity">The building, if it is one's.</param>
    public void OpenStorage(StorageType storageType, BaseGameEntity? targetEntity) { } // not built yet

    public bool CallOwnerShowNpcRefineItem() => false; // not built yet

    public bool CallOwnerShowNpcDismantleItem() => false; // not built yet

    public bool CallOwnerShowNpcRepairItem() => false; // not built yet
}
