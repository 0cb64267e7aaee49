using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.UI;

/// <summary>One slot of the hotkey bar: shows what is bound to it, and uses it on a click or a key.</summary>
public partial class UICharacterHotkey : UISelectionEntry<CharacterHotkey>
{
    public UICharacterHotkeyAssigner? uiCharacterHotkeyAssigner;

    // The slot's views. Instantiated from the bar's templates when unset.
    public UICharacterSkill? uiCharacterSkill;
    public UICharacterItem? uiCharacterItem;
    public KeyCode key;

    /// <summary>An empty slot is assigned the first assignable item in the inventory.</summary>
    public bool autoAssignItem;

    private IUsableItem? usingItem;
    private BaseSkill? usingSkill;
    private short usingSkillLevel;

    /// <summary>The index in the player's hotkeys; −1 while it has no record there.</summary>
    public int indexOfData { get; private set; }

    /// <summary>Null for the hidden slot that belongs to no bar.</summary>
    public UICharacterHotkeys? UICharacterHotkeys { get; private set; }

    public string hotkeyId => Data?.hotkeyId ?? "";

    public override object? Subject => hotkeyId;

    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    private PlayerWatch Watch => field ??= new PlayerWatch(this, PlayerParts.NonEquipItems, AutoAssign);

    public void Setup(
        UICharacterHotkeys uiCharacterHotkeys, UICharacterHotkeyAssigner? uiCharacterHotkeyAssigner, CharacterHotkey data,
        int indexOfData)
    {
        UICharacterHotkeys = uiCharacterHotkeys;
        this.uiCharacterHotkeyAssigner ??= uiCharacterHotkeyAssigner;
        this.indexOfData = indexOfData;
        Data = data;
    }

    /// <summary>Whether the slot shows something.</summary>
    public bool IsAssigned() => uiCharacterSkill?.IsVisible() == true || uiCharacterItem?.IsVisible() == true;

    public bool GetAssignedSkill([NotNullWhen(true)] out BaseSkill? skill, out short skillLevel)
    {
        (skill, skillLevel) = (null, 0);
        return Data is { type: HotkeyType.Skill }
            && GameInstance.Skills.TryGetValue(BaseGameData.MakeDataId(Data.relateId), out skill)
            && OwningCharacter.GetCaches()?.Skills.TryGetValue(skill, out skillLevel) == true;
    }

    /// <summary>A binding by data id matches any stack of the item; a binding by record id only that record.</summary>
    /// <param name="itemIndex">−1 for an item held in a hand.</param>
    public bool GetAssignedItem(
        out InventoryType inventoryType, out int itemIndex, [NotNullWhen(true)] out CharacterItem? characterItem)
    {
        (inventoryType, itemIndex, characterItem) = (InventoryType.NonEquipItems, -1, null);
        if (Data is not { type: HotkeyType.Item } || OwningCharacter is not { } player)
            return false;
        int dataId = BaseGameData.MakeDataId(Data.relateId);
        if (!GameInstance.Items.ContainsKey(dataId))
            return player.FindItemById(Data.relateId, out inventoryType, out itemIndex, out _, out characterItem);
        itemIndex = player.IndexOfNonEquipItem(dataId);
        characterItem = itemIndex < 0 ? null : player.NonEquipItems[itemIndex];
        return characterItem != null;
    }

    public bool CanAssignCharacterItem(CharacterItem? characterItem) =>
        characterItem.NotEmptySlot() && characterItem.GetItem() is { } item && UICharacterHotkeys is { } bar
        && PassesFilter(bar.filterCategories, item.category) && PassesFilter(bar.filterItemTypes, item.ItemType);

    public bool CanAssignCharacterSkill(CharacterSkill? characterSkill) =>
        characterSkill?.GetSkill() is { } skill && UICharacterHotkeys is { } bar
        && OwningCharacter is { } player && skill.IsAvailable(player)
        && PassesFilter(bar.filterCategories, skill.category) && PassesFilter(bar.filterSkillTypes, skill.SkillType);

    public void OnClickAssign()
    {
        if (uiCharacterHotkeyAssigner == null)
            return;
        uiCharacterHotkeyAssigner.Setup(this);
        uiCharacterHotkeyAssigner.Show();
    }

    public void UpdateSkillUI()
    {
        bool isFound = GetAssignedSkill(out usingSkill, out usingSkillLevel);
        uiCharacterSkill ??= AddView(UICharacterHotkeys?.uiCharacterSkillTemplate);
        if (!isFound || uiCharacterSkill == null)
        {
            uiCharacterSkill?.Hide();
            return;
        }
        uiCharacterSkill.Setup(
            new UICharacterSkillData(CharacterSkill.Create(usingSkill!, usingSkillLevel), usingSkillLevel),
            OwningCharacter, OwningCharacter!.IndexOfSkill(usingSkill!.DataId));
        uiCharacterSkill.Show();
        uiCharacterSkill.SceneObject.GetInChildren<UICharacterSkillDragHandler>()?.SetupForHotkey(this);
    }

    public void UpdateItemUI()
    {
        bool isFound = GetAssignedItem(out var inventoryType, out int itemIndex, out var characterItem);
        usingItem = characterItem?.GetUsableItem();
        uiCharacterItem ??= AddView(UICharacterHotkeys?.uiCharacterItemTemplate);
        if (!isFound || uiCharacterItem == null)
        {
            uiCharacterItem?.Hide();
            return;
        }
        uiCharacterItem.Setup(new UICharacterItemData(characterItem!, inventoryType), OwningCharacter, itemIndex);
        uiCharacterItem.Show();
        uiCharacterItem.SceneObject.GetInChildren<UICharacterItemDragHandler>()?.SetupForHotkey(this);
    }

    protected override void UpdateData()
    {
        var aimed = UICharacterHotkeys.UsingHotkey == this ? AimControls : null;
        UpdateSkillUI();
        UpdateItemUI();
        if (aimed == null || aimed == AimControls)
            return;
        // What was aimed has been used up or replaced. The slot no longer knows it, so its marker would stay.
        aimed.FinishAimControls(isCancel: true);
        UICharacterHotkeys.FinishHotkeyAimControls(isCancel: true);
    }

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
        if (World.Input.WentDown(key) && !GenericUtils.IsFocusInputField())
            OnClickUse();
    }

    private static bool PassesFilter<T>(List<T> filter, T value) => filter.Count == 0 || filter.Contains(value);

    /// <summary>Adds the view as the first child, so that it is drawn below the slot's own labels.</summary>
    private T? AddView<T>(T? template) where T : UIBase
    {
        if (template == null)
            return null;
        var view = World.Instantiate(template.SceneObject, SceneObject).Get<T>()!;
        view.SceneObject.GetOrAdd<RectTransform>().SetAndStretchToParentSize(SceneObject.GetOrAdd<RectTransform>());
        view.SceneObject.SiblingIndex = 0;
        return view;
    }

    private void AutoAssign()
    {
        if (!autoAssignItem || GetAssignedSkill(out _, out _) || GetAssignedItem(out _, out _, out _))
            return;
        if (OwningCharacter is { } player && player.NonEquipItems.FirstOrDefault(CanAssignCharacterItem) is { } item)
            player.AssignItemHotkey(hotkeyId, item);
    }
}
