namespace Vantrel.Game.UI;

/// <summary>Puts enhancers from the bag into an item's sockets, and takes them out again for gold.</summary>
public class UIEnhanceSocketItem : ItemServiceDialog
{
    // {0}: the player's gold, {1}: the price of removing an enhancer.
    public UILocaleKeySetting formatKeyRemoveRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRemoveRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;

    /// <summary>The enhancers in the bag.</summary>
    public UINonEquipItems? uiSocketEnhancerItems;

    /// <summary>The filled sockets; an entry's index is its socket's position.</summary>
    public UICharacterItems? uiAppliedSocketEnhancerItems;
    public TextWrapper? uiTextRemoveRequireGold;

    private ShownValue<(int Gold, int Price)> shownPrice;

    public int MaxSocket => OwningCharacter is { } player && CharacterItem is { } item
        ? GameInstance.Singleton.GameplayRule.GetItemMaxSocket(player, item)
        : 0;

    /// <summary>The selected enhancer's data id; 0 while none is selected.</summary>
    public int SelectedEnhancerId =>
        uiSocketEnhancerItems?.CacheItemSelectionManager.SelectedUI is { SocketEnhancerItem: not null } entry
            ? entry.CharacterItem!.dataId
            : 0;

    /// <summary>−1 while none is selected.</summary>
    public int SelectedSocketIndex => uiAppliedSocketEnhancerItems?.CacheItemSelectionManager.SelectedUI?.IndexOfData ?? -1;

    /// <summary>The server chooses the first empty socket.</summary>
    public void OnClickEnhanceSocket()
    {
        if (SelectedEnhancerId != 0)
            Ask(player => player.CallServerEnhanceSocketItem(InventoryType, (short)IndexOfData, SelectedEnhancerId, -1));
    }

    public void OnClickRemoveEnhancer()
    {
        short socket = (short)SelectedSocketIndex;
        if (socket >= 0)
            Ask(player => player.CallServerRemoveEnhancerFromItem(InventoryType, (short)IndexOfData, socket));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        var (gold, price) = SelectedEnhancerId != 0 || SelectedSocketIndex >= 0
            ? (OwningCharacter?.Gold ?? 0, GameInstance.Singleton.enhancerRemoval.requireGold)
            : default;
        if (shownPrice.Change((gold, price)))
            uiTextRemoveRequireGold.ShowPrice(gold, price, formatKeyRemoveRequireGold, formatKeyRemoveRequireGoldNotEnough);
    }

    protected override void ShowService(CharacterItem? item)
    {
        ListOnlyEnhancers(uiSocketEnhancerItems);
        uiSocketEnhancerItems?.UpdateOwningCharacterData();
        ListOnlyEnhancers(uiAppliedSocketEnhancerItems);
        var sockets = item?.GetEquipmentItem() == null ? [] : item.Sockets;
        uiAppliedSocketEnhancerItems?.UpdateData(
            OwningCharacter, [.. sockets.Select((enhancerId, socket) => MakeEntry(item!, enhancerId, socket))]);
    }

    /// <summary>It has the same id each time, so that a refill keeps the selection.</summary>
    private static CharacterItem MakeEntry(CharacterItem item, int enhancerId, int socket)
    {
        var entry = enhancerId == 0 ? CharacterItem.CreateEmptySlot() : CharacterItem.Create(enhancerId);
        entry.id = $"{item.id}/{socket}";
        return entry;
    }

    private static void ListOnlyEnhancers(UICharacterItems? list)
    {
        list?.filterItemTypes = [ItemType.SocketEnhancer];
        list?.filterCategories = [];
    }
}
