namespace Vantrel.Game.Player;

// Change events of the player's own fields, for the UI.
public abstract partial class BasePlayerCharacterEntity
{
    public event Action<int>? onDataIdChange;
    public event Action<int>? onFactionIdChange;
    public event Action<short>? onStatPointChange;
    public event Action<short>? onSkillPointChange;
    public event Action<int>? onGoldChange;
    public event Action<int>? onUserGoldChange;
    public event Action<int>? onUserCashChange;
    public event Action<int>? onPartyIdChange;
    public event Action<int>? onGuildIdChange;
    public event Action<bool>? onIsWarpingChange;
    public event Action<SyncListOperation, int>? onHotkeysOperation;
    public event Action<SyncListOperation, int>? onQuestsOperation;
    public event Action<SyncListOperation, int>? onCurrenciesOperation;
    public event Action<CharacterItem[]>? onStorageItemsChange;

    protected virtual void OnDataIdChange(bool isInitial, int dataId) => onDataIdChange?.Invoke(dataId);

    protected virtual void OnFactionIdChange(bool isInitial, int factionId) => onFactionIdChange?.Invoke(factionId);

    protected virtual void OnStatPointChange(bool isInitial, short statPoint) => onStatPointChange?.Invoke(statPoint);

    protected virtual void OnSkillPointChange(bool isInitial, short skillPoint) => onSkillPointChange?.Invoke(skillPoint);

    protected virtual void OnGoldChange(bool isInitial, int gold) => onGoldChange?.Invoke(gold);

    protected virtual void OnUserGoldChange(bool isInitial, int gold) => onUserGoldChange?.Invoke(gold);

    protected virtual void OnUserCashChange(bool isInitial, int cash) => onUserCashChange?.Invoke(cash);

    protected virtual void OnPartyIdChange(bool isInitial, int partyId) => onPartyIdChange?.Invoke(partyId);

    protected virtual void OnGuildIdChange(bool isInitial, int guildId) => onGuildIdChange?.Invoke(guildId);

    protected virtual void OnIsWarpingChange(bool isInitial, bool isWarping) => onIsWarpingChange?.Invoke(isWarping);

    protected virtual void OnHotkeysOperation(SyncListOperation operation, int index) =>
        onHotkeysOperation?.Invoke(operation, index);

    protected virtual void OnQuestsOperation(SyncListOperation operation, int index) =>
        onQuestsOperation?.Invoke(operation, index);

    protected virtual void OnCurrenciesOperation(SyncListOperation operation, int index) =>
        onCurrenciesOperation?.Invoke(operation, index);

    protected virtual void OnStorageItemsChange(bool isInitial, CharacterItem[] storageItems) =>
        onStorageItemsChange?.Invoke(storageItems);

    private void ListenToPlayerRecord()
    {
        dataId.Changed += OnDataIdChange;
        factionId.Changed += OnFactionIdChange;
        statPoint.Changed += OnStatPointChange;
        skillPoint.Changed += OnSkillPointChange;
        gold.Changed += OnGoldChange;
        userGold.Changed += OnUserGoldChange;
        userCash.Changed += OnUserCashChange;
        partyId.Changed += OnPartyIdChange;
        guildId.Changed += OnGuildIdChange;
        isWarping.Changed += OnIsWarpingChange;
        hotkeys.Changed += OnHotkeysOperation;
        quests.Changed += OnQuestsOperation;
        currencies.Changed += OnCurrenciesOperation;
        storageItems.Changed += OnStorageItemsChange;
    }
}
