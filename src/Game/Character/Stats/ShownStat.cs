using System.Text;

namespace Vantrel.Game.Character;

/// <summary>One of the stats that players read, and how its number is written.</summary>
public sealed class ShownStat
{
    /// <summary>In display order, which the screens' format keys and texts also follow.</summary>
    public static readonly ShownStat[] All =
    [
        new(static stats => stats.hp, Kind.Limit),
        new(static stats => stats.mp, Kind.Limit),
        new(static stats => stats.accuracy, Kind.Count),
        new(static stats => stats.evasion, Kind.Count),
        new(static stats => stats.criRate, Kind.Chance),
        new(static stats => stats.criDmgRate, Kind.Chance),
        new(static stats => stats.blockRate, Kind.Chance),
        new(static stats => stats.blockDmgRate, Kind.Chance),
        new(static stats => stats.weightLimit, Kind.Measure),
        new(static stats => stats.slotLimit, Kind.Limit),
        new(static stats => stats.moveSpeed, Kind.Measure),
        new(static stats => stats.atkSpeed, Kind.Measure),
        new(static stats => stats.stamina, Kind.Limit),
        new(static stats => stats.food, Kind.Limit),
        new(static stats => stats.water, Kind.Limit),
    ];

    private readonly Kind kind;

    private ShownStat(Func<CharacterStats, float> value, Kind kind)
    {
        (Value, this.kind) = (value, kind);
    }

    private enum Kind
    {
        Count,

        /// <summary>A count of which only whole ones exist: a total is cut, as the gauges cut it.</summary>
        Limit,

        /// <summary>A fraction that is shown as a percentage even when it isn't a rate.</summary>
        Chance,
        Measure,
    }

    public Func<CharacterStats, float> Value { get; }

    /// <param name="isRate">The stats are rates, shown as percentages.</param>
    /// <param name="isBonus">Adds a sign.</param>
    public string GetNumber(in CharacterStats stats, bool isRate, bool isBonus)
    {
        float value = Value(stats) * (isRate ? 100 : 1) * (kind == Kind.Chance ? 100 : 1);
        if (kind == Kind.Limit && !isRate && !isBonus)
            value = MathF.Truncate(value);
        string format = kind is Kind.Count or Kind.Limit && !isRate ? "N0" : "N2";
        return isBonus ? value.ToBonusString(format) : value.ToText(format);
    }
}

public static class CharacterStatsExtension
{
    /// <summary>A line for each stat that isn't 0.</summary>
    /// <param name="formatKeys">One for each of <see cref="ShownStat.All"/>.</param>
    /// <param name="texts">Shown beside the lines, also for stats that are 0; there may be none.</param>
    public static string GetText(
        this in CharacterStats stats, bool isRate, bool isBonus, ReadOnlySpan<string> formatKeys,
        ReadOnlySpan<TextWrapper?> texts = default)
    {
        var lines = new StringBuilder();
        for (int i = 0; i < ShownStat.All.Length; i++)
        {
            var stat = ShownStat.All[i];
            string line = string.Format(
                LanguageManager.GetText(formatKeys[i], ""), stat.GetNumber(stats, isRate, isBonus));
            if (stat.Value(stats) != 0)
                lines.Append(lines.Length > 0 ? "\n" : "").Append(line);
            if (i < texts.Length && texts[i] is { } text)
                text.text = line;
        }
        return lines.ToString();
    }
}
