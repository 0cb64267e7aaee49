namespace Vantrel.Game.Entities;

// What is saved of a structure.
public partial class BuildingEntity
{
    private readonly SyncField<string> id = new("");
    private readonly SyncField<string> parentId = new("");
    private readonly SyncField<float> remainsLifeTime = new();
    private readonly SyncField<bool> isLocked = new();
    private readonly SyncField<string> creatorId = new("");
    private readonly SyncField<string> creatorName = new("");

    [Authored] private int maxHp = 100;

    public override int MaxHp => maxHp;

    public string Id
    {
        get => id.Value;
        set => id.Value = value;
    }

    public string ParentId
    {
        get => parentId.Value;
        set => parentId.Value = value;
    }

    public float RemainsLifeTime
    {
        get => remainsLifeTime.Value;
        set => remainsLifeTime.Value = value;
    }

    public bool IsLocked
    {
        get => isLocked.Value;
        set => isLocked.Value = value;
    }

    /// <summary>Not synchronised to clients.</summary>
    public string LockPassword { get; set; } = "";

    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    public Quaternion Rotation
    {
        get => Transform.Rotation;
        set => Transform.Rotation = value;
    }

    public string CreatorId
    {
        get => creatorId.Value;
        set => creatorId.Value = value;
    }

    public string CreatorName
    {
        get => creatorName.Value;
        set => creatorName.Value = value;
    }

    /// <summary>Additional saved state of derived classes.</summary>
    public virtual string ExtraData
    {
        get => "";
        set { }
    }
}
