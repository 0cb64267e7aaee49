namespace Vantrel.Game.Character;

/// <summary>One set of weapons between which a character switches. An empty hand holds an empty record.</summary>
public sealed class EquipWeapons : ElementSerializable
{
    public CharacterItem rightHand = new();
    public CharacterItem leftHand = new();

    public void Serialize(ByteWriter writer, bool isOwnerClient)
    {
        rightHand.Serialize(writer, isOwnerClient);
        leftHand.Serialize(writer, isOwnerClient);
    }

    public void Serialize(ByteWriter writer, SyncElement? element) => Serialize(writer, element?.IsForOwner ?? true);

    public void Deserialize(ByteReader reader, SyncElement? element)
    {
        // Deserializes into new records: an empty hand may hold the shared Empty instance.
        (rightHand, leftHand) = (new CharacterItem(), new CharacterItem());
        rightHand.Deserialize(reader, element);
        leftHand.Deserialize(reader, element);
    }
}
