namespace Vantrel.Game.Core;

/// <summary>What somebody wants done, and what it is worth. Players' records hold how far they are.</summary>
public class Quest : BaseGameData
{
    public QuestRequirement requirement = new();

    /// <summary>Records know them by their place: add new ones at the end.</summary>
    public List<QuestTask> tasks = [];
    public int rewardExp;
    public int rewardGold;
    public List<CurrencyAmount> rewardCurrencies = [];
    public List<ItemAmount> rewardItems = [];
    public bool canRepeat;

    private HashSet<int>? cacheKillMonsterIds;
    private Dictionary<Currency, int>? cacheRewardCurrencies;

    /// <summary>The monsters whose deaths count.</summary>
    public HashSet<int> CacheKillMonsterIds => cacheKillMonsterIds ??=
    [
        .. from task in tasks
           where task is { taskType: QuestTaskType.KillMonster, monsterCharacterAmount: { monster: not null, amount: > 0 } }
           select task.monsterCharacterAmount.monster!.DataId,
    ];

    public Dictionary<Currency, int> CacheRewardCurrencies =>
        cacheRewardCurrencies ??= GameDataHelpers.CombineCurrencies(rewardCurrencies, null);

    /// <summary>Having it already doesn't count here.</summary>
    public bool CanReceiveQuest(IPlayerCharacterData character) =>
        !IsCompletedBy(character)
        && character.Level >= requirement.level
        && (requirement.character == null || requirement.character.DataId == character.DataId)
        && requirement.completedQuests.TrueForAll(quest => quest.IsCompletedBy(character));

    /// <summary>Whether talking to somebody is the character's next step.</summary>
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

    /// <summary>Never true of a quest that can be repeated: its record goes when it is done.</summary>
    private bool IsCompletedBy(IPlayerCharacterData character) =>
        character.IndexOfQuest(DataId) is >= 0 and var index && character.Quests[index].isComplete;
}

/// <summary>Who is given a quest.</summary>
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
