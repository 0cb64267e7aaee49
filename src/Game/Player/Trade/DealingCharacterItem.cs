namespace Vantrel.Game.Player;

/// <summary>One slot that a player offers in a trade.</summary>
public struct DealingCharacterItem : NetSerializable
{
    /// <summary>The slot in the offering player's inventory.</summary>
    public int nonEquipIndex;

    /// <summary>A copy with as much as is offered.</summary>
    public CharacterItem characterItem;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Int32(nonEquipIndex);
        characterItem.Serialize(writer, isOwnerClient: true);
    }

    public void Deserialize(ByteReader reader)
    {
        nonEquipIndex = reader.Int32();
        characterItem = reader.Value<CharacterItem>();
    }
}
