namespace Vantrel.Game.Entities;

// What things cost. Amounts times prices are worked out in 64 bits: a sum that wrapped round would pay the buyer.
public partial class DefaultGameplayRule
{
    public override bool CurrenciesEnoughToBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount) =>
        false; // not built yet

    public override void DecreaseCurrenciesWhenBuyItem(IPlayerCharacterData character, NpcSellItem sellItem, short amount) { } // not built yet

    public override void IncreaseCurrenciesWhenSellItem(IPlayerCharacterData character, IItem item, short amount) { } // not built yet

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

    private static bool HasGold(IPlayerCharacterData character, int gold) => false; // not built yet

    private static void TakeGold(IPlayerCharacterData character, int gold) { } // not built yet
}
