namespace Vantrel.Game.Character;

/// <summary>What is kept of a structure. The structure itself and its record read and write the same.</summary>
public interface IBuildingSaveData
{
    string Id { get; set; }

    /// <summary>Of the structure that it hangs from; empty for none.</summary>
    string ParentId { get; set; }

    /// <summary>Names the template.</summary>
    int EntityId { get; set; }
    int CurrentHp { get; set; }

    /// <summary>In seconds; 0 for those that stay.</summary>
    float RemainsLifeTime { get; set; }
    bool IsLocked { get; set; }

    /// <summary>Never the password itself: what <see cref="LockPasswords.Hash(string)"/> made of it.</summary>
    string LockPassword { get; set; }
    Vector3 Position { get; set; }
    Quaternion Rotation { get; set; }
    string CreatorId { get; set; }
    string CreatorName { get; set; }

    /// <summary>Whatever its kind adds, such as a fire that burns.</summary>
    string ExtraData { get; set; }
}
