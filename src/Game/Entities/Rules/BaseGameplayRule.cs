namespace Vantrel.Game.Entities;

/// <summary>The numbers behind fights, upkeep, rewards and prices. A game may bring its own.</summary>
public abstract class BaseGameplayRule : DataAsset
{
    public abstract bool RandomAttackHitOccurs(
        BaseCharacterEntity? attacker, BaseCharacterEntity damageReceiver, out bool isCritical, out bool isBlocked);

    public abstract float GetHitChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver);

    public abstract float GetCriticalChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver);

    public abstract float GetCriticalDamage(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage);

    public abstract float GetBlockChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver);

    public abstract float GetBlockDamage(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage);

    public abstract float GetDamageReducedByResistance(
        Dictionary<DamageElement, float> damageReceiverResistances, Dictionary<DamageElement, float> damageReceiverArmors,
        float damageAmount, DamageElement? damageElement);

    public abstract float GetRecoveryHpPerSeconds(BaseCharacterEntity character);

    public abstract float GetRecoveryMpPerSeconds(BaseCharacterEntity character);

    public abstract float GetRecoveryStaminaPerSeconds(BaseCharacterEntity character);

    public abstract float GetDecreasingHpPerSeconds(BaseCharacterEntity character);

    public abstract float GetDecreasingMpPerSeconds(BaseCharacterEntity character);

    public abstract float GetDecreasingStaminaPerSeconds(BaseCharacterEntity character);

    public abstract float GetDecreasingFoodPerSeconds(BaseCharacterEntity character);

    public abstract float GetDecreasingWaterPerSeconds(BaseCharacterEntity character);

    public abstract float GetExpLostPercentageWhenDeath(BaseCharacterEntity character);

    public abstract float GetSprintMoveSpeedRate(BaseGameEntity gameEntity);

    public abstract float GetWalkMoveSpeedRate(BaseGameEntity gameEntity);

    public abstract float GetCrouchMoveSpeedRate(BaseGameEntity gameEntity);

    public abstract float GetCrawlMoveSpeedRate(BaseGameEntity gameEntity);

    public abstract float GetSwimMoveSpeedRate(BaseGameEntity gameEntity);

    public abstract float GetTotalWeight(ICharacterData character, in CharacterStats stats);

    public abstract float GetLimitWeight(ICharacterData character, in CharacterStats stats);

    public abstract short GetTotalSlot(ICharacterData character, in CharacterStats stats);

    public abstract short GetLimitSlot(ICharacterData character, in CharacterStats stats);

    public abstract bool IsHungry(BaseCharacterEntity character);

    public abstract bool IsThirsty(BaseCharacterEntity character);

    /// <summary>True when the character rose by a level.</summary>
    public abstract bool RewardExp(
        BaseCharacterEntity character, Reward reward, float multiplier, RewardGivenType rewardGivenType,
        out int rewardedExp);

    public abstract void RewardCurrencies(
        BaseCharacterEntity character, Reward reward, float multiplier, RewardGivenType rewardGivenType,
        out int rewardedGold);

    /// <summary>The share of an item's armour and damage that its durability leaves.</summary>
    public abstract float GetEquipmentStatsRate(CharacterItem characterItem);

    public abstract void OnCharacterRespawn(BaseCharacterEntity character);

    public abstract void OnCharacterReceivedDamage(
        BaseCharacterEntity? attacker, BaseCharacterEntity damageReceiver, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel);

    public abstract void OnHarvestableReceivedDamage(
        BaseCharacterEntity? attacker, HarvestableEntity damageReceiver, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel);

    // What things cost. The charges don't ask whether the player can pay.

    public abstract bool CurrenciesEnoughToBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount);

    public abstract void DecreaseCurrenciesWhenBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount);

    public abstract void IncreaseCurrenciesWhenSellItem(IPlayerCharacterData character, IItem item, short amount);

    public abstract bool CurrenciesEnoughToRefineItem(IPlayerCharacterData character, ItemRefineLevel refineLevel);

    public abstract void DecreaseCurrenciesWhenRefineItem(IPlayerCharacterData character, ItemRefineLevel refineLevel);

    public abstract bool CurrenciesEnoughToRepairItem(IPlayerCharacterData character, ItemRepairPrice repairPrice);

    public abstract void DecreaseCurrenciesWhenRepairItem(IPlayerCharacterData character, ItemRepairPrice repairPrice);

    public abstract bool CurrenciesEnoughToCraftItem(IPlayerCharacterData character, ItemCraft itemCraft);

    public abstract void DecreaseCurrenciesWhenCraftItem(IPlayerCharacterData character, ItemCraft itemCraft);

    public abstract bool CurrenciesEnoughToRemoveEnhancer(IPlayerCharacterData character, EnhancerRemoval enhancerRemoval);

    public abstract void DecreaseCurrenciesWhenRemoveEnhancer(
        IPlayerCharacterData character, EnhancerRemoval enhancerRemoval);

    public abstract bool CurrenciesEnoughToCreateGuild(IPlayerCharacterData character, SocialSystemSetting setting);

    public abstract void DecreaseCurrenciesWhenCreateGuild(IPlayerCharacterData character, SocialSystemSetting setting);

    public abstract Reward MakeMonsterReward(MonsterCharacter monster);

    public abstract Reward MakeQuestReward(Quest quest);

    /// <summary>Seconds from one step of recovery to the next.</summary>
    public abstract float GetRecoveryUpdateDuration();

    public abstract void ApplyFallDamage(BaseCharacterEntity character, Vector3 lastGroundedPosition);

    public virtual byte GetItemMaxSocket(IPlayerCharacterData character, CharacterItem characterItem) =>
        characterItem.GetEquipmentItem()?.MaxSocket ?? 0;
}

public struct Reward
{
    public int exp;
    public int gold;
    public List<CurrencyAmount>? currencies;
}

public enum RewardGivenType
{
    None = 0,
    KillMonster = 1,
    PartyShare = 2,
    Quest = 3,
    Harvestable = 4,
}

public enum CombatAmountType : byte
{
    Miss = 0,
    NormalDamage = 1,
    CriticalDamage = 2,
    BlockedDamage = 3,
    HpRecovery = 4,
    MpRecovery = 5,
    StaminaRecovery = 6,
    FoodRecovery = 7,
    WaterRecovery = 8,
    None = 254,
}
