namespace Vantrel.Game.Core;

/// <summary>What must be true of a player.</summary>
public sealed class NpcDialogCondition
{
    public NpcDialogConditionType conditionType;
    public PlayerCharacter? playerCharacter;
    public Faction? faction;
    public Quest? quest;
    public int level;

    /// <summary>Of a custom condition.</summary>
    public NpcDialogConditionData? conditionData;

    public bool IsPass(IPlayerCharacterData character)
    {
        int index = quest == null ? -1 : character.IndexOfQuest(quest.DataId);
        var record = index < 0 ? null : character.Quests[index];
        return conditionType switch
        {
            NpcDialogConditionType.LevelMoreThanOrEqual => character.Level >= level,
            NpcDialogConditionType.LevelLessThanOrEqual => character.Level <= level,
            NpcDialogConditionType.QuestNotStarted => record == null,
            // What a finished quest has collected is gone, so its tasks look undone.
            NpcDialogConditionType.QuestOngoing => record is { isComplete: false } && !record.IsAllTasksDone(character),
            NpcDialogConditionType.QuestTasksCompleted => record != null && record.IsAllTasksDone(character),
            NpcDialogConditionType.QuestCompleted => record is { isComplete: true },
            NpcDialogConditionType.FactionIs => character.FactionId == faction?.DataId,
            NpcDialogConditionType.PlayerCharacterIs => character.DataId == playerCharacter?.DataId,
            NpcDialogConditionType.Custom => conditionData?.Invoke(character) == true,
            _ => true,
        };
    }
}

public enum NpcDialogConditionType : byte
{
    LevelMoreThanOrEqual = 0,
    LevelLessThanOrEqual = 1,
    QuestNotStarted = 2,
    QuestOngoing = 3,
    QuestTasksCompleted = 4,
    QuestCompleted = 5,
    FactionIs = 6,
    PlayerCharacterIs = 7,
    Custom = 254,
}

/// <summary>A condition with rules of its own.</summary>
public abstract class NpcDialogConditionData : DataAsset
{
    public abstract bool Invoke(IPlayerCharacterData character);
}
