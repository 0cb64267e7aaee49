namespace Vantrel.Game.Character;

/// <summary>One set of weapons between which a character switches. An empty hand holds an empty record.</summary>
public class EquipWeapons : ElementSerializable
{
    public CharacterItem rightHand = new();
    public CharacterItem leftHand = new();

    /// <summary>Gives a hand without a record an empty one.</summary>
    public void Validate()
    {
        rightHand ??= new CharacterItem();
        leftHand ??= new CharacterItem();
    }

    public virtual void Serialize(ByteWriter writer, bool isOwnerClient)
    {
        Validate();
        rightHand.Serialize(writer, isOwnerClient);
        leftHand.Serialize(writer, isOwnerClient);
    }

    public virtual void Serialize(ByteWriter writer, SyncElement? element) => Serialize(writer, element?.IsForOwner ?? true);

    public virtual void Serialize(ByteWriter writer) => Serialize(writer, isOwnerClient: true);

    public virtual void Deserialize(ByteReader reader, SyncElement? element)
    {
        // Deserializes into new records: an empty hand may hold the shared Empty instance.
        (rightHand, leftHand) = (new CharacterItem(), new CharacterItem());
        rightHand.Deserialize(reader, element);
        leftHand.Deserialize(reader, element);
    }

    public virtual void Deserialize(ByteReader reader) => Deserialize(reader, null);
}
