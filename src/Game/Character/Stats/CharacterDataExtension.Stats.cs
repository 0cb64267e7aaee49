namespace Vantrel.Game.Character;

// Uncached sums over the sources that the caller selects, in new tables. Gameplay uses the stat cache instead.
public static partial class CharacterDataExtension
{
    /// <summary>The class's and the learned skill levels, optionally with equipment bonuses.</summary>
    public static Dictionary<BaseSkill, short> GetSkills(this ICharacterData? character, bool sumWithEquipments) =>
        Sum(character, sumWithEquipments, false, null).Skills;

    /// <param name="skills">The passive ones are included, but only together with equipment or buffs.</param>
    public static Dictionary<Attribute, float> GetAttributes(
        this ICharacterData? character, bool sumWithEquipments, bool sumWithBuffs, Dictionary<BaseSkill, short>? skills) =>
        Sum(character, sumWithEquipments, sumWithBuffs, sumWithEquipments || sumWithBuffs ? skills : null,
            attributesOnly: true).Attributes;

    public static Dictionary<DamageElement, float> GetResistances(
        this ICharacterData? character, bool sumWithEquipments, bool sumWithBuffs, Dictionary<BaseSkill, short>? skills) =>
        Sum(character, sumWithEquipments, sumWithBuffs, skills).Resistances;

    public static Dictionary<DamageElement, float> GetArmors(
        this ICharacterData? character, bool sumWithEquipments, bool sumWithBuffs, Dictionary<BaseSkill, short>? skills) =>
        Sum(character, sumWithEquipments, sumWithBuffs, skills).Armors;

    public static Dictionary<DamageElement, MinMaxFloat> GetIncreaseDamages(
        this ICharacterData? character, bool sumWithEquipments, bool sumWithBuffs, Dictionary<BaseSkill, short>? skills) =>
        Sum(character, sumWithEquipments, sumWithBuffs, skills).IncreaseDamages;

    public static CharacterStats GetStats(
        this ICharacterData? character, bool sumWithEquipments, bool sumWithBuffs, Dictionary<BaseSkill, short>? skills) =>
        Sum(character, sumWithEquipments, sumWithBuffs, skills).stats;

    /// <summary>Adds what the worn equipment sets give.</summary>
    /// <param name="combine">False empties the tables and the stats first.</param>
    public static void GetEquipmentSetBonus(
        this ICharacterData character,
        ref CharacterStats bonusStats,
        Dictionary<Attribute, float> bonusAttributes,
        Dictionary<DamageElement, float> bonusResistances,
        Dictionary<DamageElement, float> bonusArmors,
        Dictionary<DamageElement, MinMaxFloat> bonusDamages,
        Dictionary<BaseSkill, short> bonusSkills,
        Dictionary<EquipmentSet, int> equipmentSets,
        bool combine)
    {
        var sums = new CharacterSums
        {
            stats = bonusStats,
            Attributes = bonusAttributes,
            Resistances = bonusResistances,
            Armors = bonusArmors,
            IncreaseDamages = bonusDamages,
            Skills = bonusSkills,
            EquipmentSets = equipmentSets,
        };
        if (!combine)
            sums.Clear();
        sums.SetBase(character);
        sums.AddEquipmentSets(character);
        bonusStats = sums.stats;
    }

    private static CharacterSums Sum(
        ICharacterData? character, bool withEquipments, bool withBuffs, Dictionary<BaseSkill, short>? skills,
        bool attributesOnly = false)
    {
        var sums = new CharacterSums { AttributesOnly = attributesOnly };
        if (character == null)
            return sums;
        sums.AddCharacter(character);
        if (withEquipments)
            sums.AddEquipment(character);
        if (withBuffs)
            sums.AddBuffs(character);
        if (skills != null)
            sums.AddPassiveSkills(skills);
        return sums;
    }
}
