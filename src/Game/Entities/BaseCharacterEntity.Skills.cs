namespace Vantrel.Game.Entities;

// Using skills.
public abstract partial class BaseCharacterEntity
{
    public bool CallServerUseSkill(int dataId, bool isLeftHand) => false; // not built yet

    /// <param name="aimPosition">Where the player has put the marker, for skills with aim controls of their own.</param>
    public bool CallServerUseSkill(int dataId, bool isLeftHand, Vector3 aimPosition) => false; // not built yet

    public bool CallServerSkillCastingInterrupt() => false; // not built yet

    /// <summary>On the server; monsters call it without being asked.</summary>
    protected virtual void UseSkillFunction(int dataId, bool isLeftHand, Vector3? aimPosition) { } // not built yet

    /// <summary>On the server.</summary>
    public void InterruptCastingSkill() { } // not built yet

    /// <summary>How the character moves for the skill, and with what.</summary>
    protected virtual void GetUsingSkillData(
        BaseSkill? skill,
        ref bool isLeftHand,
        out AnimActionType animActionType,
        out int animationDataId,
        out CharacterItem? weapon) =>
        (animActionType, animationDataId, weapon) = (AnimActionType.None, 0, null); // not built yet
}
