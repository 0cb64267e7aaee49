namespace Vantrel.Game.Entities;

// Kill rewards and drops, on the server.
public abstract partial class BaseMonsterCharacterEntity
{
    private const float PET_SHARE = 0.5f;

    /// <summary>
    /// Since the last death, by the player's object id and in order of first hit: a monster that lives on mustn't keep those
    /// who have left. A summon's damage counts for its summoner.
    /// </summary>
    protected readonly OrderedDictionary<uint, ReceivedDamageRecord> receivedDamageRecords = [];

    /// <summary>By object id: who may pick up what it drops.</summary>
    private readonly HashSet<uint> looters = [];

    public override void ReceivedDamage(
        Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        if (GetMaster(attacker.GetCharacter()) is BasePlayerCharacterEntity player)
        {
            var record = receivedDamageRecords.GetValueOrDefault(player.ObjectId);
            record.lastReceivedDamageTime = World.RealTime;
            record.totalReceivedDamage += damage;
            receivedDamageRecords[player.ObjectId] = record;
        }
        base.ReceivedDamage(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
    }

    protected override void AllOnDead()
    {
        base.AllOnDead();
        PlayEffects();
    }

    private void PlayEffects()
    {
        if (!IsClient)
            return;
        PoolSystem.GetInstance(deatheffect, Transform.Position, Transform.Rotation);
        PoolSystem.GetInstance(deatheffect2, Transform.Position, Transform.Rotation);
    }

    /// <summary>Summons give no rewards or drops; the summoner's update removes their record.</summary>
    protected override void Killed(IGameEntity? lastAttacker)
    {
        base.Killed(lastAttacker);
        if (IsSummoned || characterDatabase == null)
            return;
        RewardAttackers(CurrentGameplayRule.MakeMonsterReward(characterDatabase));
        receivedDamageRecords.Clear();
        characterDatabase.RandomItems(OnRandomDropItem);
        looters.Clear();
        if (GetMaster(lastAttacker.GetCharacter()) is BasePlayerCharacterEntity killer)
            killer.OnKillMonster(this);
        DestroyAndRespawn();
    }

    internal static BaseCharacterEntity? GetMaster(BaseCharacterEntity? character) =>
        character is BaseMonsterCharacterEntity { IsSummoned: true, Summoner: var master } ? master : character;

    /// <summary>Rewards each player by damage share. The top damage dealer gets the loot rights.</summary>
    private void RewardAttackers(Reward reward)
    {
        float maxHp = MaxHp;
        float topRate = 0;
        foreach (var (playerId, record) in receivedDamageRecords)
        {
            if (!CurrentGameManager.TryGetEntityByObjectId<BasePlayerCharacterEntity>(playerId, out var player))
                continue;
            float rate = Math.Min(record.totalReceivedDamage / maxHp, 1);
            bool isTop = rate > topRate;
            if (isTop)
            {
                topRate = rate;
                looters.Clear();
                looters.Add(player.ObjectId);
            }
            RewardPlayer(player, reward, rate, isTop);
        }
    }

    /// <summary>A share of the experience may go to the guild; a party may share the rest among its members.</summary>
    private void RewardPlayer(BasePlayerCharacterEntity player, Reward reward, float rate, bool isTop)
    {
        float ownRate = 1;
        if (CurrentGameManager.TryGetGuild(player.GuildId, out var guild))
        {
            float guildRate = guild.ShareExpPercentage(player.Id) / 100f;
            ownRate -= guildRate;
            if (guildRate > 0)
                CurrentGameManager.IncreaseGuildExp(player, (int)(rate * guildRate * reward.exp));
        }
        bool isPartyKnown = CurrentGameManager.TryGetParty(player.PartyId, out var party);
        if (isPartyKnown)
            RewardParty(party!, reward, rate, ownRate, isTop);
        if (!isPartyKnown || !party!.shareExp)
            RewardOwnExp(player, reward, rate * ownRate);
        if (!isPartyKnown || !party!.shareItem)
            player.RewardCurrencies(reward, rate, RewardGivenType.KillMonster);
    }

    /// <summary>The shares of members who aren't on this server are lost, not redistributed.</summary>
    private void RewardParty(PartyData party, Reward reward, float rate, float ownRate, bool isTop)
    {
        int memberCount = party.CountMember();
        foreach (string memberId in party.GetMemberIds())
        {
            if (!CurrentGameManager.TryGetPlayerCharacterById(memberId, out var member))
                continue;
            if (party.shareExp)
                member.RewardExp(reward, rate * ownRate / memberCount, RewardGivenType.PartyShare);
            if (!party.shareItem)
                continue;
            if (isTop)
                looters.Add(member.ObjectId);
            member.RewardCurrencies(reward, rate / memberCount, RewardGivenType.PartyShare);
        }
    }

    /// <summary>A pet gets half of it.</summary>
    private static void RewardOwnExp(BasePlayerCharacterEntity player, Reward reward, float rate)
    {
        if (player.Summons.FirstOrDefault(static summon => summon.type == SummonType.Pet) is { } pet)
        {
            rate *= PET_SHARE;
            pet.CacheEntity?.RewardExp(reward, rate, RewardGivenType.KillMonster);
        }
        player.RewardExp(reward, rate, RewardGivenType.KillMonster);
    }

    protected void OnRandomDropItem(BaseItem item, short amount) =>
        ItemDropEntity.DropItem(this, CharacterItem.Create(item, 1, Math.Min(amount, item.MaxStack)), looters);
}
