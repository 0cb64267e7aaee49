namespace Vantrel.Game.Core;

/// <summary>A range, such as the damage of a blow.</summary>
public struct MinMaxFloat(float min, float max) : IAdditionOperators<MinMaxFloat, MinMaxFloat, MinMaxFloat>
{
    public float min = min;
    public float max = max;

    public static MinMaxFloat operator +(MinMaxFloat a, MinMaxFloat b) => new(a.min + b.min, a.max + b.max);

    public static MinMaxFloat operator -(MinMaxFloat a, MinMaxFloat b) => new(a.min - b.min, a.max - b.max);

    public static MinMaxFloat operator +(MinMaxFloat a, float amount) => new(a.min + amount, a.max + amount);

    public static MinMaxFloat operator -(MinMaxFloat a, float amount) => new(a.min - amount, a.max - amount);

    public static MinMaxFloat operator *(MinMaxFloat a, float rate) => new(a.min * rate, a.max * rate);

    public static MinMaxFloat operator /(MinMaxFloat a, float divisor) => new(a.min / divisor, a.max / divisor);

    /// <summary>A random value in the range, both ends included.</summary>
    public readonly float Random() => World.Current.Random.Float(min, max);

    public override readonly string ToString() => $"{min}~{max}";
}
