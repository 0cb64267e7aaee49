namespace Vantrel.Game.Player;

// What people do for a player, on the server.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerNpcActivate(uint objectId) => false; // not built yet

    public void AcceptQuest(int questDataId) { } // not built yet

    public void AbandonQuest(int questDataId) { } // not built yet

    /// <summary>False when there is still something to do, or no room for the reward.</summary>
    public bool CompleteQuest(int questDataId) => false; // not built yet

    /// <summary>For all quests that ask for such a monster.</summary>
    public virtual void OnKillMonster(BaseMonsterCharacterEntity monster)
    {
        for (int i = 0; IsServer && i < Quests.Count; i++)
        {
            var quest = Quests[i];
            if (quest.AddKillMonster(monster, 1))
                Quests[i] = quest;
        }
    }

    /// <param name="targetEntity">The building, if it is one's.</param>
    public void OpenStorage(StorageType storageType, BaseGameEntity? targetEntity) { } // not built yet

    public bool CallOwnerShowNpcRefineItem() => false; // not built yet

    public bool CallOwnerShowNpcDismantleItem() => false; // not built yet

    public bool CallOwnerShowNpcRepairItem() => false; // not built yet
}
