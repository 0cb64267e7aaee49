namespace Vantrel.Game.Player;

// Accepting, abandoning and completing quests, on the server.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>Doesn't check the quest's requirements; the dialog does.</summary>
    public void AcceptQuest(int questDataId)
    {
        if (IsServer && this.IndexOfQuest(questDataId) < 0 && GameInstance.Quests.TryGetValue(questDataId, out var quest))
            Quests.Add(CharacterQuest.Create(quest));
    }

    public void AbandonQuest(int questDataId)
    {
        if (IsServer && FindOngoing(questDataId, out _) is >= 0 and var index)
            Quests.RemoveAt(index);
    }

    /// <summary>False when there is still something to do, or no room for the reward.</summary>
    public bool CompleteQuest(int questDataId)
    {
        if (!IsServer || FindOngoing(questDataId, out var quest) is not (>= 0 and var index)
            || !Quests[index].IsAllTasksDone(this))
            return false;
        if (this.IncreasingItemsWillOverwhelming(quest!.rewardItems))
        {
            Notify(GameMessage.Type.CannotCarryAnymore);
            return false;
        }
        foreach (var task in quest.tasks)
        {
            if (task is { taskType: QuestTaskType.CollectItem, itemAmount: { item: { } item, amount: var amount } })
                this.DecreaseItems(item.DataId, amount, CurrentGameInstance.IsLimitInventorySlot);
        }
        foreach (var (item, amount) in quest.rewardItems.Select(static reward => (reward.item, reward.amount)))
        {
            if (item != null && amount > 0)
                Give(item, amount);
        }
        this.FillEmptySlots();
        var reward = CurrentGameplayRule.MakeQuestReward(quest);
        RewardExp(reward, 1, RewardGivenType.Quest);
        RewardCurrencies(reward, 1, RewardGivenType.Quest);

        // Without its record a quest can be taken on again.
        if (quest.canRepeat)
        {
            Quests.RemoveAt(index);
            return true;
        }
        var record = Quests[index];
        record.isComplete = true;
        Quests[index] = record;
        return true;
    }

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

    private int FindOngoing(int questDataId, out Quest? quest)
    {
        int index = this.IndexOfQuest(questDataId);
        quest = index < 0 || Quests[index].isComplete ? null : Quests[index].GetQuest();
        return quest == null ? -1 : index;
    }

    private void Give(BaseItem item, short amount)
    {
        this.IncreaseItems(CharacterItem.Create(item, 1, amount));
        CurrentGameManager.SendNotifyRewardItem(ConnectionId, item.DataId, amount);
    }
}
