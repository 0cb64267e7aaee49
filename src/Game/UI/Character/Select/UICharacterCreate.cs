namespace Vantrel.Game.UI;

/// <summary>
/// Character creation: body, class, faction and name. The preview model wears the class's start equipment. The layout
/// decides what follows the creation.
/// </summary>
public class UICharacterCreate : UIBase
{
    /// <summary>The parent of the preview models.</summary>
    public Transform? characterModelContainer;

    /// <summary>Without any, all bodies are on offer.</summary>
    public List<CharacterRaceTogglePair> raceToggles = [];
    public UICharacter? uiCharacterTemplate;
    public Transform? uiCharacterContainer;
    public UICharacterClass? uiCharacterClassTemplate;
    public Transform? uiCharacterClassContainer;
    public UIFaction? uiFactionTemplate;
    public Transform? uiFactionContainer;

    /// <summary>Describes the selected body's controls.</summary>
    public TextWrapper? uiTextCharacterDescription;
    public InputFieldWrapper? inputCharacterName;
    public Button? buttonCreate;
    public ContentEvent eventOnCreateCharacter = new();
    public CharacterDataEvent eventOnSelectCharacter = new();
    public FactionEvent eventOnSelectFaction = new();
    public CharacterClassEvent eventOnSelectCharacterClass = new();

    protected readonly Dictionary<int, BaseCharacterModel> CharacterModelByEntityId = [];
    protected readonly Dictionary<int, IReadOnlyList<PlayerCharacter>> PlayerCharacterDataByEntityId = [];
    protected readonly HashSet<CharacterRace> SelectedRaces = [];

    public Dictionary<CharacterRace, Toggle> CacheRaceToggles => field ??= FindRaceToggles();

    public UIList CacheCharacterList => field ??= UIList.AddTo(this, uiCharacterTemplate, uiCharacterContainer);

    public UIList CacheCharacterClassList =>
        field ??= UIList.AddTo(this, uiCharacterClassTemplate, uiCharacterClassContainer);

    public UIList CacheFactionList => field ??= UIList.AddTo(this, uiFactionTemplate, uiFactionContainer);

    public UICharacterSelectionManager CacheCharacterSelectionManager =>
        UISelectionManager.Of<UICharacterSelectionManager>(this, UISelectionMode.Toggle);

    public UICharacterClassSelectionManager CacheCharacterClassSelectionManager =>
        UISelectionManager.Of<UICharacterClassSelectionManager>(this, UISelectionMode.Toggle);

    public UIFactionSelectionManager CacheFactionSelectionManager =>
        UISelectionManager.Of<UIFactionSelectionManager>(this, UISelectionMode.Toggle);

    public BaseCharacterModel? SelectedModel { get; protected set; }

    public IReadOnlyList<PlayerCharacter> SelectableCharacterClasses { get; protected set; } = [];

    public PlayerCharacter? SelectedPlayerCharacter { get; protected set; }

    public Faction? SelectedFaction { get; protected set; }

    public int SelectedEntityId { get; protected set; }

    public int SelectedDataId { get; protected set; }

    public int SelectedFactionId { get; protected set; }

    public virtual void OnClickCreate()
    {
        string characterName = inputCharacterName?.text.Trim() ?? "";
        if (characterName.Length < GameInstance.Singleton.minCharacterNameLength)
        {
            Refuse(UITextKeys.UI_ERROR_CHARACTER_NAME_TOO_SHORT, "character name is too short");
            return;
        }
        if (characterName.Length > GameInstance.Singleton.maxCharacterNameLength)
        {
            Refuse(UITextKeys.UI_ERROR_CHARACTER_NAME_TOO_LONG, "character name is too long");
            return;
        }
        // A record without a class wouldn't be shown in the character list.
        if (!GameInstance.PlayerCharacters.ContainsKey(SelectedDataId))
        {
            Refuse(UITextKeys.UI_ERROR_INVALID_CHARACTER_DATA, "there is no class to choose");
            return;
        }
        try
        {
            SaveCreatingPlayerCharacter(characterName);
        }
        catch (IOException fault)
        {
            Refuse(UITextKeys.UI_ERROR_CANNOT_SAVE, fault.Message, World.Folder);
            return;
        }
        eventOnCreateCharacter.Invoke();
    }

    protected virtual List<BasePlayerCharacterEntity> GetCreatableCharacters() =>
    [
        .. GameInstance.PlayerCharacterEntities.Values.Where(
            entity => CacheRaceToggles.Count == 0 || entity.Race != null && SelectedRaces.Contains(entity.Race)),
    ];

    protected virtual List<Faction> GetSelectableFactions() => [.. GameInstance.Factions.Values];

    protected virtual void LoadCharacters()
    {
        characterModelContainer.RemoveChildren();
        CharacterModelByEntityId.Clear();
        PlayerCharacterDataByEntityId.Clear();
        SelectedModel = null;
        Fill(
            CacheCharacterList, CacheCharacterSelectionManager, GetCreatableCharacters().ConvertAll(MakePreview),
            OnSelectCharacter);
    }

    protected virtual void LoadFactions() =>
        Fill(CacheFactionList, CacheFactionSelectionManager, GetSelectableFactions(), OnSelectFaction);

    protected override void OnActivated()
    {
        inputCharacterName?.characterLimit = GameInstance.Singleton.maxCharacterNameLength;
        buttonCreate?.onClick.AddOnce(OnClickCreate);
        CacheCharacterSelectionManager.eventOnSelect?.AddOnce(OnSelectCharacter);
        CacheCharacterClassSelectionManager.eventOnSelect?.AddOnce(OnSelectCharacterClass);
        CacheFactionSelectionManager.eventOnSelect?.AddOnce(OnSelectFaction);
        SelectedRaces.Clear();
        if (CacheRaceToggles.Count == 0)
            LoadCharacters();
        foreach (var (race, toggle) in CacheRaceToggles)
        {
            toggle.SetQuietly(false);
            toggle.onValueChanged.RemoveAll();
            toggle.onValueChanged.Add(isOn => OnRaceToggleUpdate(race, isOn));
        }
        // The toggle's event loads the characters.
        CacheRaceToggles.Values.FirstOrDefault()?.isOn = true;
        LoadFactions();
    }

    protected override void OnDeactivated()
    {
        characterModelContainer.RemoveChildren();
        inputCharacterName?.text = "";
    }

    /// <param name="playerCharacterData">Null when there is nothing to choose from.</param>
    protected virtual void OnSelectCharacter(IPlayerCharacterData? playerCharacterData)
    {
        if (playerCharacterData != null)
            eventOnSelectCharacter.Invoke(playerCharacterData);
        SelectedDataId = playerCharacterData?.DataId ?? 0;
        SelectedEntityId = playerCharacterData?.EntityId ?? 0;
        uiTextCharacterDescription?.text =
            GameInstance.PlayerCharacterEntities.GetValueOrDefault(SelectedEntityId)?.CharacterDescription ?? "";
        SelectedModel = CharacterModelByEntityId.GetValueOrDefault(SelectedEntityId);
        characterModelContainer.ShowOnly(SelectedModel);
        SelectableCharacterClasses = PlayerCharacterDataByEntityId.GetValueOrDefault(SelectedEntityId) ?? [];
        Fill(
            CacheCharacterClassList, CacheCharacterClassSelectionManager, SelectableCharacterClasses,
            OnSelectCharacterClass);
    }

    protected virtual void OnSelectCharacterClass(BaseCharacter? baseCharacter)
    {
        eventOnSelectCharacterClass.Invoke(baseCharacter);
        SelectedPlayerCharacter = baseCharacter as PlayerCharacter;
        if (SelectedPlayerCharacter is not { } playerCharacter)
            return;
        SelectedDataId = playerCharacter.DataId;
        SelectedModel?.SetEquipItems(
            [.. playerCharacter.armorItems.OfType<BaseItem>().Select(static item => CharacterItem.Create(item))]);
        SelectedModel?.SetEquipWeapons(new EquipWeapons
        {
            rightHand = Hold(playerCharacter.rightHandEquipItem),
            leftHand = Hold(playerCharacter.leftHandEquipItem),
        });
    }

    protected virtual void OnSelectFaction(Faction? faction)
    {
        SelectedFaction = faction;
        if (faction == null)
            return;
        eventOnSelectFaction.Invoke(faction);
        SelectedFactionId = faction.DataId;
    }

    /// <summary>
    /// A toggle group turns the old race off before the new one on, so the characters are loaded only once.
    /// </summary>
    protected virtual void OnRaceToggleUpdate(CharacterRace race, bool isOn)
    {
        if (!isOn)
        {
            SelectedRaces.Remove(race);
            return;
        }
        SelectedRaces.Add(race);
        LoadCharacters();
    }

    protected virtual void SaveCreatingPlayerCharacter(string characterName) =>
        GameInstance.Singleton.SaveSystem.SaveCharacter(MakeCharacter(characterName));

    /// <summary>Creates a record from the current selection.</summary>
    protected PlayerCharacterData MakeCharacter(string characterName)
    {
        var character = new PlayerCharacterData { Id = GenericUtils.GetUniqueId() };
        character.SetNewPlayerCharacterData(characterName, SelectedDataId, SelectedEntityId);
        character.FactionId = SelectedFactionId;
        return character;
    }

    /// <summary>Selects the first item, even in a layout that shows no entries.</summary>
    private static void Fill<TItem, TUI>(
        UIList list, UISelectionManager<TUI> manager, IReadOnlyList<TItem> items, Action<TItem?> select)
        where TUI : UIBase, IUISelectionEntry
    {
        manager.Clear();
        list.Generate(items, (_, item, row) =>
        {
            if (row?.Get<TUI>() is not { } entry)
                return;
            (entry as UICharacter)?.NotForOwningCharacter = true;
            entry.SetData(item);
            manager.Add(entry);
        });
        if (manager.SelectedUI == null)
            select(items.FirstOrDefault());
        else
            manager.Select(0);
    }

    /// <summary>Creates the body's list record, with its first class, and its preview model.</summary>
    private IPlayerCharacterData MakePreview(BasePlayerCharacterEntity body)
    {
        var character = new PlayerCharacterData { CharacterName = body.CharacterTitle, EntityId = body.EntityId };
        character.SetNewPlayerCharacterData(
            body.CharacterTitle, body.CharacterDatabases.FirstOrDefault()?.DataId ?? 0, body.EntityId);
        PlayerCharacterDataByEntityId[body.EntityId] = body.CharacterDatabases;
        if (character.InstantiateModel(characterModelContainer?.SceneObject) is { } model)
            CharacterModelByEntityId[body.EntityId] = model;
        return character;
    }

    private void Refuse(UITextKeys text, string reason, params ReadOnlySpan<object?> values)
    {
        UISceneGlobal.Singleton?.ShowError(text, values);
        Log.Warning(this, $"Cannot create character, {reason}");
    }

    /// <summary>Of two toggles for one race the later one wins.</summary>
    private Dictionary<CharacterRace, Toggle> FindRaceToggles()
    {
        var toggles = new Dictionary<CharacterRace, Toggle>();
        foreach (var pair in raceToggles)
        {
            if (pair.race != null && pair.toggle.IsAlive())
                toggles[pair.race] = pair.toggle;
        }
        return toggles;
    }

    private static CharacterItem Hold(BaseItem? item) => item == null ? CharacterItem.Empty : CharacterItem.Create(item);

    private void OnSelectCharacter(UICharacter ui) => OnSelectCharacter((IPlayerCharacterData)ui.Data);

    private void OnSelectCharacterClass(UICharacterClass ui) => OnSelectCharacterClass(ui.Data);

    private void OnSelectFaction(UIFaction ui) => OnSelectFaction(ui.Data);
}

/// <summary>Which toggle stands for which race.</summary>
public struct CharacterRaceTogglePair
{
    public CharacterRace? race;
    public Toggle? toggle;
}
