using System.Runtime.InteropServices;

namespace Vantrel.Game.Character;

/// <summary>
/// All stats of a character, or bonuses to them, or rates of them: 0.1 in <see cref="hp"/> then stands for a tenth more HP.
/// </summary>
// The operators treat the built-in stats as one span of floats, so the order of the fields is binding.
[StructLayout(LayoutKind.Sequential)]
public struct CharacterStats
{
    /// <summary>
    /// The fields from <see cref="hp"/> to <see cref="water"/>. Later fields need their own extension hooks.
    /// </summary>
    private const int BUILT_IN_COUNT = 15;

    public static readonly CharacterStats Empty = new();

    public float hp;
    public float mp;
    public float accuracy;
    public float evasion;

    /// <summary>Chance from 0 to 1, as is <see cref="blockRate"/>.</summary>
    public float criRate;

    /// <summary>What a critical hit multiplies its damage by.</summary>
    public float criDmgRate;
    public float blockRate;

    /// <summary>The share of the damage that a block takes away.</summary>
    public float blockDmgRate;
    public float moveSpeed;
    public float atkSpeed;
    public float weightLimit;
    public float slotLimit;
    public float stamina;
    public float food;
    public float water;

    /// <summary>Shows how an extension adds a stat. No rule reads it and no screen shows it.</summary>
    public float testStats;

    public static CharacterStats operator +(in CharacterStats a, in CharacterStats b) => a.Add(b);

    public static CharacterStats operator *(in CharacterStats a, float multiplier) => a.Multiply(multiplier);

    /// <summary>Multiplies field by field, to apply rates to stats.</summary>
    public static CharacterStats operator *(in CharacterStats a, in CharacterStats b) => a.MultiplyStats(b);

    public readonly CharacterStats Add(in CharacterStats other)
    {
        var sum = this;
        var values = MemoryMarshal.CreateSpan(ref sum.hp, BUILT_IN_COUNT);
        var others = MemoryMarshal.CreateReadOnlySpan(in other.hp, BUILT_IN_COUNT);
        for (int i = 0; i < values.Length; i++)
            values[i] += others[i];
        return DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(sum, "Add", other);
    }

    public readonly CharacterStats Multiply(float multiplier)
    {
        var product = this;
        foreach (ref float value in MemoryMarshal.CreateSpan(ref product.hp, BUILT_IN_COUNT))
            value *= multiplier;
        return DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(product, "Multiply", multiplier);
    }

    public readonly CharacterStats MultiplyStats(in CharacterStats other)
    {
        var product = this;
        var values = MemoryMarshal.CreateSpan(ref product.hp, BUILT_IN_COUNT);
        var others = MemoryMarshal.CreateReadOnlySpan(in other.hp, BUILT_IN_COUNT);
        for (int i = 0; i < values.Length; i++)
            values[i] *= others[i];
        return DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(product, "MultiplyStats", other);
    }

    [DevExtMethods("Add")]
    public readonly CharacterStats DevExtDemo_Add(CharacterStats other) =>
        this with { testStats = testStats + other.testStats };

    [DevExtMethods("Multiply")]
    public readonly CharacterStats DevExtDemo_Multiply(float multiplier) => this with { testStats = testStats * multiplier };

    [DevExtMethods("MultiplyStats")]
    public readonly CharacterStats DevExtDemo_MultiplyStats(CharacterStats other) =>
        this with { testStats = testStats * other.testStats };
}

/// <summary>Stats that grow with a level, which counts from 1.</summary>
public struct CharacterStatsIncremental
{
    public CharacterStats baseStats;
    public CharacterStats statsIncreaseEachLevel;

    public readonly CharacterStats GetCharacterStats(short level) =>
        statsIncreaseEachLevel.IsEmpty() ? baseStats : baseStats + statsIncreaseEachLevel * (level - 1);
}
