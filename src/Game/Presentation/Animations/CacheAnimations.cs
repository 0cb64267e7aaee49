namespace Vantrel.Game.Presentation;

/// <summary>What a model plays with one kind of weapon.</summary>
public interface IWeaponAnims
{
    WeaponType? Data { get; }
}

/// <summary>What a model plays for one skill.</summary>
public interface ISkillAnims
{
    BaseSkill? Data { get; }
}

/// <summary>A model's sets by the ids of weapon types and skills. Of two sets for one of them the later counts.</summary>
public sealed class CacheAnimations<TWeaponAnims, TSkillAnims>
    where TWeaponAnims : IWeaponAnims where TSkillAnims : ISkillAnims
{
    public CacheAnimations(IEnumerable<TWeaponAnims> weaponAnimations, IEnumerable<TSkillAnims> skillAnimations)
    {
        foreach (var animations in weaponAnimations)
        {
            if (animations.Data is { } weaponType)
                CacheWeaponAnimations[weaponType.DataId] = animations;
        }
        foreach (var animations in skillAnimations)
        {
            if (animations.Data is { } skill)
                CacheSkillAnimations[skill.DataId] = animations;
        }
    }

    public Dictionary<int, TWeaponAnims> CacheWeaponAnimations { get; } = [];

    public Dictionary<int, TSkillAnims> CacheSkillAnimations { get; } = [];
}
