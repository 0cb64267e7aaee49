namespace Vantrel.Game.Core;

/// <summary>A value that grows along a curve from the first level to the last.</summary>
public abstract class GraphCalculator<T> where T : struct, INumber<T>
{
    public T minValue;
    public T maxValue;

    /// <summary>1 for a straight line; above it the first levels gain least.</summary>
    public float growth;

    public static GraphCalculator<T> operator *(GraphCalculator<T> calculator, float multiplier)
    {
        var product = calculator.Clone();
        product.minValue = product.FromFloat(float.CreateChecked(calculator.minValue) * multiplier);
        product.maxValue = product.FromFloat(float.CreateChecked(calculator.maxValue) * multiplier);
        return product;
    }

    /// <summary>Levels above the last one go on along the curve.</summary>
    public virtual T Calculate(short currentLevel, short maxLevel)
    {
        if (currentLevel <= 1)
            return minValue;
        if (currentLevel == maxLevel)
            return maxValue;
        float ratio = (currentLevel - 1) / (float)(Math.Max((short)1, maxLevel) - 1);
        return minValue + FromFloat(MathF.Pow(ratio, growth) * float.CreateChecked(maxValue - minValue));
    }

    public GraphCalculator<T> Clone() => (GraphCalculator<T>)MemberwiseClone();

    protected abstract T FromFloat(float value);
}

public sealed class SingleGraphCalculator : GraphCalculator<float>
{
    protected override float FromFloat(float value) => value;
}

public sealed class Int32GraphCalculator : GraphCalculator<int>
{
    protected override int FromFloat(float value) => (int)MathF.Round(value);
}
