namespace Vantrel.Game.Core;

/// <summary>A class that players choose when they make a character.</summary>
public class PlayerCharacter : BaseCharacter
{
    /// <summary>What it can learn. New characters know it all at level 0.</summary>
    public List<SkillLevel> skillLevels = [];

    // What a new character wears and carries.
    public BaseItem? rightHandEquipItem;
    public BaseItem? leftHandEquipItem;
    public List<BaseItem?> armorItems = [];
    public List<ItemAmount> startItems = [];

    /// <summary>Defaults to the first registered map.</summary>
    public BaseMapInfo? startMap;
    public bool useOverrideStartPosition;
    public Vector3 overrideStartPosition;

    public BaseMapInfo? StartMap => startMap ?? GameInstance.MapInfos.Values.FirstOrDefault();

    public Vector3 StartPosition =>
        useOverrideStartPosition ? overrideStartPosition : StartMap?.StartPosition ?? default;

    public override Dictionary<BaseSkill, short> CacheSkillLevels =>
        field ??= GameDataHelpers.CombineSkills(skillLevels, null);

    /// <summary>Removes starting equipment that can't be equipped; logs a warning for the hands.</summary>
    public override bool Validate()
    {
        var rightHand = rightHandEquipItem as IWeaponItem;
        bool hasWeapon = rightHandEquipItem.IsWeapon();
        string? rightFault = rightHandEquipItem != null && !hasWeapon ? "Right hand equipment is not weapon" : null;
        string? leftFault = leftHandEquipItem == null ? null : GetLeftHandFault(hasWeapon ? rightHand : null);
        if (rightFault != null)
            rightHandEquipItem = null;
        if (leftFault != null)
            leftHandEquipItem = null;
        foreach (string fault in new[] { rightFault, leftFault }.OfType<string>())
            NetLog.Warning(this, fault);
        return ClearDoubledArmor() || rightFault != null || leftFault != null;
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddItems(armorItems);
        GameInstance.AddItems([rightHandEquipItem, leftHandEquipItem]);
        GameInstance.AddItems(startItems);
    }

    private string? GetLeftHandFault(IWeaponItem? rightHand)
    {
        bool isWeapon = leftHandEquipItem.IsWeapon();
        if (!isWeapon && !leftHandEquipItem.IsShield())
            return "Left hand equipment is not weapon or shield";
        if (!isWeapon)
            return rightHand is { EquipType: WeaponItemEquipType.TwoHand }
                ? "Cannot set left hand equipment because it's equipping two hand weapon"
                : null;
        if (rightHand != null && rightHand.EquipType != WeaponItemEquipType.OneHandCanDual)
            return "Cannot set left hand equipment because it's equipping one hand weapon which cannot equip dual";
        return ((IWeaponItem)leftHandEquipItem!).EquipType != WeaponItemEquipType.OneHandCanDual
            ? "Left hand weapon cannot be OneHand or TwoHand"
            : null;
    }

    /// <summary>Keeps the first piece of armour for each equip position.</summary>
    private bool ClearDoubledArmor()
    {
        var positions = new HashSet<string>();
        int count = armorItems.RemoveAll(item => !item.IsArmor() || !positions.Add(((IArmorItem)item!).EquipPosition));
        return count > 0;
    }
}
