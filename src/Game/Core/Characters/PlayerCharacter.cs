namespace Vantrel.Game.Core;

/// <summary>A class that players choose when they make a character.</summary>
public sealed class PlayerCharacter : BaseCharacter
{
    /// <summary>What it can learn. New characters know it all at level 0.</summary>
    public List<SkillLevel> skillLevels = [];

    // What a new character wears and carries.
    public BaseItem? rightHandEquipItem;
    public BaseItem? leftHandEquipItem;
    public List<BaseItem?> armorItems = [];
    public List<ItemAmount> startItems = [];

    /// <summary>None: the first map of all.</summary>
    public BaseMapInfo? startMap;
    public bool useOverrideStartPosition;
    public Vector3 overrideStartPosition;

    private Dictionary<BaseSkill, short>? cacheSkillLevels;

    public BaseMapInfo? StartMap => startMap ?? GameInstance.MapInfos.Values.FirstOrDefault();

    public Vector3 StartPosition =>
        useOverrideStartPosition ? overrideStartPosition : StartMap?.StartPosition ?? default;

    public override Dictionary<BaseSkill, short> CacheSkillLevels =>
        cacheSkillLevels ??= GameDataHelpers.CombineSkills(skillLevels, null);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddItems(armorItems);
        GameInstance.AddItems([rightHandEquipItem, leftHandEquipItem]);
        GameInstance.AddItems(startItems);
    }
}
