namespace Vantrel.Game.UI;

/// <summary>Binds to a hotkey slot what is let go over it. Two slots of the bar exchange what they hold.</summary>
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

        // The server's answer changes the slot's record.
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
