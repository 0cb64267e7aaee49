namespace Vantrel.Game.Entities;

/// <summary>The game's usual numbers.</summary>
public partial class DefaultGameplayRule : BaseGameplayRule
{
    public short increaseStatPointEachLevel = 5;
    public short increaseSkillPointEachLevel = 1;

    /// <summary>Percent of the experience that the next level needs.</summary>
    public float expLostPercentageWhenDeath = 2;
    public float staminaRecoveryPerSeconds = 5;

    /// <summary>While sprinting.</summary>
    public float staminaDecreasePerSeconds = 5;
    public float moveSpeedRateWhileSprinting = 1.5f;
    public float moveSpeedRateWhileWalking = 0.5f;
    public float moveSpeedRateWhileCrouching = 0.35f;
    public float moveSpeedRateWhileCrawling = 0.15f;
    public float moveSpeedRateWhileSwimming = 0.5f;
    public int hungryWhenFoodLowerThan = 40;
    public int thirstyWhenWaterLowerThan = 40;
    public float foodDecreasePerSeconds = 4;
    public float waterDecreasePerSeconds = 2;

    // Shares of the most HP and MP that a character can have.
    public float hpRecoveryRatePerSeconds = 0.05f;
    public float mpRecoveryRatePerSeconds = 0.05f;
    public float hpDecreaseRatePerSecondsWhenHungry = 0.05f;
    public float mpDecreaseRatePerSecondsWhenHungry = 0.05f;
    public float hpDecreaseRatePerSecondsWhenThirsty = 0.05f;
    public float mpDecreaseRatePerSecondsWhenThirsty = 0.05f;

    // Wear of each hit.
    public float normalDecreaseWeaponDurability = 0.5f;
    public float normalDecreaseShieldDurability = 0.5f;
    public float normalDecreaseArmorDurability = 0.1f;
    public float blockedDecreaseWeaponDurability = 0.5f;
    public float blockedDecreaseShieldDurability = 0.75f;
    public float blockedDecreaseArmorDurability = 0.15f;
    public float criticalDecreaseWeaponDurability = 0.75f;
    public float criticalDecreaseShieldDurability = 0.5f;
    public float criticalDecreaseArmorDurability = 0.15f;
    public float missDecreaseWeaponDurability;
    public float missDecreaseShieldDurability;
    public float missDecreaseArmorDurability;

    public bool alwaysHitWhenCriticalOccurs = true;

    /// <summary>Shorter falls do no harm.</summary>
    public float fallDamageMinDistance = 5;

    /// <summary>A fall this long takes all HP; it must be the greater one.</summary>
    public float fallDamageMaxDistance = 20;
    public bool recoverHpWhenLevelUp;
    public bool recoverMpWhenLevelUp;
    public bool recoverFoodWhenLevelUp;
    public bool recoverWaterWhenLevelUp;
    public bool recoverStaminaWhenLevelUp;

    public override float GetExpLostPercentageWhenDeath(BaseCharacterEntity character) =>
        character is BaseMonsterCharacterEntity ? 0 : expLostPercentageWhenDeath;

    public override float GetSprintMoveSpeedRate(BaseGameEntity gameEntity) => moveSpeedRateWhileSprinting;

    public override float GetWalkMoveSpeedRate(BaseGameEntity gameEntity) => moveSpeedRateWhileWalking;

    public override float GetCrouchMoveSpeedRate(BaseGameEntity gameEntity) => moveSpeedRateWhileCrouching;

    public override float GetCrawlMoveSpeedRate(BaseGameEntity gameEntity) => moveSpeedRateWhileCrawling;

    public override float GetSwimMoveSpeedRate(BaseGameEntity gameEntity) => moveSpeedRateWhileSwimming;

    /// <summary>Of the bag, of what is worn and of what the hands hold.</summary>
    public override float GetTotalWeight(ICharacterData character, in CharacterStats stats)
    {
        float weight = character.EquipItems.GetTotalItemWeight() + character.NonEquipItems.GetTotalItemWeight();
        var weapons = character.EquipWeapons;
        if (weapons.NotEmptyRightHandSlot())
            weight += weapons.rightHand.GetItem()!.Weight;
        if (weapons.NotEmptyLeftHandSlot())
            weight += weapons.leftHand.GetItem()!.Weight;
        return weight;
    }

    public override float GetLimitWeight(ICharacterData character, in CharacterStats stats) => stats.weightLimit;

    public override short GetTotalSlot(ICharacterData character, in CharacterStats stats) =>
        character.NonEquipItems.GetTotalItemSlot();

    public override short GetLimitSlot(ICharacterData character, in CharacterStats stats) =>
        (short)(stats.slotLimit + GameInstance.Singleton.baseSlotLimit);
}
