namespace Vantrel.Game.Character;

// The bonuses of one piece of equipment and its sockets, in new tables; null for other items. The stat cache doesn't
// use these: CharacterSums adds straight into its own tables.
public partial class CharacterItem
{
    public CharacterStats GetIncreaseStats() => GetEquipmentItem().GetIncreaseStats(level);

    public CharacterStats GetIncreaseStatsRate() => GetEquipmentItem().GetIncreaseStatsRate(level);

    public Dictionary<Attribute, float>? GetIncreaseAttributes() => GetEquipmentItem()?.GetIncreaseAttributes(level);

    public Dictionary<Attribute, float>? GetIncreaseAttributesRate() => GetEquipmentItem()?.GetIncreaseAttributesRate(level);

    public Dictionary<DamageElement, float>? GetIncreaseResistances() => GetEquipmentItem()?.GetIncreaseResistances(level);

    public Dictionary<DamageElement, float>? GetIncreaseArmors() => GetEquipmentItem()?.GetIncreaseArmors(level);

    public Dictionary<DamageElement, MinMaxFloat>? GetIncreaseDamages() => GetEquipmentItem()?.GetIncreaseDamages(level);

    public Dictionary<BaseSkill, short>? GetIncreaseSkills() => GetEquipmentItem()?.GetIncreaseSkills();

    public CharacterStats GetSocketsIncreaseStats() =>
        GetSocketEffects().Aggregate(CharacterStats.Empty, static (sum, effect) => sum + effect.stats);

    public CharacterStats GetSocketsIncreaseStatsRate() =>
        GetSocketEffects().Aggregate(CharacterStats.Empty, static (sum, effect) => sum + effect.statsRate);

    public Dictionary<Attribute, float>? GetSocketsIncreaseAttributes() =>
        SumSockets<Attribute, float>(static (effect, sum) => GameDataHelpers.CombineAttributes(effect.attributes, sum, 1));

    public Dictionary<Attribute, float>? GetSocketsIncreaseAttributesRate() =>
        SumSockets<Attribute, float>(static (effect, sum) =>
            GameDataHelpers.CombineAttributes(effect.attributesRate, sum, 1));

    public Dictionary<DamageElement, float>? GetSocketsIncreaseResistances() =>
        SumSockets<DamageElement, float>(static (effect, sum) =>
            GameDataHelpers.CombineResistances(effect.resistances, sum, 1));

    public Dictionary<DamageElement, float>? GetSocketsIncreaseArmors() =>
        SumSockets<DamageElement, float>(static (effect, sum) => GameDataHelpers.CombineArmors(effect.armors, sum, 1));

    public Dictionary<DamageElement, MinMaxFloat>? GetSocketsIncreaseDamages() =>
        SumSockets<DamageElement, MinMaxFloat>(static (effect, sum) =>
            GameDataHelpers.CombineDamages(effect.damages, sum, 1));

    public Dictionary<BaseSkill, short>? GetSocketsIncreaseSkills() =>
        SumSockets<BaseSkill, short>(static (effect, sum) => GameDataHelpers.CombineSkills(effect.skills, sum));

    /// <summary>Null for an empty socket or an unknown enhancer.</summary>
    internal static EquipmentBonus? FindSocketEffect(int enhancerId) =>
        GameInstance.Items.GetValueOrDefault(enhancerId) is ISocketEnhancerItem found && found.IsSocketEnhancer()
            ? found.SocketEnhanceEffect
            : null;

    private IEnumerable<EquipmentBonus> GetSocketEffects() =>
        GetEquipmentItem() == null ? [] : Sockets.Select(FindSocketEffect).OfType<EquipmentBonus>();

    /// <summary>Null for non-equipment, and for equipment without sockets.</summary>
    private Dictionary<TKey, TValue>? SumSockets<TKey, TValue>(Action<EquipmentBonus, Dictionary<TKey, TValue>> add)
        where TKey : notnull
    {
        if (GetEquipmentItem() == null || Sockets.Count == 0)
            return null;
        var sum = new Dictionary<TKey, TValue>();
        foreach (var effect in GetSocketEffects())
            add(effect, sum);
        return sum;
    }
}
