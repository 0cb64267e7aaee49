namespace Vantrel.Game.Core;

/// <summary>Something characters learn by levels and use.</summary>
public abstract class BaseSkill : BaseGameData
{
    /// <summary>Below 1: no limit.</summary>
    public short maxLevel = 1;

    /// <summary>Share of the walking speed while it is in use; without it the user stands still.</summary>
    public float moveSpeedRateWhileUsingSkill;
    public IncrementalFloat castDuration;
    public bool canBeInterruptedWhileCasting;

    /// <summary>None: any weapon will do.</summary>
    public List<WeaponType> availableWeapons = [];
    public IncrementalInt consumeMp;
    public IncrementalFloat coolDownDuration;

    public abstract bool IsAttack { get; }

    /// <summary>Per element; an element that none of the records names is the game's default one.</summary>
    public Dictionary<DamageElement, MinMaxFloat> GetAttackDamages(
        IReadOnlyDictionary<Attribute, float> attributes, short skillLevel)
    {
        var damages = new Dictionary<DamageElement, MinMaxFloat>();
        if (!IsAttack)
            return damages;
        foreach (var (element, amount) in GetDamageAmounts(attributes, skillLevel))
        {
            if ((element ?? GameInstance.Singleton.defaultDamageElement) is { } damageElement)
                damages[damageElement] = damages.GetValueOrDefault(damageElement) + amount;
        }
        return damages;
    }

    public override void PrepareRelatesData()
    {
        foreach (var weaponType in availableWeapons)
            GameTables.Add(GameInstance.Tables.WeaponTypes, weaponType);
    }

    protected abstract IEnumerable<(DamageElement? Element, MinMaxFloat Amount)> GetDamageAmounts(
        IReadOnlyDictionary<Attribute, float> attributes, short skillLevel);
}
