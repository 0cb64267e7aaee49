using System.Runtime.InteropServices;

namespace Vantrel.Game.Core;

/// <summary>
/// Sums lists of amounts from content into tables with one total per key. Each method changes and returns the target table,
/// or creates one when that is null.
/// </summary>
public static class GameDataHelpers
{
    private static DamageElement DefaultElement => GameInstance.Singleton.DefaultDamageElement;

    // Add one key and amount.

    public static Dictionary<DamageElement, MinMaxFloat> CombineDamages(
        Dictionary<DamageElement, MinMaxFloat>? target, DamageElement? element, MinMaxFloat amount) =>
        Add(target, element ?? DefaultElement, amount);

    public static Dictionary<DamageElement, float> CombineDamageInflictions(
        Dictionary<DamageElement, float>? target, DamageElement? element, float rate) =>
        Add(target, element ?? DefaultElement, rate);

    public static Dictionary<Attribute, float> CombineAttributes(
        Dictionary<Attribute, float>? target, Attribute? attribute, float amount) => Add(target, attribute, amount);

    public static Dictionary<Currency, int> CombineCurrencies(
        Dictionary<Currency, int>? target, Currency? currency, int amount) => Add(target, currency, amount);

    public static Dictionary<DamageElement, float> CombineResistances(
        Dictionary<DamageElement, float>? target, DamageElement? element, float amount) => Add(target, element, amount);

    public static Dictionary<DamageElement, float> CombineArmors(
        Dictionary<DamageElement, float>? target, DamageElement? element, float amount) => Add(target, element, amount);

    public static Dictionary<BaseSkill, short> CombineSkills(
        Dictionary<BaseSkill, short>? target, BaseSkill? skill, short level) => Add(target, skill, level);

    public static Dictionary<BaseItem, short> CombineItems(
        Dictionary<BaseItem, short>? target, BaseItem? item, short amount) => Add(target, item, amount);

    // Add one table to another.

    public static Dictionary<DamageElement, MinMaxFloat> CombineDamages(
        Dictionary<DamageElement, MinMaxFloat>? target, Dictionary<DamageElement, MinMaxFloat>? source) =>
        Add(target, source);

    public static Dictionary<DamageElement, float> CombineDamageInflictions(
        Dictionary<DamageElement, float>? target, Dictionary<DamageElement, float>? source) => Add(target, source);

    public static Dictionary<Attribute, float> CombineAttributes(
        Dictionary<Attribute, float>? target, Dictionary<Attribute, float>? source) => Add(target, source);

    public static Dictionary<DamageElement, float> CombineResistances(
        Dictionary<DamageElement, float>? target, Dictionary<DamageElement, float>? source) => Add(target, source);

    public static Dictionary<DamageElement, float> CombineArmors(
        Dictionary<DamageElement, float>? target, Dictionary<DamageElement, float>? source) => Add(target, source);

    public static Dictionary<BaseSkill, short> CombineSkills(
        Dictionary<BaseSkill, short>? target, Dictionary<BaseSkill, short>? source) => Add(target, source);

    public static Dictionary<BaseItem, short> CombineItems(
        Dictionary<BaseItem, short>? target, Dictionary<BaseItem, short>? source) => Add(target, source);

    /// <summary>Leaves only what both tables hold, each amount times its multiplier.</summary>
    public static Dictionary<Attribute, float> MultiplyAttributes(
        Dictionary<Attribute, float>? target, Dictionary<Attribute, float>? multipliers)
    {
        target ??= [];
        foreach (var (attribute, amount) in target)
        {
            if (multipliers != null && multipliers.TryGetValue(attribute, out float multiplier))
                target[attribute] = amount * multiplier;
            else
                target.Remove(attribute);
        }
        return target;
    }

    // Add a content list, at a level and a rate.

    public static Dictionary<DamageElement, MinMaxFloat> CombineDamages(
        List<DamageAmount>? source, Dictionary<DamageElement, MinMaxFloat>? target, float rate) =>
        AddAll(source, target, 1, rate, static (entry, _, rate) => MakeDamage(entry, rate, 0));

    public static Dictionary<DamageElement, MinMaxFloat> CombineDamages(
        List<DamageIncremental>? source, Dictionary<DamageElement, MinMaxFloat>? target, short level, float rate) =>
        AddAll(source, target, level, rate, static (entry, level, rate) => MakeDamage(entry, level, rate, 0));

    public static Dictionary<DamageElement, float> CombineDamageInflictions(
        List<DamageInflictionIncremental>? source, Dictionary<DamageElement, float>? target, short level) =>
        AddAll(source, target, level, 1, static (entry, level, _) => MakeDamageInfliction(entry, level));

    public static Dictionary<Attribute, float> CombineAttributes(
        List<AttributeAmount>? source, Dictionary<Attribute, float>? target, float rate) =>
        AddAll(source, target, 1, rate, static (entry, _, rate) => MakeAttribute(entry, rate));

    public static Dictionary<Attribute, float> CombineAttributes(
        List<AttributeIncremental>? source, Dictionary<Attribute, float>? target, short level, float rate) =>
        AddAll(source, target, level, rate, static (entry, level, rate) => MakeAttribute(entry, level, rate));

    public static Dictionary<Attribute, float> CombineDamageEffectivenessAttributes(
        List<DamageEffectivenessAttribute>? source, Dictionary<Attribute, float>? target) =>
        AddAll(source, target, 1, 1, static (entry, _, _) => (entry.attribute, entry.effectiveness));

    public static Dictionary<Currency, int> CombineCurrencies(
        List<CurrencyAmount>? source, Dictionary<Currency, int>? target) =>
        AddAll(source, target, 1, 1, static (entry, _, _) => MakeCurrency(entry));

    public static Dictionary<DamageElement, float> CombineResistances(
        List<ResistanceAmount>? source, Dictionary<DamageElement, float>? target, float rate) =>
        AddAll(source, target, 1, rate, static (entry, _, rate) => MakeResistance(entry, rate));

    public static Dictionary<DamageElement, float> CombineResistances(
        List<ResistanceIncremental>? source, Dictionary<DamageElement, float>? target, short level, float rate) =>
        AddAll(source, target, level, rate, static (entry, level, rate) => MakeResistance(entry, level, rate));

    public static Dictionary<DamageElement, float> CombineArmors(
        List<ArmorAmount>? source, Dictionary<DamageElement, float>? target, float rate) =>
        AddAll(source, target, 1, rate, static (entry, _, rate) => MakeArmor(entry, rate));

    public static Dictionary<DamageElement, float> CombineArmors(
        List<ArmorIncremental>? source, Dictionary<DamageElement, float>? target, short level, float rate) =>
        AddAll(source, target, level, rate, static (entry, level, rate) => MakeArmor(entry, level, rate));

    public static Dictionary<BaseSkill, short> CombineSkills(
        List<SkillLevel>? source, Dictionary<BaseSkill, short>? target) =>
        AddAll(source, target, 1, 1, static (entry, _, _) => MakeSkill(entry));

    public static Dictionary<BaseSkill, short> CombineSkills(
        List<MonsterSkill>? source, Dictionary<BaseSkill, short>? target) =>
        AddAll(source, target, 1, 1, static (entry, _, _) => MakeSkill(entry));

    public static Dictionary<BaseItem, short> CombineItems(
        List<ItemAmount>? source, Dictionary<BaseItem, short>? target) =>
        AddAll(source, target, 1, 1, static (entry, _, _) => MakeItem(entry));

    // One entry at a level and a rate.

    /// <param name="effectiveness">Added to both ends, after the rate.</param>
    public static (DamageElement Element, MinMaxFloat Amount) MakeDamage(
        DamageAmount source, float rate, float effectiveness) =>
        (source.damageElement ?? DefaultElement, source.amount * rate + effectiveness);

    /// <param name="effectiveness">Added to both ends, after the rate.</param>
    public static (DamageElement Element, MinMaxFloat Amount) MakeDamage(
        DamageIncremental source, short level, float rate, float effectiveness) =>
        (source.damageElement ?? DefaultElement, source.amount.GetAmount(level) * rate + effectiveness);

    public static (DamageElement Element, float Rate) MakeDamageInfliction(DamageInflictionAmount source) =>
        (source.damageElement ?? DefaultElement, source.rate);

    public static (DamageElement Element, float Rate) MakeDamageInfliction(
        DamageInflictionIncremental source, short level) =>
        (source.damageElement ?? DefaultElement, source.rate.GetAmount(level));

    public static (DamageElement Element, float Amount) MakeResistance(ResistanceAmount source, float rate) =>
        (source.damageElement ?? DefaultElement, source.amount * rate);

    public static (DamageElement Element, float Amount) MakeResistance(
        ResistanceIncremental source, short level, float rate) =>
        (source.damageElement ?? DefaultElement, source.amount.GetAmount(level) * rate);

    public static (DamageElement Element, float Amount) MakeArmor(ArmorAmount source, float rate) =>
        (source.damageElement ?? DefaultElement, source.amount * rate);

    public static (DamageElement Element, float Amount) MakeArmor(ArmorIncremental source, short level, float rate) =>
        (source.damageElement ?? DefaultElement, source.amount.GetAmount(level) * rate);

    public static (Attribute? Attribute, float Amount) MakeAttribute(AttributeAmount source, float rate) =>
        source.attribute == null ? default : (source.attribute, source.amount * rate);

    public static (Attribute? Attribute, float Amount) MakeAttribute(AttributeIncremental source, short level, float rate) =>
        source.attribute == null ? default : (source.attribute, source.amount.GetAmount(level) * rate);

    public static (Currency? Currency, int Amount) MakeCurrency(CurrencyAmount source) =>
        source.currency == null ? default : (source.currency, source.amount);

    public static (BaseSkill? Skill, short Level) MakeSkill(SkillLevel source) =>
        source.skill == null ? default : (source.skill, source.level);

    public static (BaseSkill? Skill, short Level) MakeSkill(MonsterSkill source) =>
        source.skill == null ? default : (source.skill, source.level);

    public static (BaseItem? Item, short Amount) MakeItem(ItemAmount source) =>
        source.item == null ? default : (source.item, source.amount);

    // Totals computed from a table.

    /// <summary>The damage that a character's attributes add to an attack.</summary>
    public static float GetEffectivenessDamage(Dictionary<Attribute, float>? effectivenesses, ICharacterData? character)
    {
        float damage = 0;
        if (effectivenesses == null || character.GetCaches() is not { } caches)
            return damage;
        foreach (var (attribute, effectiveness) in effectivenesses)
            damage += effectiveness * caches.Attributes.GetValueOrDefault(attribute);
        return damage;
    }

    public static CharacterStats GetStatsFromAttributes(Dictionary<Attribute, float>? attributes)
    {
        var stats = default(CharacterStats);
        if (attributes == null)
            return stats;
        foreach (var (attribute, amount) in attributes)
            stats += attribute.GetStats(amount);
        return stats;
    }

    public static MinMaxFloat GetSumDamages(Dictionary<DamageElement, MinMaxFloat>? damages)
    {
        var sum = default(MinMaxFloat);
        if (damages == null)
            return sum;
        foreach (var amount in damages.Values)
            sum += amount;
        return sum;
    }

    private static Dictionary<TKey, TAmount> Add<TKey, TAmount>(
        Dictionary<TKey, TAmount>? target, TKey? key, TAmount amount)
        where TKey : class where TAmount : IAdditionOperators<TAmount, TAmount, TAmount>
    {
        target ??= [];
        if (key == null)
            return target;
        ref var sum = ref CollectionsMarshal.GetValueRefOrAddDefault(target, key, out _);
        sum = unchecked(sum! + amount);
        return target;
    }

    private static Dictionary<TKey, TAmount> Add<TKey, TAmount>(
        Dictionary<TKey, TAmount>? target, Dictionary<TKey, TAmount>? source)
        where TKey : class where TAmount : IAdditionOperators<TAmount, TAmount, TAmount>
    {
        target ??= [];
        if (source == null)
            return target;
        foreach (var (key, amount) in source)
            Add(target, key, amount);
        return target;
    }

    private static Dictionary<TKey, TAmount> AddAll<TEntry, TKey, TAmount>(
        List<TEntry>? source, Dictionary<TKey, TAmount>? target, short level, float rate,
        Func<TEntry, short, float, (TKey?, TAmount)> make)
        where TKey : class where TAmount : IAdditionOperators<TAmount, TAmount, TAmount>
    {
        target ??= [];
        if (source == null)
            return target;
        foreach (var entry in source)
        {
            var (key, amount) = make(entry, level, rate);
            Add(target, key, amount);
        }
        return target;
    }
}
