namespace Vantrel.Game.Character;

/// <summary>A building's saved state, implemented by both the entity and its record.</summary>
public interface IBuildingSaveData
{
    string Id { get; set; }

    /// <summary>The id of the building that it is attached to; empty for none.</summary>
    string ParentId { get; set; }

    /// <summary>The id of the entity template.</summary>
    int EntityId { get; set; }
    int CurrentHp { get; set; }

    /// <summary>In seconds; 0 for permanent buildings.</summary>
    float RemainsLifeTime { get; set; }
    bool IsLocked { get; set; }

    /// <summary>The result of <see cref="LockPasswords.Hash(string)"/>, never the password itself.</summary>
    string LockPassword { get; set; }
    Vector3 Position { get; set; }
    Quaternion Rotation { get; set; }
    string CreatorId { get; set; }
    string CreatorName { get; set; }

    /// <summary>State specific to the kind of building, such as whether a campfire is lit.</summary>
    string ExtraData { get; set; }
}
