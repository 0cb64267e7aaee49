namespace Vantrel.Game.Core;

/// <summary>
/// All kinds of items in one, chosen by <see cref="itemType"/>, which decides what of the rest counts. Only it can raise or
/// reset attributes and skills.
/// </summary>
public class Item : BaseEquipmentItem,
    IAmmoItem, IArmorItem, IShieldItem, IWeaponItem, IPotionItem, IBuildingItem, IPetItem, IMountItem, ISkillItem,
    ISocketEnhancerItem
{
    public LegacyItemType itemType;
    public ArmorType? armorType;
    public ArmorIncremental armorAmount;
    public WeaponType? weaponType;
    public DamageIncremental damageAmount;

    /// <summary>Damage to harvestables, such as trees and ore.</summary>
    public IncrementalMinMaxFloat harvestDamageAmount;

    /// <summary>At 0 the attacker stands still.</summary>
    public float moveSpeedRateWhileAttacking;

    /// <summary>Shots between two reloads. 0: each comes straight from the bag.</summary>
    public short ammoCapacity;
    public BaseWeaponAbility? weaponAbility;
    public CrosshairSetting crosshairSetting = new()
    {
        expandPerFrameWhileMoving = 3,
        expandPerFrameWhileAttacking = 5,
        shrinkPerFrame = 8,
        minSpread = 10,
        maxSpread = 50,
    };
    public FireType fireType;
    public Vector2 fireStagger;
    public byte fireSpread;

    /// <summary>What it looks like in the left hand.</summary>
    public List<EquipmentModel> subEquipmentModels = [];
    public Buff buff = new();
    public AmmoType? ammoType;
    public BuildingEntity? buildingEntity;
    public BaseMonsterCharacterEntity? petEntity;
    public EquipmentBonus socketEnhanceEffect = new();
    public VehicleEntity? mountEntity;

    /// <summary>What an <see cref="LegacyItemType.AttributeIncrease"/> adds.</summary>
    public AttributeAmount attributeAmount;

    /// <summary>What a skill item uses, or a <see cref="LegacyItemType.SkillLearn"/> teaches.</summary>
    public SkillLevel skillLevel;

    /// <summary>Items that raise or reset attributes or skills count as potions.</summary>
    public override ItemType ItemType => itemType switch
    {
        <= LegacyItemType.Mount => (ItemType)itemType,
        LegacyItemType.Skill => ItemType.Skill,
        <= LegacyItemType.SkillReset => ItemType.Potion,
        _ => ItemType.Junk,
    };

    public override string TypeTitle => itemType switch
    {
        LegacyItemType.Armor => ArmorType.Title,
        LegacyItemType.Weapon => WeaponType.Title,
        > LegacyItemType.SkillReset => LanguageManager.GetUnknowTitle(),
        _ => base.TypeTitle,
    };

    public virtual ArmorType ArmorType => armorType ?? GameInstance.Singleton.DefaultArmorType;

    public virtual string EquipPosition => ArmorType.Id;

    public virtual ArmorIncremental ArmorAmount => armorAmount;

    public virtual WeaponType WeaponType => weaponType ?? GameInstance.Singleton.DefaultWeaponType;

    public virtual WeaponItemEquipType EquipType => WeaponType.equipType;

    public virtual List<EquipmentModel> OffHandEquipmentModels => subEquipmentModels;

    public virtual DamageIncremental DamageAmount => damageAmount;

    public virtual IncrementalMinMaxFloat HarvestDamageAmount => harvestDamageAmount;

    public virtual float MoveSpeedRateWhileAttacking => moveSpeedRateWhileAttacking;

    public virtual short AmmoCapacity => ammoCapacity;

    public virtual BaseWeaponAbility? WeaponAbility => weaponAbility;

    public virtual CrosshairSetting CrosshairSetting => crosshairSetting;

    public virtual FireType FireType => fireType;

    public virtual Vector2 FireStagger => fireStagger;

    public virtual byte FireSpread => fireSpread;

    public virtual Buff Buff => buff;

    public virtual AmmoType? AmmoType => ammoType;

    public virtual BuildingEntity? BuildingEntity => buildingEntity;

    public virtual BaseMonsterCharacterEntity? PetEntity => petEntity;

    public virtual VehicleEntity? MountEntity => mountEntity;

    public virtual BaseSkill? UsingSkill => skillLevel.skill;

    public virtual short UsingSkillLevel => skillLevel.level;

    public virtual EquipmentBonus SocketEnhanceEffect => socketEnhanceEffect;

    public virtual bool HasCustomAimControls => itemType switch
    {
        LegacyItemType.Building => true,
        LegacyItemType.Skill => skillLevel.skill is { HasCustomAimControls: true },
        _ => false,
    };

    /// <summary>The unarmed weapon when content names none.</summary>
    public static Item GenerateDefaultItem(WeaponType weaponType)
    {
        var blow = new IncrementalMinMaxFloat { baseAmount = new MinMaxFloat(1, 1) };
        return new Item
        {
            Name = GameDataConst.DEFAULT_WEAPON_ID,
            title = GameDataConst.DEFAULT_WEAPON_TITLE,
            itemType = LegacyItemType.Weapon,
            weaponType = weaponType,
            damageAmount = new DamageIncremental { amount = blow },
            harvestDamageAmount = blow,
        };
    }

    public virtual void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem)
    {
        if (itemType == LegacyItemType.Potion)
            UsePotion(characterEntity, itemIndex, characterItem);
        else if (itemType == LegacyItemType.Pet)
            UsePet(characterEntity, itemIndex, characterItem);
        else if (itemType == LegacyItemType.Mount)
            UseMount(characterEntity, MountEntity, characterItem);
        else if (characterEntity is BasePlayerCharacterEntity player && player.CanUseItem())
            UseBook(player, itemIndex);
    }

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => itemType switch
    {
        LegacyItemType.Building => BasePlayerCharacterController.Singleton?.UpdateBuildAimControls(aimAxes, BuildingEntity),
        LegacyItemType.Skill => this.skillLevel.skill?.UpdateAimControls(aimAxes, this.skillLevel.level),
        _ => null,
    };

    public virtual void FinishAimControls(bool isCancel)
    {
        if (itemType == LegacyItemType.Building)
            BasePlayerCharacterController.Singleton?.FinishBuildAimControls(isCancel);
        else if (itemType == LegacyItemType.Skill)
            skillLevel.skill?.FinishAimControls(isCancel);
    }

    public override void PrepareRelatesData()
    {
        GameInstance.AddArmorTypes([armorType]);
        GameInstance.AddWeaponTypes([weaponType]);
        GameInstance.AddBuildingEntities([BuildingEntity]);
        GameInstance.AddCharacterEntities([PetEntity]);
        GameInstance.AddVehicleEntities([MountEntity]);
        base.PrepareRelatesData();
        GameInstance.AddDamageElements([DamageAmount]);
        GameInstance.AddSkills([skillLevel]);
        SocketEnhanceEffect.PrepareRelatesData();
        GameInstance.AddPoolingWeaponLaunchEffects(OffHandEquipmentModels);
    }

    /// <summary>The item is consumed only if it had an effect.</summary>
    private void UseBook(BasePlayerCharacterEntity player, short itemIndex)
    {
        var gameMessageType = GameMessage.Type.None;
        switch (itemType)
        {
            case LegacyItemType.AttributeIncrease when attributeAmount.attribute is { } attribute:
                player.AddAttribute(out gameMessageType, attribute.DataId, (short)attributeAmount.amount, itemIndex);
                break;
            case LegacyItemType.SkillLearn when skillLevel.skill is { } skill:
                if (!player.AddSkill(out gameMessageType, skill.DataId, skillLevel.level, itemIndex)
                    && gameMessageType == GameMessage.Type.None)
                    gameMessageType = GameMessage.Type.NotMatchCharacterClass;
                break;
            case LegacyItemType.AttributeReset:
                gameMessageType = Answer(player.ResetAttributes(itemIndex));
                break;
            case LegacyItemType.SkillReset:
                gameMessageType = Answer(player.ResetSkills(itemIndex));
                break;
        }
        if (gameMessageType != GameMessage.Type.None)
            player.Notify(gameMessageType);

        static GameMessage.Type Answer(bool isReset) =>
            isReset ? GameMessage.Type.None : GameMessage.Type.NothingToGiveBack;
    }

    public enum LegacyItemType : byte
    {
        Junk = 0,
        Armor = 1,
        Weapon = 2,
        Shield = 3,
        Potion = 4,
        Ammo = 5,
        Building = 6,
        Pet = 7,
        SocketEnhancer = 8,
        Mount = 9,
        AttributeIncrease = 10,
        AttributeReset = 11,
        Skill = 12,
        SkillLearn = 13,
        SkillReset = 14,
    }
}
