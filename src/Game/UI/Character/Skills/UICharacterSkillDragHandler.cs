namespace Vantrel.Game.UI;

/// <summary>Lets a skill be dragged onto the hotkey bar, within it, and off it.</summary>
public class UICharacterSkillDragHandler : HotkeyDragHandler<UICharacterSkill>
{
    public enum SourceLocation
    {
        Skills = 0,
        Hotkey = 1,
    }

    public SourceLocation sourceLocation { get; private set; }

    public UICharacterSkill? uiCharacterSkill { get; private set; }

    public override bool CanDrag =>
        sourceLocation == SourceLocation.Hotkey ? uiCharacterHotkey.IsAlive() : uiCharacterSkill.IsAlive();

    public void SetupForSkills(UICharacterSkill uiCharacterSkill) =>
        (sourceLocation, this.uiCharacterSkill) = (SourceLocation.Skills, uiCharacterSkill);

    public override void SetupForHotkey(UICharacterHotkey uiCharacterHotkey)
    {
        base.SetupForHotkey(uiCharacterHotkey);
        sourceLocation = SourceLocation.Hotkey;
    }
}
