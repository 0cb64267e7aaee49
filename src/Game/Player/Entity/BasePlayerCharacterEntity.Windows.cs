namespace Vantrel.Game.Player;

// What opens and fills the windows of this player's screen. Raised on the owning client when the server says so.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>With the dialog's data id; 0 hides it.</summary>
    public event Action<int>? onShowNpcDialog;
    public event Action? onShowNpcRefineItem;
    public event Action? onShowNpcDismantleItem;
    public event Action? onShowNpcRepairItem;

    /// <summary>With the requesting player, and with the trade partner.</summary>
    public event Action<BasePlayerCharacterEntity>? onShowDealingRequestDialog;
    public event Action<BasePlayerCharacterEntity>? onShowDealingDialog;

    // The own side of the trade and the other one.
    public event Action<DealingState>? onUpdateDealingState;
    public event Action<DealingState>? onUpdateAnotherDealingState;
    public event Action<int>? onUpdateDealingGold;
    public event Action<int>? onUpdateAnotherDealingGold;
    public event Action<DealingCharacterItems>? onUpdateDealingItems;
    public event Action<DealingCharacterItems>? onUpdateAnotherDealingItems;

    /// <summary>Who invites.</summary>
    public event Action<BasePlayerCharacterEntity>? onShowPartyInvitationDialog;
    public event Action<BasePlayerCharacterEntity>? onShowGuildInvitationDialog;

    /// <summary>With the object id of its box, if it has one, and the limits of weight and slots.</summary>
    public event Action<StorageType, uint, short, short>? onShowStorage;

    public bool CallOwnerShowStorage(StorageType storageType, uint objectId, short weightLimit, short slotLimit) =>
        Call(TargetShowStorage, storageType, objectId, weightLimit, slotLimit);

    [ToOwner]
    protected void TargetShowStorage(StorageType storageType, uint objectId, short weightLimit, short slotLimit) =>
        onShowStorage?.Invoke(storageType, objectId, weightLimit, slotLimit);
}
