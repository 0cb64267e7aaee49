namespace Vantrel.Game.Core;

/// <summary>Kinds of items, such as those that may be dismantled.</summary>
public struct ItemTypeFilter
{
    public bool includeJunk;
    public bool includeArmor;
    public bool includeWeapon;
    public bool includeShield;
    public bool includePotion;
    public bool includeAmmo;
    public bool includeBuilding;
    public bool includePet;
    public bool includeSocketEnhancer;
    public bool includeMount;
    public bool includeSkill;

    public readonly bool Filter(CharacterItem? characterItem) => false; // not built yet

    public readonly List<CharacterItem> Filters(IEnumerable<CharacterItem> characterItems)
    {
        var passed = new List<CharacterItem>();
        foreach (var characterItem in characterItems)
        {
            if (Filter(characterItem))
                passed.Add(characterItem);
        }
        return passed;
    }
}
