namespace Vantrel.Game.UI;

/// <summary>
/// The trade window: both offers and both states, as the server reports them. Its events tell the layout which buttons to
/// show. Hiding it doesn't end the trade, so its close button has to cancel.
/// </summary>
public class UIDealing : OtherPlayerDialog
{
    public UILocaleKeySetting formatKeyDealingGold = UIFormatKeys.UI_FORMAT_GOLD;
    public UILocaleKeySetting formatKeyAnotherDealingGold = UIFormatKeys.UI_FORMAT_GOLD;

    public UICharacterItem? uiDealingItemTemplate;
    public UICharacterItem? uiItemDialog;
    public TextWrapper? uiTextDealingGold;
    public Transform? uiDealingItemsContainer;
    public TextWrapper? uiTextAnotherDealingGold;
    public Transform? uiAnotherDealingItemsContainer;

    public ContentEvent onStateChangeToDealing = new();
    public ContentEvent onStateChangeToLock = new();
    public ContentEvent onStateChangeToConfirm = new();
    public ContentEvent onAnotherStateChangeToDealing = new();
    public ContentEvent onAnotherStateChangeToLock = new();
    public ContentEvent onAnotherStateChangeToConfirm = new();
    public ContentEvent onBothStateChangeToLock = new();

    private readonly List<UICharacterItem> tempDealingItemUIs = [];
    private readonly List<UICharacterItem> tempAnotherDealingItemUIs = [];
    private UIList? cacheDealingItemsList;
    private UIList? cacheAnotherDealingItemsList;
    private BasePlayerCharacterEntity? player;

    public DealingState dealingState { get; private set; }

    public DealingState anotherDealingState { get; private set; }

    public int dealingGold { get; private set; }

    public int anotherDealingGold { get; private set; }

    /// <summary>One selection for both offers.</summary>
    public UICharacterItemSelectionManager CacheItemSelectionManager =>
        UISelectionManager.Of<UICharacterItemSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UICharacterItem> Details => field ??= new DetailList<UICharacterItem>(CacheItemSelectionManager)
    {
        Dialog = uiItemDialog,
        FillDialog = entry => uiItemDialog!.SetupAsDetailsOf(entry),
        CanSelect = static entry => entry.CharacterItem.NotEmptySlot(),
        OpensBefore = true,
    };

    public void OnClickSetDealingGold() => UISceneGlobal.Singleton?.ShowInputDialog(
        LanguageManager.GetText(UITextKeys.UI_OFFER_GOLD), LanguageManager.GetText(UITextKeys.UI_OFFER_GOLD_DESCRIPTION),
        OnDealingGoldConfirmed, 0, Math.Max(0, OwningCharacter?.Gold ?? 0), dealingGold);

    public void OnDealingGoldConfirmed(int amount) => OwningCharacter?.CallServerSetDealingGold(amount);

    public void OnClickLock() => OwningCharacter?.CallServerLockDealing();

    public void OnClickConfirm() => OwningCharacter?.CallServerConfirmDealing();

    public void OnClickCancel() => OwningCharacter?.CallServerCancelDealing();

    public void UpdateDealingState(DealingState state)
    {
        if (state == dealingState)
            return;
        dealingState = state;
        if (state == DealingState.None)
            Hide();
        RaiseState(state, onStateChangeToDealing, onStateChangeToLock, onStateChangeToConfirm);
    }

    public void UpdateAnotherDealingState(DealingState state)
    {
        if (state == anotherDealingState)
            return;
        anotherDealingState = state;
        RaiseState(state, onAnotherStateChangeToDealing, onAnotherStateChangeToLock, onAnotherStateChangeToConfirm);
    }

    public void UpdateDealingGold(int gold)
    {
        uiTextDealingGold?.text = formatKeyDealingGold.Format(gold.ToText());
        dealingGold = gold;
    }

    public void UpdateAnotherDealingGold(int gold)
    {
        uiTextAnotherDealingGold?.text = formatKeyAnotherDealingGold.Format(gold.ToText());
        anotherDealingGold = gold;
    }

    public void UpdateDealingItems(DealingCharacterItems items) => SetupList(
        cacheDealingItemsList ??= UIList.AddTo(this, uiDealingItemTemplate, uiDealingItemsContainer),
        items, tempDealingItemUIs);

    public void UpdateAnotherDealingItems(DealingCharacterItems items) => SetupList(
        cacheAnotherDealingItemsList ??= UIList.AddTo(this, uiDealingItemTemplate, uiAnotherDealingItemsContainer),
        items, tempAnotherDealingItemUIs);

    /// <summary>Each opening starts with empty offers.</summary>
    protected override void UpdateData()
    {
        base.UpdateData();
        (dealingState, anotherDealingState) = (DealingState.None, DealingState.None);
        UpdateDealingState(DealingState.Dealing);
        UpdateAnotherDealingState(DealingState.Dealing);
        UpdateDealingGold(0);
        UpdateAnotherDealingGold(0);
        UpdateDealingItems([]);
        UpdateAnotherDealingItems([]);
    }

    /// <summary>The offers stay.</summary>
    protected internal override void OnLanguageChange()
    {
        UpdateDealingGold(dealingGold);
        UpdateAnotherDealingGold(anotherDealingGold);
    }

    protected override void UpdateUI()
    {
        // A partner who has only walked out of sight still trades on the server, and no button would be left to end it.
        if (!Data.IsAlive() && dealingState != DealingState.None)
            OnClickCancel();
        base.UpdateUI();
    }

    protected override void OnActivated()
    {
        Details.OnActivated();
        UpdateData();
        player = OwningCharacter;
        if (player != null)
        {
            player.onUpdateDealingState += UpdateDealingState;
            player.onUpdateDealingGold += UpdateDealingGold;
            player.onUpdateDealingItems += UpdateDealingItems;
            player.onUpdateAnotherDealingState += UpdateAnotherDealingState;
            player.onUpdateAnotherDealingGold += UpdateAnotherDealingGold;
            player.onUpdateAnotherDealingItems += UpdateAnotherDealingItems;
        }
        base.OnActivated();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        UISceneGlobal.Singleton?.HideInputDialogs();
        Details.OnDeactivated();
        if (player == null)
            return;
        player.onUpdateDealingState -= UpdateDealingState;
        player.onUpdateDealingGold -= UpdateDealingGold;
        player.onUpdateDealingItems -= UpdateDealingItems;
        player.onUpdateAnotherDealingState -= UpdateAnotherDealingState;
        player.onUpdateAnotherDealingGold -= UpdateAnotherDealingGold;
        player.onUpdateAnotherDealingItems -= UpdateAnotherDealingItems;
        player = null;
    }

    private void RaiseState(DealingState state, ContentEvent onDealing, ContentEvent onLock, ContentEvent onConfirm)
    {
        var changed = state switch
        {
            DealingState.Dealing => onDealing,
            DealingState.LockDealing => onLock,
            DealingState.ConfirmDealing => onConfirm,
            _ => null,
        };
        changed?.Invoke();
        if (dealingState == DealingState.LockDealing && anotherDealingState == DealingState.LockDealing)
            onBothStateChangeToLock.Invoke();
    }

    private void SetupList(UIList list, DealingCharacterItems items, List<UICharacterItem> uiList)
    {
        var manager = CacheItemSelectionManager;
        manager.DeselectSelectedUI();
        uiList.Clear();
        list.Generate(items.Where(static offer => offer.characterItem.NotEmptySlot()), (_, offer, row) =>
        {
            if (row?.Get<UICharacterItem>() is not { } entry)
                return;
            entry.Setup(new UICharacterItemData(offer.characterItem, InventoryType.NonEquipItems), OwningCharacter, -1);
            entry.Show();
            uiList.Add(entry);
        });
        manager.Clear();
        tempDealingItemUIs.ForEach(manager.Add);
        tempAnotherDealingItemUIs.ForEach(manager.Add);
    }
}
