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

    public readonly bool Filter(CharacterItem? characterItem) => characterItem?.GetItem()?.ItemType switch
    {
        ItemType.Junk => includeJunk,
        ItemType.Armor => includeArmor,
        ItemType.Weapon => includeWeapon,
        ItemType.Shield => includeShield,
        ItemType.Potion => includePotion,
        ItemType.Ammo => includeAmmo,
        ItemType.Building => includeBuilding,
        ItemType.Pet => includePet,
        ItemType.SocketEnhancer => includeSocketEnhancer,
        ItemType.Mount => includeMount,
        ItemType.Skill => includeSkill,
        _ => false,
    };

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
