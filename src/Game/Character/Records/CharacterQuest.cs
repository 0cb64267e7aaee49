namespace Vantrel.Game.Character;

/// <summary>A player's progress in a quest, or its completion.</summary>
public class CharacterQuest : NetSerializable
{
    public static readonly CharacterQuest Empty = new();

    public int dataId;
    public bool isComplete;

    private Definition<Quest> definition;

    /// <summary>Kills by the monster's data id.</summary>
    public Dictionary<int, int> KilledMonsters { get; internal set; } = [];

    /// <summary>Indexes of the tasks that are done by talking.</summary>
    public List<int> CompletedTasks { get; internal set; } = [];

    public static CharacterQuest Create(Quest quest) => new() { dataId = quest.DataId };

    public Quest? GetQuest() => definition.Get(dataId, static () => GameInstance.Quests);

    public int CountKillMonster(int monsterDataId) => KilledMonsters.GetValueOrDefault(monsterDataId);

    /// <summary>False for a monster that the quest doesn't ask for.</summary>
    public bool AddKillMonster(int monsterDataId, int killCount)
    {
        if (GetQuest()?.CacheKillMonsterIds.Contains(monsterDataId) != true)
            return false;
        KilledMonsters[monsterDataId] = CountKillMonster(monsterDataId) + killCount;
        return true;
    }

    public bool AddKillMonster(BaseMonsterCharacterEntity monster, int killCount) =>
        AddKillMonster(monster.DataId, killCount);

    public int GetProgress(IPlayerCharacterData? character, int taskIndex, out bool isComplete)
    {
        isComplete = false;
        if (character == null || GetQuest() is not { } quest || taskIndex < 0 || taskIndex >= quest.tasks.Count)
            return 0;
        var task = quest.tasks[taskIndex];
        int progress;
        switch (task.taskType)
        {
            case QuestTaskType.KillMonster:
                var kill = task.monsterCharacterAmount;
                progress = kill.monster == null ? 0 : CountKillMonster(kill.monster.DataId);
                isComplete = progress >= kill.amount;
                return progress;
            case QuestTaskType.CollectItem:
                var collect = task.itemAmount;
                progress = collect.item == null ? 0 : character.CountNonEquipItems(collect.item.DataId);
                isComplete = progress >= collect.amount;
                return progress;
            case QuestTaskType.TalkToNpc:
                isComplete = CompletedTasks.Contains(taskIndex);
                return isComplete ? 1 : 0;
            case QuestTaskType.Custom when task.customQuestTask != null:
                return task.customQuestTask.GetTaskProgress(character, out isComplete);
            default:
                return 0;
        }
    }

    public bool IsAllTasksDone(IPlayerCharacterData? character)
    {
        if (character == null || GetQuest() is not { } quest)
            return false;
        for (int i = 0; i < quest.tasks.Count; i++)
        {
            GetProgress(character, i, out bool isTaskComplete);
            if (!isTaskComplete)
                return false;
        }
        return true;
    }

    // The text form for external storage: each entry followed by a semicolon.

    public string WriteKilledMonsters() => string.Concat(KilledMonsters.Select(entry => $"{entry.Key}:{entry.Value};"));

    /// <summary>Skips entries that aren't pairs; throws for a pair that isn't numeric.</summary>
    public Dictionary<int, int> ReadKilledMonsters(string text)
    {
        KilledMonsters.Clear();
        foreach (string part in text.Split(';'))
        {
            if (part.Split(':') is [var monster, var kills])
                KilledMonsters[int.Parse(monster)] = int.Parse(kills);
        }
        return KilledMonsters;
    }

    public string WriteCompletedTasks() => RecordForms.WriteNumbers(CompletedTasks);

    public List<int> ReadCompletedTasks(string text) => RecordForms.ReadNumbers(CompletedTasks, text);

    public virtual void Serialize(ByteWriter writer)
    {
        writer.PackedInt(dataId);
        writer.Bool(isComplete);
        writer.SmallCount(KilledMonsters.Count);
        foreach (var (monster, kills) in KilledMonsters)
        {
            writer.PackedInt(monster);
            writer.PackedInt(kills);
        }
        writer.SmallCount(CompletedTasks.Count);
        foreach (int task in CompletedTasks)
            writer.PackedInt(task);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        dataId = reader.PackedInt<int>();
        isComplete = reader.Bool();
        KilledMonsters.Clear();
        for (int count = reader.Checked(reader.Byte(), 2); count > 0; count--)
            KilledMonsters[reader.PackedInt<int>()] = reader.PackedInt<int>();
        CompletedTasks.Clear();
        for (int count = reader.Checked(reader.Byte()); count > 0; count--)
            CompletedTasks.Add(reader.PackedInt<int>());
    }
}
