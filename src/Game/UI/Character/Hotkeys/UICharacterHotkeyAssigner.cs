namespace Vantrel.Game.UI;

/// <summary>Lists the skills and items that can be assigned to a hotkey slot.</summary>
public class UICharacterHotkeyAssigner : UIBase
{
    public UICharacterSkill? uiCharacterSkillTemplate;
    public UICharacterItem? uiCharacterItemTemplate;
    public Transform? uiCharacterSkillContainer;
    public Transform? uiCharacterItemContainer;

    /// <summary>The slot to fill.</summary>
    public UICharacterHotkey? uiCharacterHotkey { get; private set; }

    public UICharacterSkillSelectionManager CacheSkillSelectionManager =>
        UISelectionManager.Of<UICharacterSkillSelectionManager>(this, UISelectionMode.SelectSingle);

    public UICharacterItemSelectionManager CacheItemSelectionManager =>
        UISelectionManager.Of<UICharacterItemSelectionManager>(this, UISelectionMode.SelectSingle);

    private static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    private DetailList<UICharacterSkill> Skills => field ??= new DetailList<UICharacterSkill>(
        this, CacheSkillSelectionManager, uiCharacterSkillTemplate, uiCharacterSkillContainer, keepsChildren: true);

    private DetailList<UICharacterItem> Items => field ??= new DetailList<UICharacterItem>(
        this, CacheItemSelectionManager, uiCharacterItemTemplate, uiCharacterItemContainer, keepsChildren: true);

    private PlayerWatch Watch => field ??= new PlayerWatch(
        this, PlayerParts.Weapons | PlayerParts.Skills | PlayerParts.EquipItems | PlayerParts.NonEquipItems, OnActivated);

    public void Setup(UICharacterHotkey uiCharacterHotkey) => this.uiCharacterHotkey = uiCharacterHotkey;

    public override void Show()
    {
        if (OwningCharacter == null)
            return;
        // Open for another slot: its bar may accept other things.
        if (IsVisible())
            OnActivated();
        base.Show();
    }

    public void OnClickUnAssign()
    {
        if (uiCharacterHotkey != null)
            OwningCharacter?.UnAssignHotkey(uiCharacterHotkey.hotkeyId);
        Hide();
    }

    protected override void OnActivated()
    {
        Skills.OnActivated();
        Items.OnActivated();
        Watch.Begin();
        CacheSkillSelectionManager.eventOnSelected!.AddOnce(OnSelectCharacterSkill);
        CacheItemSelectionManager.eventOnSelected!.AddOnce(OnSelectCharacterItem);
        if (OwningCharacter is not { } player || uiCharacterHotkey == null)
            return;
        Skills.Fill(player.GetCaches().Skills, (_, skill, entry) =>
        {
            var record = CharacterSkill.Create(skill.Key, skill.Value);
            if (!uiCharacterHotkey.CanAssignCharacterSkill(record))
                return false;
            entry.Setup(new UICharacterSkillData(record), player, player.IndexOfSkill(skill.Key.DataId));
            return true;
        });
        Items.Fill(player.NonEquipItems, (index, item, entry) =>
        {
            if (!uiCharacterHotkey.CanAssignCharacterItem(item))
                return false;
            entry.Setup(new UICharacterItemData(item, InventoryType.NonEquipItems), player, index);
            return true;
        });
    }

    protected override void OnDeactivated()
    {
        Skills.OnDeactivated();
        Items.OnDeactivated();
        Watch.End();
    }

    protected void OnSelectCharacterSkill(UICharacterSkill entry)
    {
        if (uiCharacterHotkey != null && entry.Skill != null)
            OwningCharacter?.AssignSkillHotkey(uiCharacterHotkey.hotkeyId, entry.Skill);
        Hide();
    }

    protected void OnSelectCharacterItem(UICharacterItem entry)
    {
        if (uiCharacterHotkey != null && entry.CharacterItem != null)
            OwningCharacter?.AssignItemHotkey(uiCharacterHotkey.hotkeyId, entry.CharacterItem);
        Hide();
    }
}
