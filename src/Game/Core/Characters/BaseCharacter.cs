namespace Vantrel.Game.Core;

/// <summary>The base values of a player class or a monster kind, by level.</summary>
public abstract class BaseCharacter : BaseGameData
{
    public CharacterStatsIncremental stats;
    public List<AttributeIncremental> attributes = [];
    public List<ResistanceIncremental> resistances = [];
    public List<ArmorIncremental> armors = [];

    public virtual CharacterStatsIncremental Stats => stats;

    public virtual List<AttributeIncremental> Attributes => attributes;

    public virtual List<ResistanceIncremental> Resistances => resistances;

    public virtual List<ArmorIncremental> Armors => armors;

    /// <summary>The skills that it can have.</summary>
    public abstract Dictionary<BaseSkill, short> CacheSkillLevels { get; }

    public CharacterStats GetCharacterStats(short level) => Stats.GetCharacterStats(level);

    public Dictionary<Attribute, float> GetCharacterAttributes(short level) =>
        GameDataHelpers.CombineAttributes(Attributes, null, level, 1);

    public Dictionary<DamageElement, float> GetCharacterResistances(short level) =>
        GameDataHelpers.CombineResistances(Resistances, null, level, 1);

    public Dictionary<DamageElement, float> GetCharacterArmors(short level) =>
        GameDataHelpers.CombineArmors(Armors, null, level, 1);

    public override void PrepareRelatesData() => GameInstance.AddSkills(CacheSkillLevels.Keys);
}
