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

    public virtual string Id
    {
        get => id.Value;
        set => id.Value = value;
    }

    public virtual string ParentId
    {
        get => parentId.Value;
        set => parentId.Value = value;
    }

    public virtual float RemainsLifeTime
    {
        get => remainsLifeTime.Value;
        set => remainsLifeTime.Value = value;
    }

    public virtual bool IsLocked
    {
        get => isLocked.Value;
        set => isLocked.Value = value;
    }

    /// <summary>Not synchronised to clients.</summary>
    public virtual string LockPassword { get; set; } = "";

    public virtual Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    public virtual Quaternion Rotation
    {
        get => Transform.Rotation;
        set => Transform.Rotation = value;
    }

    public virtual string CreatorId
    {
        get => creatorId.Value;
        set => creatorId.Value = value;
    }

    public virtual string CreatorName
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
