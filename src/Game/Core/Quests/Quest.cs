namespace Vantrel.Game.Core;

/// <summary>A quest's requirement, tasks and rewards. Progress is stored in each player's quest record.</summary>
public class Quest : BaseGameData
{
    public QuestRequirement requirement = new();

    /// <summary>Saved records refer to tasks by index: add new ones at the end.</summary>
    public List<QuestTask> tasks = [];
    public int rewardExp;
    public int rewardGold;
    public List<CurrencyAmount> rewardCurrencies = [];
    public List<ItemAmount> rewardItems = [];
    public bool canRepeat;

    /// <summary>The monsters whose deaths count.</summary>
    public HashSet<int> CacheKillMonsterIds => field ??=
    [
        .. from task in tasks
           where task is { taskType: QuestTaskType.KillMonster, monsterCharacterAmount: { monster: not null, amount: > 0 } }
           select task.monsterCharacterAmount.monster!.DataId,
    ];

    public Dictionary<Currency, int> CacheRewardCurrencies =>
        field ??= GameDataHelpers.CombineCurrencies(rewardCurrencies, null);

    /// <summary>Doesn't check whether the character has already accepted it.</summary>
    public bool CanReceiveQuest(IPlayerCharacterData character) =>
        !IsCompletedBy(character)
        && character.Level >= requirement.level
        && (requirement.character == null || requirement.character.DataId == character.DataId)
        && requirement.completedQuests.TrueForAll(quest => quest.IsCompletedBy(character));

    /// <summary>Whether the character has an open task to talk to this NPC.</summary>
    public bool HaveToTalkToNpc(
        IPlayerCharacterData character, NpcEntity npcEntity, out int taskIndex, out BaseNpcDialog? dialog,
        out bool completeAfterTalked)
    {
        (taskIndex, dialog, completeAfterTalked) = (-1, null, false);
        int index = character.IndexOfQuest(DataId);
        if (index < 0 || character.Quests[index] is not { isComplete: false } record)
            return false;
        for (int i = 0; i < tasks.Count; i++)
        {
            var task = tasks[i];
            if (task.taskType != QuestTaskType.TalkToNpc || record.CompletedTasks.Contains(i)
                || task.npcEntity?.Identity.TemplateId != npcEntity.Identity.TemplateId)
                continue;
            (taskIndex, dialog, completeAfterTalked) = (i, task.talkToNpcDialog, task.completeAfterTalked);
            return true;
        }
        return false;
    }

    public override void PrepareRelatesData()
    {
        foreach (var task in tasks)
        {
            GameInstance.AddCharacters([task.monsterCharacterAmount.monster]);
            GameInstance.AddItems([task.itemAmount.item]);
            GameInstance.AddNpcDialogs([task.talkToNpcDialog]);
        }
        GameInstance.AddCurrencies(rewardCurrencies);
        GameInstance.AddItems(rewardItems);
        GameInstance.AddQuests(requirement.completedQuests);
    }

    /// <summary>Never true of a repeatable quest: its record is removed on completion.</summary>
    private bool IsCompletedBy(IPlayerCharacterData character) =>
        character.IndexOfQuest(DataId) is >= 0 and var index && character.Quests[index].isComplete;
}

/// <summary>What a character needs to accept a quest.</summary>
public sealed class QuestRequirement
{
    /// <summary>None: any class.</summary>
    public PlayerCharacter? character;
    public short level;
    public List<Quest> completedQuests = [];
}

public sealed class QuestTask
{
    public QuestTaskType taskType;

    // To kill.
    public MonsterCharacterAmount monsterCharacterAmount;

    // To carry.
    public ItemAmount itemAmount;

    // To talk to.
    public NpcEntity? npcEntity;
    public BaseNpcDialog? talkToNpcDialog;

    /// <summary>If nothing else is left to do, talking ends the quest at once.</summary>
    public bool completeAfterTalked;

    // Anything else.
    public BaseCustomQuestTask? customQuestTask;
}

public enum QuestTaskType : byte
{
    KillMonster = 0,
    CollectItem = 1,
    TalkToNpc = 2,
    Custom = 254,
}

public struct MonsterCharacterAmount
{
    public MonsterCharacter? monster;
    public short amount;
}

/// <summary>A task with rules of its own.</summary>
public abstract class BaseCustomQuestTask : DataAsset
{
    public abstract string GetTaskDescription(IPlayerCharacterData character, int progress);

    public abstract int GetTaskProgress(IPlayerCharacterData character, out bool isComplete);
}
