namespace Vantrel.Game.Character;

/// <summary>The save file format of buildings and storage contents.</summary>
internal static class WorldSaveForms
{
    public static void AddTo(SaveForms forms)
    {
        forms.Add<WorldSaveData>("WorldSaveData", (world, target, members) =>
            target.buildings = [.. members.List("buildings", world.buildings)]);
        forms.Add<StorageSaveData>("StorageSaveData", (storages, target, members) =>
            target.storageItems = [.. members.List("storageItems", storages.storageItems)]);
        forms.Add<BuildingSaveData>("BuildingSaveData", Exchange);
        forms.Add<StorageCharacterItem>("StorageCharacterItem", (stored, target, members) =>
        {
            target.storageType = (StorageType)members.Value("storageType", (byte)stored.storageType);
            target.storageOwnerId = members.Value("storageId", stored.storageOwnerId);
            target.characterItem = new CharacterItem();
            CharacterSaveForms.Exchange(stored.characterItem, target.characterItem, members, isStored: true);
        });
    }

    private static void Exchange(BuildingSaveData building, BuildingSaveData target, SaveMembers members)
    {
        target.Id = members.Value("id", building.Id);
        target.ParentId = members.Value("parentId", building.ParentId);
        if (members.Has("entityId"))
            target.EntityId = members.Value("entityId", building.EntityId);
        target.CurrentHp = members.Value("currentHp", building.CurrentHp);
        if (members.Has("remainsLifeTime"))
            target.RemainsLifeTime = members.Value("remainsLifeTime", building.RemainsLifeTime);
        target.Position = members.Value("position", building.Position);
        target.Rotation = members.Value("rotation", building.Rotation);
        if (members.Has("isLocked"))
            target.IsLocked = members.Value("isLocked", building.IsLocked);
        if (members.Has("lockPassword"))
            target.LockPassword = members.Value("lockPassword", building.LockPassword);
        target.CreatorId = members.Value("creatorId", building.CreatorId);
        target.CreatorName = members.Value("creatorName", building.CreatorName);
        if (members.Has("extraData"))
            target.ExtraData = members.Value("extraData", building.ExtraData);
        // Old files store the template's id as "dataId". Both ids are the hash of the template's name.
        if (members.IsReading && members.Has("dataId")
            && (target.EntityId == 0 || GameInstance.BuildingEntities.ContainsKey(members.Value("dataId", 0))))
            target.EntityId = members.Value("dataId", 0);
    }
}
