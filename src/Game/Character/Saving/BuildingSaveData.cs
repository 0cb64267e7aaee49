namespace Vantrel.Game.Character;

/// <summary>A building's saved state.</summary>
public sealed class BuildingSaveData : IBuildingSaveData, NetSerializable
{
    public string Id { get; set; } = "";
    public string ParentId { get; set; } = "";
    public int EntityId { get; set; }
    public int CurrentHp { get; set; }
    public float RemainsLifeTime { get; set; }
    public bool IsLocked { get; set; }
    public string LockPassword { get; set; } = "";
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;
    public string CreatorId { get; set; } = "";
    public string CreatorName { get; set; } = "";
    public string ExtraData { get; set; } = "";

    public void Serialize(ByteWriter writer) => this.SerializeBuildingSaveData(writer);

    public void Deserialize(ByteReader reader) => this.DeserializeBuildingSaveData(reader);
}
