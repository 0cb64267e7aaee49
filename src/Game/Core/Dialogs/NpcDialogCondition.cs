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

    public bool IsPass(IPlayerCharacterData character) => false; // not built yet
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
