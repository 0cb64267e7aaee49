namespace Vantrel.Game.Character;

/// <summary>
/// One stack of a character's or a storage's things. Its owner is sent all of it, everybody else only what can be seen.
/// The item's definition decides which fields travel, so both sides need the same game data.
/// </summary>
public sealed class CharacterItem : ElementSerializable
{
    /// <summary>Stands for an empty slot; never changed and never read into.</summary>
    public static readonly CharacterItem Empty = new();

    /// <summary>The record's own, kept wherever it is moved. Other players' items come without.</summary>
    public string id = "";
    public int dataId;
    public short level;
    public short amount;

    /// <summary>Which of several equal places it is worn at, such as the second ring.</summary>
    public byte equipSlotIndex;
    public float durability;

    /// <summary>A pet's, while it is called back.</summary>
    public int exp;

    /// <summary>In seconds; locked while above 0.</summary>
    public float lockRemainsDuration;

    /// <summary>Loaded into a weapon.</summary>
    public short ammo;

    private List<int>? sockets;

    /// <summary>The data ids of the enhancers, 0 for an empty socket.</summary>
    public List<int> Sockets => sockets ??= [];

    public bool IsLock() => lockRemainsDuration > 0;

    public void Lock(float duration) => lockRemainsDuration = duration;

    public BaseItem? GetItem() => GameInstance.Items.GetValueOrDefault(dataId);

    public void OnFrame(float deltaTime) => lockRemainsDuration -= deltaTime;

    public void Serialize(ByteWriter writer, SyncElement? element)
    {
        bool isForOwner = element?.IsForOwner ?? true;
        writer.Bool(isForOwner);
        if (isForOwner)
            writer.Text(id);
        writer.PackedInt(dataId);
        writer.PackedInt(level);
        writer.PackedInt(amount);
        writer.Byte(equipSlotIndex);
        if (isForOwner)
            writer.Single(lockRemainsDuration);
    }

    public void Deserialize(ByteReader reader, SyncElement? element)
    {
        bool isForOwner = reader.Bool();
        if (isForOwner)
            id = reader.Text();
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
        amount = reader.PackedInt<short>();
        equipSlotIndex = reader.Byte();
        if (isForOwner)
            lockRemainsDuration = reader.Single();
    }
}
