namespace Vantrel.Game.Network;

// Each player saves its own character, and a host also the world. Invalid data never replaces the last good file, and a
// character's files are locked by one process at a time.
public partial class LanRpgNetworkManager
{
    private const double SECONDS_BETWEEN_WARNINGS = 300;

    /// <summary>
    /// Items moved from storages to inventories since the host's character was last saved, and those that lie on the ground
    /// where a storage has been torn down.
    /// </summary>
    private readonly List<(StorageId From, CharacterItem Item, ItemDropEntity? Drop)> takenOutItems = [];
    private IDisposable? characterLock;
    private double nextWarningTime;

    /// <summary>Locks the selected character's files for this program.</summary>
    /// <returns>Why it can't be played, or null.</returns>
    private string? ClaimCharacter()
    {
        var selected = SelectedCharacter!;
        if (SaveFiles.IsId(selected.Id) && !World.Files.TryLock(selected.Id, out characterLock))
            return string.Format(LanguageManager.GetText(UITextKeys.UI_ERROR_CHARACTER_IN_PLAY), selected.CharacterName);
        // Another program may have played it since the list was read.
        SelectedCharacter = SaveSystem.LoadCharacters()
            .Find(saved => saved.Id == selected.Id && saved.LastUpdate != selected.LastUpdate) ?? selected;
        RecordCheck.Repair(SelectedCharacter);
        if (RecordCheck.FindFault(SelectedCharacter, isHosts: startType != GameStartType.Client) is not { } fault)
            return null;
        NetLog.Error(this, $"The character can't be played: {fault}.");
        return LanguageManager.GetText(UITextKeys.UI_ERROR_UNPLAYABLE_CHARACTER);
    }

    private void ReleaseCharacter()
    {
        if (characterLock == null)
            return;
        World.Files.Settle();
        characterLock.Dispose();
        characterLock = null;
    }

    private void Save()
    {
        // While the next map loads, the character still stands in the last one.
        if (!IsSceneThere || BasePlayerCharacterController.OwningCharacter is not { } character)
            return;
        // What failed in the background since the last save is written again by this one.
        TrySave(SaveFiles.Current.ReportFailure);
        if (IsServer)
            TrySaveWorldWith(character);
        else
            TrySaveCharacter(character);
    }

    /// <summary>
    /// A file that loses an item is replaced only after the one that gains it: a crash or a failed write between two files
    /// may double an item, but loses none. Bags lose items to buildings and storages, so the character comes last. What was
    /// taken out of a storage stays in its file until the character's file has it, and the storage in the world's.
    /// </summary>
    /// <returns>Whether the world and its storages are saved.</returns>
    private bool TrySaveWorldWith(IPlayerCharacterData host)
    {
        if (!TrySaveWorld(host))
            return false;
        // If it fails just now, saving the character reports that, and nothing later does.
        var worldFlush = SaveFiles.Current.LastFlush;
        bool isCharacterSaved = TrySaveCharacter(host);
        if (takenOutItems.TrueForAll(static taken => IsLying(taken.Drop)))
            return !worldFlush.IsFaulted;
        if (!isCharacterSaved || !TrySave(FinishWrites))
            return false;
        takenOutItems.RemoveAll(static taken => !IsLying(taken.Drop));
        SaveSystem.TornDownStorages.RemoveAll(storage => !IsTakenFrom(new StorageId(StorageType.Building, storage.Id)));
        return TrySaveWorld(host);
    }

    private bool TrySaveWorld(IPlayerCharacterData host) =>
        TrySave(() => SaveSystem.SaveWorld(host, buildingEntities))
        && TrySave(() => SaveSystem.SaveStorage(
            host, takenOutItems.Count == 0 ? storageItems : GetStoragesWithTakenOutItems()));

    /// <summary>Keeps a torn-down storage and what it held in their files until the characters' have it.</summary>
    private void KeepInFiles(StorageEntity storage)
    {
        foreach (var drop in storage.Drops)
        {
            foreach (var item in drop.DropItems)
                takenOutItems.Add((IdOf(storage), item.Clone(generateNewId: true), drop));
        }
        if (!IsTakenFrom(IdOf(storage)))
            return;
        var record = storage.CloneTo(new BuildingSaveData());
        // It has no HP left, or no time.
        (record.CurrentHp, record.RemainsLifeTime) = (storage.MaxHp, storage.LifeTime);
        SaveSystem.TornDownStorages.Add(record);
    }

    private bool IsTakenFrom(StorageId storageId) => takenOutItems.Exists(taken => taken.From == storageId);

    private static bool IsLying(ItemDropEntity? drop) => drop.IsAlive() && !drop.IsPickedUp;

    /// <summary>Throws if a file keeps its old content.</summary>
    private void FinishWrites()
    {
        World.Files.Settle();
        SaveFiles.Current.ReportFailure();
    }

    private Dictionary<StorageId, List<CharacterItem>> GetStoragesWithTakenOutItems()
    {
        var storages = storageItems.ToDictionary(static entry => entry.Key, static entry => entry.Value.ToList());
        foreach (var (from, item, _) in takenOutItems)
        {
            // An emptied storage may be gone.
            if (!storages.TryGetValue(from, out var items))
                storages.Add(from, items = []);
            items.Add(item);
        }
        return storages;
    }

    /// <summary>Validates before saving: a guest's character, id included, comes from an untrusted host.</summary>
    private bool TrySaveCharacter(IPlayerCharacterData character) => TrySave(() =>
    {
        var record = character.CloneTo(new PlayerCharacterData());
        if (record.Id != SelectedCharacter?.Id)
            throw new InvalidDataException("its id isn't the one that it came with");
        if (RecordCheck.FindFault(record, isHosts: IsServer) is { } fault)
            throw new InvalidDataException(fault);
        SaveSystem.SaveCharacter(record);
    });

    /// <summary>Catches whatever a game's own save system may throw: the caller has more to do than to save.</summary>
    /// <returns>False when saving failed and the old file stays. The error dialog is rate-limited.</returns>
    private bool TrySave(Action save)
    {
        try
        {
            save();
            return true;
        }
        catch (Exception fault)
        {
            if (World.RealTime < nextWarningTime)
                return false;
            nextWarningTime = World.RealTime + SECONDS_BETWEEN_WARNINGS;
            string reason = fault is IOException or InvalidDataException ? fault.Message : fault.ToString();
            NetLog.Error(this, $"Nothing is saved any more: {reason}");
            if (fault is IOException)
                UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_CANNOT_SAVE, World.Folder);
            else
                UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_SAVE_REFUSED);
            return false;
        }
    }
}
