namespace Vantrel.Game.UI;

/// <summary>
/// A panel that works on one of the local player's items. It is tied to a slot, shows that slot's current item, and is
/// notified when the player's items change.
/// </summary>
public abstract class UIBaseOwningCharacterItem : UISelectionEntry<UIOwningCharacterItemData>
{
    public UICharacterItem? uiCharacterItem;

    /// <summary>Shown while the slot is empty.</summary>
    public List<SceneObject?> noItemObjects = [];

    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public InventoryType InventoryType => Data.inventoryType;

    public int IndexOfData => Data.indexOfData;

    /// <summary>Null for a slot that the player doesn't have, which includes all storage slots.</summary>
    public CharacterItem? CharacterItem =>
        OwningCharacter is { } player && new ItemPlace(InventoryType, IndexOfData).TryRead(player, out var item)
            ? item
            : null;

    public override object? Subject => CharacterItem?.id;

    public short Level => CharacterItem?.level ?? 1;

    public short Amount => CharacterItem?.amount ?? 0;

    private PlayerWatch Watch => field ??=
        new PlayerWatch(
            this, PlayerParts.Weapons | PlayerParts.EquipItems | PlayerParts.NonEquipItems, OnUpdateCharacterItems);

    /// <summary>Called when the player's items have changed.</summary>
    public abstract void OnUpdateCharacterItems();

    protected override void OnActivated()
    {
        base.OnActivated();
        Watch.Begin();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Watch.End();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        foreach (var noItemObject in noItemObjects)
            noItemObject?.SetActive(CharacterItem.IsEmptySlot());
    }

    protected override void UpdateData()
    {
        if (uiCharacterItem == null)
            return;
        if (CharacterItem is not { } item || item.IsEmptySlot())
        {
            uiCharacterItem.Hide();
            return;
        }
        uiCharacterItem.Setup(new UICharacterItemData(item, InventoryType), OwningCharacter, IndexOfData);
        uiCharacterItem.Show();
    }
}

/// <param name="indexOfData">−1 for no item.</param>
public readonly record struct UIOwningCharacterItemData(InventoryType inventoryType, int indexOfData);
