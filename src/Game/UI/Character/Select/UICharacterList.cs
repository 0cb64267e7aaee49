namespace Vantrel.Game.UI;

/// <summary>
/// The locally saved characters, most recently played first. The selected one is previewed beside the list, and can be
/// started or deleted.
/// </summary>
public class UICharacterList : UIBase
{
    public UICharacter? uiCharacterTemplate;
    public Transform? uiCharacterContainer;

    /// <summary>The parent of the preview models.</summary>
    public Transform? characterModelContainer;

    /// <summary>Lists unreadable save files, so that players don't think those characters were deleted.</summary>
    public TextWrapper? uiTextUnreadable;

    // Shown while a character is selected.
    public Button? buttonStart;
    public Button? buttonDelete;

    /// <summary>Shown from the start until the game has let the character in.</summary>
    public SceneObject? objectJoining;

    public ContentEvent eventOnNoCharacter = new();

    // One of these two is raised after each load.
    public ContentEvent eventOnAbleToCreateCharacter = new();
    public ContentEvent eventOnNotAbleToCreateCharacter = new();

    protected readonly Dictionary<string, BaseCharacterModel> CharacterModelById = [];
    protected readonly Dictionary<string, PlayerCharacterData> PlayerCharacterDataById = [];
    protected BaseCharacterModel? selectedModel;
    protected PlayerCharacterData? selectedPlayerCharacterData;

    public UIList CacheCharacterList => field ??= UIList.AddTo(this, uiCharacterTemplate, uiCharacterContainer);

    public UICharacterSelectionManager CacheCharacterSelectionManager =>
        UISelectionManager.Of<UICharacterSelectionManager>(this, UISelectionMode.Toggle);

    public BaseCharacterModel? SelectedModel => selectedModel;

    public PlayerCharacterData? SelectedPlayerCharacterData => selectedPlayerCharacterData;

    protected virtual bool IsJoining => Manager.IsNetworkActive;

    private static LanRpgNetworkManager Manager => (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;

    /// <summary>Whoever goes back doesn't join any more.</summary>
    public override void Hide()
    {
        if (IsVisible())
            StopJoining();
        base.Hide();
    }

    public virtual void OnClickStart()
    {
        if (selectedPlayerCharacterData != null)
        {
            StartCharacter(selectedPlayerCharacterData);
            return;
        }
        UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_NO_CHOSEN_CHARACTER_TO_START);
        Log.Warning(this, "Cannot start game, No chosen character");
    }

    public virtual void OnClickDelete()
    {
        if (selectedPlayerCharacterData != null)
        {
            AskToDelete(selectedPlayerCharacterData);
            return;
        }
        UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_NO_CHOSEN_CHARACTER_TO_DELETE);
        Log.Warning(this, "Cannot delete character, No chosen character");
    }

    protected override void OnActivated()
    {
        buttonStart?.onClick.AddOnce(OnClickStart);
        buttonDelete?.onClick.AddOnce(OnClickDelete);
        CacheCharacterSelectionManager.eventOnSelect?.AddOnce(OnSelectCharacter);
        LoadCharacters();
    }

    protected override void OnFrame()
    {
        bool isJoining = IsJoining;
        objectJoining?.SetActive(isJoining);
        buttonStart?.interactable = !isJoining;
    }

    protected override void OnDeactivated() => characterModelContainer.RemoveChildren();

    protected virtual void StartCharacter(PlayerCharacterData character) => Manager.StartGame();

    protected virtual void StopJoining() => Manager.StopHost();

    protected virtual void DeleteCharacter(PlayerCharacterData character)
    {
        try
        {
            character.DeletePersistentCharacterData();
        }
        catch (IOException fault)
        {
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_CANNOT_SAVE, World.Folder);
            Log.Warning(this, $"Cannot delete character, {fault.Message}");
        }
        LoadCharacters();
    }

    protected virtual void LoadCharacters()
    {
        Clear();
        var saveSystem = GameInstance.Singleton.SaveSystem;
        var characters = saveSystem.LoadCharacters();
        ShowUnreadable(saveSystem.UnreadableFiles);
        Choose(null);
        ShowCharacters(characters);
    }

    /// <summary>Fills the list after <see cref="Clear"/>.</summary>
    protected void ShowCharacters(List<PlayerCharacterData> characters)
    {
        // Hides characters whose body or class has left the content. Their files stay, in case it returns.
        characters.RemoveAll(static character => !GameInstance.PlayerCharacterEntities.ContainsKey(character.EntityId)
            || !GameInstance.PlayerCharacters.ContainsKey(character.DataId));
        int maxCharacters = GameInstance.Singleton.maxCharacterSaves;
        bool canCreate = maxCharacters == 0 || characters.Count < maxCharacters;
        (canCreate ? eventOnAbleToCreateCharacter : eventOnNotAbleToCreateCharacter).Invoke();
        if (characters.Count == 0)
        {
            eventOnNoCharacter.Invoke();
            return;
        }
        characters.Sort(new PlayerCharacterDataLastUpdateComparer().Desc());
        CacheCharacterList.Generate(characters, (_, character, row) => AddCharacter(character, row?.Get<UICharacter>()));
    }

    /// <summary>The first one is selected at once.</summary>
    protected void AddCharacter(PlayerCharacterData character, UICharacter? entry)
    {
        PlayerCharacterDataById[character.Id] = character;
        entry?.NotForOwningCharacter = true;
        entry?.Data = character;
        if (character.InstantiateModel(characterModelContainer?.SceneObject) is not { } model)
            return;
        characterModelContainer.ShowOnly(selectedModel);
        CharacterModelById[character.Id] = model;
        model.SetEquipWeapons(character.EquipWeapons);
        model.SetEquipItems(character.EquipItems);
        CacheCharacterSelectionManager.Add(entry);
    }

    protected void Clear()
    {
        CacheCharacterSelectionManager.Clear();
        CacheCharacterList.HideAll();
        buttonStart?.SceneObject.SetActive(false);
        buttonDelete?.SceneObject.SetActive(false);
        characterModelContainer.RemoveChildren();
        CharacterModelById.Clear();
        PlayerCharacterDataById.Clear();
        selectedPlayerCharacterData = null;
    }

    /// <summary>A character saved on a map that no longer exists is moved to its class's start position.</summary>
    protected virtual void OnSelectCharacter(IPlayerCharacterData playerCharacterData)
    {
        var character = selectedPlayerCharacterData!;
        if (!GameInstance.MapInfos.ContainsKey(character.CurrentMapName)
            && character.GetDatabase() is PlayerCharacter database)
            (character.CurrentMapName, character.CurrentPosition) = (database.StartMap?.Id ?? "", database.StartPosition);
        Choose(character);
    }

    /// <summary>A guest that still waits for its host would join with the new choice.</summary>
    private void Choose(PlayerCharacterData? character)
    {
        StopJoining();
        Manager.SelectedCharacter = character;
    }

    private void AskToDelete(PlayerCharacterData character)
    {
        if (UISceneGlobal.Singleton is not { uiMessageDialog: { } dialog })
            return;
        string name = Markup.Escape(character.CharacterName);
        dialog.Show(
            name, string.Format(LanguageManager.GetText("DeleteCharacterForGood"), name),
            showButtonOkay: false, showButtonYes: true, showButtonNo: true, beginsWithNo: true,
            // A frame later, or the dialog would hide an error too.
            onClickYes: () => World.Start(this, async () =>
            {
                await World.NextFrame();
                DeleteCharacter(character);
            }));
    }

    private void ShowUnreadable(IReadOnlyList<string> files)
    {
        uiTextUnreadable?.SceneObject.SetActive(files.Count > 0);
        uiTextUnreadable?.text =
            string.Format(LanguageManager.GetText(UITextKeys.UI_ERROR_UNREADABLE_CHARACTERS), string.Join('\n', files));
    }

    private void OnSelectCharacter(UICharacter uiCharacter)
    {
        selectedPlayerCharacterData = uiCharacter.Data as PlayerCharacterData;
        buttonStart?.SceneObject.SetActive(true);
        buttonDelete?.SceneObject.SetActive(true);
        selectedModel = CharacterModelById.GetValueOrDefault(uiCharacter.Data.Id);
        characterModelContainer.ShowOnly(selectedModel);
        OnSelectCharacter((IPlayerCharacterData)uiCharacter.Data);
    }
}
