namespace Vantrel.Game.Character;

/// <summary>How far a player has got with a quest, or that it is done for good.</summary>
public sealed class CharacterQuest : NetSerializable
{
    public static readonly CharacterQuest Empty = new();

    public int dataId;
    public bool isComplete;

    /// <summary>Kills by the monster's data id.</summary>
    public Dictionary<int, int> KilledMonsters { get; private set; } = [];

    /// <summary>Indexes of the tasks that are done by talking.</summary>
    public List<int> CompletedTasks { get; private set; } = [];

    public int CountKillMonster(int monsterDataId) => KilledMonsters.GetValueOrDefault(monsterDataId);

    public void Serialize(ByteWriter writer)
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

    public void Deserialize(ByteReader reader)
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
