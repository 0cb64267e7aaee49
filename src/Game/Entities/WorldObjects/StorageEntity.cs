namespace Vantrel.Game.Entities;

/// <summary>A box for things, of a player or for everybody.</summary>
public class StorageEntity : BuildingEntity // not built yet
{
    public Storage storage;
    public bool canUseByEveryone;
}
