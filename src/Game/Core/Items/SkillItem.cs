namespace Vantrel.Game.Core;

/// <summary>
/// Lets any character use a skill, consuming one item per use. It has a separate request; UseItem does nothing.
/// </summary>
public class SkillItem : BaseItem, ISkillItem
{
    public BaseSkill? usingSkill;
    public short usingSkillLevel;

    public override ItemType ItemType => ItemType.Skill;

    public BaseSkill? UsingSkill => usingSkill;

    public short UsingSkillLevel => usingSkillLevel;

    public bool HasCustomAimControls => usingSkill is { HasCustomAimControls: true };

    public void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { }

    public Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) =>
        usingSkill?.UpdateAimControls(aimAxes, usingSkillLevel);

    public void FinishAimControls(bool isCancel) => usingSkill?.FinishAimControls(isCancel);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddSkills([usingSkill]);
    }
}
