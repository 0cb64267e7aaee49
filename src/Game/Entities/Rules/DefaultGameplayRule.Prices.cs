namespace Vantrel.Game.Entities;

// What things cost. Amounts times prices are worked out in 64 bits: a sum that wrapped round would pay the buyer.
public partial class DefaultGameplayRule
{
    public override bool CurrenciesEnoughToBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount) =>
        HasGold(character, (long)sellItem.sellPrice * amount) && character.HasEnoughCurrencies(sellItem.sellPrices, amount);

    public override void DecreaseCurrenciesWhenBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount)
    {
        TakeGold(character, (long)sellItem.sellPrice * amount);
        character.DecreaseCurrencies(sellItem.sellPrices, amount);
    }

    public override void IncreaseCurrenciesWhenSellItem(IPlayerCharacterData character, IItem item, short amount) =>
        TakeGold(character, -(long)item.SellPrice * amount);

    public override bool CurrenciesEnoughToRefineItem(IPlayerCharacterData character, ItemRefineLevel refineLevel) =>
        HasGold(character, refineLevel.requireGold);

    public override void DecreaseCurrenciesWhenRefineItem(IPlayerCharacterData character, ItemRefineLevel refineLevel) =>
        TakeGold(character, refineLevel.requireGold);

    public override bool CurrenciesEnoughToRepairItem(IPlayerCharacterData character, ItemRepairPrice repairPrice) =>
        HasGold(character, repairPrice.requireGold);

    public override void DecreaseCurrenciesWhenRepairItem(IPlayerCharacterData character, ItemRepairPrice repairPrice) =>
        TakeGold(character, repairPrice.requireGold);

    public override bool CurrenciesEnoughToCraftItem(IPlayerCharacterData character, ItemCraft itemCraft) =>
        HasGold(character, itemCraft.requireGold);

    public override void DecreaseCurrenciesWhenCraftItem(IPlayerCharacterData character, ItemCraft itemCraft) =>
        TakeGold(character, itemCraft.requireGold);

    public override bool CurrenciesEnoughToRemoveEnhancer(IPlayerCharacterData character, EnhancerRemoval enhancerRemoval) =>
        HasGold(character, enhancerRemoval.requireGold);

    public override void DecreaseCurrenciesWhenRemoveEnhancer(
        IPlayerCharacterData character, EnhancerRemoval enhancerRemoval) =>
        TakeGold(character, enhancerRemoval.requireGold);

    public override bool CurrenciesEnoughToCreateGuild(IPlayerCharacterData character, SocialSystemSetting setting) =>
        HasGold(character, setting.createGuildRequiredGold);

    public override void DecreaseCurrenciesWhenCreateGuild(IPlayerCharacterData character, SocialSystemSetting setting) =>
        TakeGold(character, setting.createGuildRequiredGold);

    private static bool HasGold(IPlayerCharacterData character, long gold) => character.Gold >= gold;

    private static void TakeGold(IPlayerCharacterData character, long gold) =>
        character.Gold = (int)Math.Clamp(character.Gold - gold, int.MinValue, int.MaxValue);
}
