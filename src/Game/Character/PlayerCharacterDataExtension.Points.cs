namespace Vantrel.Game.Character;

// Spending and resetting points, and currencies beside gold.
public static partial class PlayerCharacterDataExtension
{
    /// <summary>Raises an attribute if its rules allow it.</summary>
    /// <param name="itemIndex">The item to consume. Below 0 it costs a stat point, which the caller deducts.</param>
    public static bool AddAttribute(
        this IPlayerCharacterData character,
        out GameMessage.Type gameMessageType,
        int dataId,
        short amount = 1,
        int itemIndex = -1)
    {
        gameMessageType = GameMessage.Type.None;
        if (!GameInstance.Attributes.TryGetValue(dataId, out var attribute))
            return false;
        int index = character.IndexOfAttribute(dataId);
        var record = index < 0 ? CharacterAttribute.Create(dataId, 0) : character.Attributes[index];
        if (!attribute.CanIncreaseAmount(character, (short)(record.amount + amount - 1), out gameMessageType, itemIndex < 0)
            || !PayWithItem(character, itemIndex))
            return false;
        record.amount += amount;
        AddOrSet(character.Attributes, record, index);
        return true;
    }

    /// <summary>Raises a skill in the same way, by a skill point or an item.</summary>
    public static bool AddSkill(
        this IPlayerCharacterData character,
        out GameMessage.Type gameMessageType,
        int dataId,
        short level = 1,
        int itemIndex = -1)
    {
        gameMessageType = GameMessage.Type.None;
        if (!GameInstance.Skills.TryGetValue(dataId, out var skill))
            return false;
        int index = character.IndexOfSkill(dataId);
        var record = index < 0 ? CharacterSkill.Create(dataId, 0) : character.Skills[index];
        if (!skill.CanLevelUp(character, (short)(record.level + level - 1), out gameMessageType, itemIndex < 0)
            || !PayWithItem(character, itemIndex))
            return false;
        record.level += level;
        AddOrSet(character.Skills, record, index);
        return true;
    }

    /// <summary>Refunds all attribute points.</summary>
    /// <param name="itemIndex">The item to consume, which stays when no point comes back; below 0 it is free.</param>
    public static bool ResetAttributes(this IPlayerCharacterData character, int itemIndex = -1)
    {
        int spent = character.Attributes.Sum(static attribute => attribute.amount);
        if ((spent == 0 && itemIndex >= 0) || !PayWithItem(character, itemIndex))
            return false;
        character.StatPoint = AddPoints(character.StatPoint, spent);
        character.Attributes.Clear();
        return true;
    }

    /// <summary>Refunds all skill points in the same way.</summary>
    public static bool ResetSkills(this IPlayerCharacterData character, int itemIndex = -1)
    {
        int spent = character.Skills.Sum(static skill => skill.level);
        if ((spent == 0 && itemIndex >= 0) || !PayWithItem(character, itemIndex))
            return false;
        character.SkillPoint = AddPoints(character.SkillPoint, spent);
        character.Skills.Clear();
        return true;
    }

    /// <summary>Adds each amount times the multiplier, rounded up. Balances saturate instead of overflowing.</summary>
    public static void IncreaseCurrencies(
        this IPlayerCharacterData character, IEnumerable<CurrencyAmount>? amounts, float multiplier = 1) =>
        character.ChangeCurrencies(Scale(amounts, multiplier));

    public static void IncreaseCurrencies(
        this IPlayerCharacterData character, IEnumerable<CharacterCurrency>? currencies, float multiplier = 1) =>
        character.IncreaseCurrencies(
            currencies?.Select(record => new CurrencyAmount { currency = record.GetCurrency(), amount = record.amount }),
            multiplier);

    /// <summary>Call <see cref="HasEnoughCurrencies"/> first: this can go below zero.</summary>
    public static void DecreaseCurrencies(
        this IPlayerCharacterData character, IEnumerable<CurrencyAmount>? amounts, float multiplier = 1) =>
        character.ChangeCurrencies(Scale(amounts, multiplier).Select(entry => (entry.DataId, -entry.Amount)));

    public static bool HasEnoughCurrencies(
        this IPlayerCharacterData character, IEnumerable<CurrencyAmount>? amounts, float multiplier = 1) =>
        Scale(amounts, multiplier).GroupBy(static entry => entry.DataId, static entry => entry.Amount).All(prices =>
            character.IndexOfCurrency(prices.Key) is >= 0 and var index
            && character.Currencies[index].amount >= prices.Sum());

    internal static short AddPoints(short points, int more) => (short)Math.Min(points + more, short.MaxValue);

    /// <summary>Computed in decimal, so that 10 times 1.1 rounds up to 11, not to 12.</summary>
    private static IEnumerable<(int DataId, long Amount)> Scale(IEnumerable<CurrencyAmount>? amounts, float multiplier) =>
        from entry in amounts ?? []
        where entry is { currency: not null, amount: not 0 }
        select (entry.currency!.DataId, (long)Math.Ceiling(entry.amount * (decimal)multiplier));

    private static void ChangeCurrencies(this IPlayerCharacterData character, IEnumerable<(int DataId, long Amount)> changes)
    {
        foreach (var (dataId, amount) in changes)
        {
            int index = character.IndexOfCurrency(dataId);
            var record = index < 0 ? CharacterCurrency.Create(dataId, 0) : character.Currencies[index];
            record.amount = (int)Math.Clamp(record.amount + amount, int.MinValue, int.MaxValue);
            AddOrSet(character.Currencies, record, index);
        }
    }

    private static bool PayWithItem(IPlayerCharacterData character, int itemIndex)
    {
        if (itemIndex < 0)
            return true;
        if (!character.DecreaseItemsByIndex(itemIndex, 1))
            return false;
        character.FillEmptySlots();
        return true;
    }

    /// <summary>Writing a changed record back invalidates the stat cache and syncs it to the clients.</summary>
    private static void AddOrSet<T>(IList<T> records, T record, int index)
    {
        if (index < 0)
            records.Add(record);
        else
            records[index] = record;
    }
}
