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

    /// <summary>Cuts the growth first: 10 and a half each level give 10, 10, 11.</summary>
    public readonly int GetAmount(short level) => baseAmount + (int)(amountIncreaseEachLevel * (level - 1));
}

public struct IncrementalShort
{
    public short baseAmount;
    public float amountIncreaseEachLevel;

    /// <summary>Cuts the growth first, as <see cref="IncrementalInt"/> does.</summary>
    public readonly short GetAmount(short level) =>
        unchecked((short)(baseAmount + (int)(amountIncreaseEachLevel * (level - 1))));
}

public struct IncrementalMinMaxFloat
{
    public MinMaxFloat baseAmount;
    public MinMaxFloat amountIncreaseEachLevel;

    public readonly MinMaxFloat GetAmount(short level) => baseAmount + amountIncreaseEachLevel * (level - 1);
}
