namespace Vantrel.Game.Character;

/// <summary>Structures and the contents of storages in their save files.</summary>
internal static class WorldSaveForms
{
    public static void AddTo(SaveForms forms)
    {
        forms.Add<WorldSaveData>("WorldSaveData", (world, members) =>
        {
            world.buildings = [.. members.List("buildings", world.buildings)];
            return world;
        });
        forms.Add<StorageSaveData>("StorageSaveData", (storages, members) =>
        {
            storages.storageItems = [.. members.List("storageItems", storages.storageItems)];
            return storages;
        });
        forms.Add<BuildingSaveData>("BuildingSaveData", Exchange);
        forms.Add<StorageCharacterItem>("StorageCharacterItem", (stored, members) =>
        {
            stored.storageType = (StorageType)members.Value("storageType", (byte)stored.storageType);
            stored.storageOwnerId = members.Value("storageId", stored.storageOwnerId);
            var item = members.IsReading ? new CharacterItem() : stored.characterItem;
            stored.characterItem = CharacterSaveForms.Exchange(item, members, isStored: true);
            return stored;
        });
    }

    private static BuildingSaveData Exchange(BuildingSaveData building, SaveMembers members)
    {
        building.Id = members.Value("id", building.Id);
        building.ParentId = members.Value("parentId", building.ParentId);
        if (members.Has("entityId"))
            building.EntityId = members.Value("entityId", building.EntityId);
        building.CurrentHp = members.Value("currentHp", building.CurrentHp);
        if (members.Has("remainsLifeTime"))
            building.RemainsLifeTime = members.Value("remainsLifeTime", building.RemainsLifeTime);
        building.Position = members.Value("position", building.Position);
        building.Rotation = members.Value("rotation", building.Rotation);
        if (members.Has("isLocked"))
            building.IsLocked = members.Value("isLocked", building.IsLocked);
        if (members.Has("lockPassword"))
            building.LockPassword = members.Value("lockPassword", building.LockPassword);
        building.CreatorId = members.Value("creatorId", building.CreatorId);
        building.CreatorName = members.Value("creatorName", building.CreatorName);
        if (members.Has("extraData"))
            building.ExtraData = members.Value("extraData", building.ExtraData);
        // Old files call the template by another name. Both are the hash of its own.
        if (members.IsReading && members.Has("dataId") && GameInstance.BuildingEntities.ContainsKey(members.Value("dataId", 0)))
            building.EntityId = members.Value("dataId", 0);
        return building;
    }
}
