namespace Vantrel.Game.UI;

/// <summary>The hotkey bar.</summary>
public partial class UICharacterHotkeys : OwningCharacterPanel
{
    // What may be assigned here. An empty list allows everything.
    public List<string> filterCategories = [];
    public List<ItemType> filterItemTypes =
    [
        ItemType.Armor, ItemType.Shield, ItemType.Weapon, ItemType.Potion,
        ItemType.Building, ItemType.Pet, ItemType.Mount, ItemType.Skill,
    ];
    public List<SkillType> filterSkillTypes = [SkillType.Active, SkillType.CraftItem];
    public UICharacterHotkeyAssigner? uiCharacterHotkeyAssigner;

    /// <summary>Several slots may show the same hotkey.</summary>
    public List<UICharacterHotkeyPair> uiCharacterHotkeys = [];

    // Copied into each slot.
    public UICharacterSkill? uiCharacterSkillTemplate;
    public UICharacterItem? uiCharacterItemTemplate;

    private Dictionary<string, List<UICharacterHotkey>>? cacheUICharacterHotkeys;

    public UICharacterHotkeySelectionManager CacheCharacterHotkeySelectionManager =>
        UISelectionManager.Of<UICharacterHotkeySelectionManager>(this, UISelectionMode.SelectSingle);

    private protected override PlayerParts WatchedParts =>
        PlayerParts.Weapons | PlayerParts.EquipItems | PlayerParts.NonEquipItems | PlayerParts.Skills | PlayerParts.Hotkeys;

    public override void Hide()
    {
        CacheCharacterHotkeySelectionManager.DeselectSelectedUI();
        base.Hide();
    }

    /// <summary>Slots without a hotkey record are left unchanged.</summary>
    protected override void Refill()
    {
        if (character is not IPlayerCharacterData player)
            return;
        cacheUICharacterHotkeys ??= FindSlots();
        for (int i = 0; i < player.Hotkeys.Count; i++)
        {
            var hotkey = player.Hotkeys[i];
            foreach (var slot in cacheUICharacterHotkeys.GetValueOrDefault(hotkey.hotkeyId) ?? [])
            {
                slot.Setup(this, uiCharacterHotkeyAssigner, hotkey, i);
                slot.Show();
            }
        }
    }

    private Dictionary<string, List<UICharacterHotkey>> FindSlots()
    {
        var slots = new Dictionary<string, List<UICharacterHotkey>>();
        CacheCharacterHotkeySelectionManager.DeselectSelectedUI();
        CacheCharacterHotkeySelectionManager.Clear();
        foreach (var (hotkeyId, slot) in uiCharacterHotkeys.Select(static pair => (pair.hotkeyId, pair.ui)))
        {
            if (hotkeyId.Length == 0 || slot == null)
                continue;
            slot.Setup(this, uiCharacterHotkeyAssigner, new CharacterHotkey { hotkeyId = hotkeyId }, -1);
            bool isFirst = slots.Count == 0;
            if (!slots.TryAdd(hotkeyId, [slot]))
                slots[hotkeyId].Add(slot);
            CacheCharacterHotkeySelectionManager.Add(slot);
            if (isFirst)
                slot.OnClickSelect();
        }
        return slots;
    }
}

public sealed class UICharacterHotkeyPair
{
    public string hotkeyId = "";
    public UICharacterHotkey? ui;
}

public sealed class CharacterHotkeyEvent : ContentEvent<CharacterHotkey>;

public sealed class UICharacterHotkeyEvent : ContentEvent<UICharacterHotkey>;

public sealed class UICharacterHotkeySelectionManager
    : UISelectionManager<CharacterHotkey, UICharacterHotkey, CharacterHotkeyEvent, UICharacterHotkeyEvent>;
