namespace Vantrel.Game.Core;

// Who may learn and use the skill. A refusal may carry a message for the player.
public abstract partial class BaseSkill
{
    /// <summary>Whether the character has it at some level, by itself or by what it wears.</summary>
    public bool IsAvailable(ICharacterData character) => false; // not built yet

    /// <param name="level">The character's present one.</param>
    /// <param name="checkSkillPoint">Off where an item pays for it.</param>
    public virtual bool CanLevelUp(
        IPlayerCharacterData? character, short level, out GameMessage.Type gameMessageType, bool checkSkillPoint = true)
    {
        gameMessageType = GameMessage.Type.None;
        return false; // not built yet
    }

    /// <param name="isItem">An item uses it, so it needn't be learned.</param>
    public virtual bool CanUse(
        BaseCharacterEntity? character, short level, bool isLeftHand, out GameMessage.Type gameMessageType, bool isItem = false)
    {
        gameMessageType = GameMessage.Type.None;
        return false; // not built yet
    }
}
