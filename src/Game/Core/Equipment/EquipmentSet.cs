namespace Vantrel.Game.Core;

/// <summary>Pieces that give more when they are worn together.</summary>
public class EquipmentSet : BaseGameData
{
    /// <summary>The first bonus needs two pieces, each further bonus one piece more.</summary>
    public List<EquipmentBonus> effects = [];

    public override void PrepareRelatesData()
    {
        foreach (var effect in effects)
            effect.PrepareRelatesData();
    }
}

/// <summary>What a set or a socketed enhancer adds to its wearer.</summary>
public sealed class EquipmentBonus
{
    public CharacterStats stats;

    /// <summary>Shares of the wearer's own stats.</summary>
    public CharacterStats statsRate;
    public List<AttributeAmount> attributes = [];

    /// <summary>Shares of the wearer's own attributes.</summary>
    public List<AttributeAmount> attributesRate = [];
    public List<ResistanceAmount> resistances = [];
    public List<ArmorAmount> armors = [];
    public List<DamageAmount> damages = [];
    public List<SkillLevel> skills = [];

    public void PrepareRelatesData()
    {
        GameInstance.AddDamageElements(damages);
        GameInstance.AddSkills(skills);
    }
}
