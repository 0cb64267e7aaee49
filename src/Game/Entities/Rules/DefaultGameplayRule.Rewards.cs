namespace Vantrel.Game.Entities;

// What characters earn, and what levels give them.
public partial class DefaultGameplayRule
{
    public override Reward MakeMonsterReward(MonsterCharacter monster) =>
        new() { exp = monster.RandomExp(), gold = monster.RandomGold() };

    public override Reward MakeQuestReward(Quest quest) =>
        new() { exp = quest.rewardExp, gold = quest.rewardGold, currencies = quest.rewardCurrencies };

    public override bool RewardExp(
        BaseCharacterEntity character, Reward reward, float multiplier, RewardGivenType rewardGivenType, out int rewardedExp)
    {
        rewardedExp = 0;
        if (character is BaseMonsterCharacterEntity { SummonType: not SummonType.Pet })
            return false;
        long gained = GetShare(reward.exp, multiplier);
        var player = character as BasePlayerCharacterEntity;
        if (FindGuild(player) is { } guild)
        {
            gained += GetShare(gained, 0.01f * rewardGivenType switch
            {
                RewardGivenType.KillMonster => guild.IncreaseExpGainPercentage,
                RewardGivenType.PartyShare => guild.IncreaseShareExpGainPercentage,
                _ => 0,
            });
        }
        int nextLevelExp = character.GetNextLevelExp();
        if (nextLevelExp < 1)
        {
            character.Exp = 0;
            return false;
        }
        rewardedExp = ClampToInt(gained);
        int exp = ClampToInt(character.Exp + gained);
        short level = character.Level;
        while (nextLevelExp >= 1 && exp >= nextLevelExp)
        {
            exp -= nextLevelExp;
            nextLevelExp = CharacterDataExtension.GetNextLevelExp(++level);
        }
        character.Exp = nextLevelExp < 1 ? 0 : exp;
        int levels = level - character.Level;
        if (levels == 0)
            return false;
        character.Level = level;
        if (player != null)
        {
            player.StatPoint = PlayerCharacterDataExtension.AddPoints(player.StatPoint, levels * increaseStatPointEachLevel);
            player.SkillPoint =
                PlayerCharacterDataExtension.AddPoints(player.SkillPoint, levels * increaseSkillPointEachLevel);
        }
        RefillAfterLevelUp(character);
        return true;
    }

    public override void RewardCurrencies(
        BaseCharacterEntity character, Reward reward, float multiplier, RewardGivenType rewardGivenType,
        out int rewardedGold)
    {
        rewardedGold = 0;
        if (character is BaseMonsterCharacterEntity)
            return;
        long gold = GetShare(reward.gold, multiplier);
        if (character is BasePlayerCharacterEntity player)
        {
            if (FindGuild(player) is { } guild)
            {
                gold += GetShare(gold, 0.01f * rewardGivenType switch
                {
                    RewardGivenType.KillMonster => guild.IncreaseGoldGainPercentage,
                    RewardGivenType.PartyShare => guild.IncreaseShareGoldGainPercentage,
                    _ => 0,
                });
            }
            player.Gold = ClampToInt(player.Gold + gold);
            player.IncreaseCurrencies(reward.currencies, multiplier);
        }
        rewardedGold = ClampToInt(gold);
    }

    private static GuildData? FindGuild(BasePlayerCharacterEntity? player) =>
        player != null && BaseGameNetworkManager.Singleton.TryGetGuild(player.GuildId, out var guild) ? guild : null;

    /// <summary>Rounded up, in decimals: 10 times 1.1 is 11.</summary>
    private static long GetShare(long amount, float rate) => (long)Math.Ceiling(amount * (decimal)rate);

    private static int ClampToInt(long amount) => (int)Math.Min(amount, int.MaxValue);

    private void RefillAfterLevelUp(BaseCharacterEntity character)
    {
        if (character.IsDead())
            return;
        // The new level raises the gauge limits.
        character.MarkToMakeCaches();
        foreach (var gauge in BaseCharacterEntity.Gauges)
        {
            bool isRefilled = gauge switch
            {
                CharacterGauge.Hp => recoverHpWhenLevelUp,
                CharacterGauge.Mp => recoverMpWhenLevelUp,
                CharacterGauge.Stamina => recoverStaminaWhenLevelUp,
                CharacterGauge.Food => recoverFoodWhenLevelUp,
                _ => recoverWaterWhenLevelUp,
            };
            if (isRefilled)
                character.SetGauge(gauge, character.GetGaugeLimit(gauge));
        }
    }
}
