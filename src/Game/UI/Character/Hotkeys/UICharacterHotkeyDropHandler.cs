namespace Vantrel.Game.UI;

/// <summary>Assigns the dropped skill or item to a hotkey slot. Dragging between two slots swaps their bindings.</summary>
public class UICharacterHotkeyDropHandler : UIDropHandler
{
    /// <summary>The one on the same object when unset.</summary>
    public UICharacterHotkey? uiCharacterHotkey;

    protected override void OnBegin()
    {
        base.OnBegin();
        uiCharacterHotkey ??= SceneObject.Get<UICharacterHotkey>();
    }

    protected override bool Take(UIDragHandler drag)
    {
        if (uiCharacterHotkey == null)
        {
            Log.Warning(this, $"[{nameof(UICharacterHotkeyDropHandler)}] `uiCharacterHotkey` is empty");
            return false;
        }
        if (BasePlayerCharacterController.OwningCharacter is not { } player)
            return true;

        // Copied first, because the server's response changes the slot's record.
        var (type, relateId) = (uiCharacterHotkey.Data.type, uiCharacterHotkey.Data.relateId);
        UICharacterHotkey? source = null;
        if (drag is UICharacterItemDragHandler item && item.CacheUI?.CharacterItem is { } characterItem
            && uiCharacterHotkey.CanAssignCharacterItem(characterItem))
        {
            player.AssignItemHotkey(uiCharacterHotkey.hotkeyId, characterItem);
            source = item.uiCharacterHotkey;
        }
        else if (drag is UICharacterSkillDragHandler skill && skill.CacheUI is { Skill: not null } entry
            && uiCharacterHotkey.CanAssignCharacterSkill(entry.CharacterSkill))
        {
            player.AssignSkillHotkey(uiCharacterHotkey.hotkeyId, entry.Skill);
            source = skill.uiCharacterHotkey;
        }
        if (source != null)
            player.CallServerAssignHotkey(source.hotkeyId, type, relateId);
        return true;
    }
}
