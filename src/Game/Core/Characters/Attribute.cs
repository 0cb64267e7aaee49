namespace Vantrel.Game.Core;

/// <summary>What players put their points into; it raises stats.</summary>
public class Attribute : BaseGameData
{
    /// <summary>What one point gives.</summary>
    public CharacterStats statsIncreaseEachLevel;

    /// <summary>0 or less: no limit.</summary>
    public short maxAmount;

    /// <summary>Whether a player may have one point more than <paramref name="amount"/>.</summary>
    /// <param name="checkStatPoint">False when an item is consumed instead of a stat point.</param>
    public bool CanIncreaseAmount(
        IPlayerCharacterData? character, short amount, out GameMessage.Type gameMessageType, bool checkStatPoint = true)
    {
        gameMessageType = GameMessage.Type.None;
        if (character == null)
            return false;
        if (maxAmount > 0 && amount >= maxAmount)
            gameMessageType = GameMessage.Type.AttributeReachedMaxAmount;
        else if (checkStatPoint && character.StatPoint <= 0)
            gameMessageType = GameMessage.Type.NotEnoughStatPoint;
        return gameMessageType == GameMessage.Type.None;
    }
}

public static class AttributeExtension
{
    /// <summary>What that many points give.</summary>
    public static CharacterStats GetStats(this Attribute? attribute, float level) =>
        attribute == null ? default : attribute.statsIncreaseEachLevel * level;

    public static CharacterStats GetStats(this AttributeAmount attributeAmount) =>
        attributeAmount.attribute.GetStats(attributeAmount.amount);

    public static CharacterStats GetStats(this AttributeIncremental attributeIncremental, short level) =>
        attributeIncremental.attribute.GetStats(attributeIncremental.amount.GetAmount(level));
}
