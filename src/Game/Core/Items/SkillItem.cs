namespace Vantrel.Game.Core;

/// <summary>
/// Lets any character use a skill, consuming one item per use. It has a separate request; UseItem does nothing.
/// </summary>
public class SkillItem : BaseItem, ISkillItem
{
    public BaseSkill? usingSkill;
    public short usingSkillLevel;

    public override ItemType ItemType => ItemType.Skill;

    public virtual BaseSkill? UsingSkill => usingSkill;

    public virtual short UsingSkillLevel => usingSkillLevel;

    public virtual bool HasCustomAimControls => UsingSkill is { HasCustomAimControls: true };

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) { }

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) =>
        UsingSkill?.UpdateAimControls(aimAxes, UsingSkillLevel);

    public virtual void FinishAimControls(bool isCancel) => UsingSkill?.FinishAimControls(isCancel);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddSkills([UsingSkill]);
    }
}
