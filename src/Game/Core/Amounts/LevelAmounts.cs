namespace Vantrel.Game.Core;

// Values that grow with a level, which counts from 1.

public struct IncrementalFloat
{
    public float baseAmount;
    public float amountIncreaseEachLevel;

    public readonly float GetAmount(short level) => baseAmount + amountIncreaseEachLevel * (level - 1);
}

public struct IncrementalInt
{
    public int baseAmount;
    public float amountIncreaseEachLevel;

    /// <summary>Truncates the growth: a base of 10 with 0.5 per level gives 10, 10, 11.</summary>
    public readonly int GetAmount(short level) => baseAmount + (int)(amountIncreaseEachLevel * (level - 1));
}

public struct IncrementalShort
{
    public short baseAmount;
    public float amountIncreaseEachLevel;

    /// <summary>Truncates the growth, as <see cref="IncrementalInt"/> does.</summary>
    public readonly short GetAmount(short level) =>
        unchecked((short)(baseAmount + (int)(amountIncreaseEachLevel * (level - 1))));
}

public struct IncrementalMinMaxFloat
{
    public MinMaxFloat baseAmount;
    public MinMaxFloat amountIncreaseEachLevel;

    public readonly MinMaxFloat GetAmount(short level) => baseAmount + amountIncreaseEachLevel * (level - 1);
}
