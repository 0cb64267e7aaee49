namespace Vantrel.Game.Entities;

// Monsters summoned by a skill or a pet item.
public abstract partial class BaseMonsterCharacterEntity
{
    private readonly SyncField<uint> summonerObjectId = new();
    private readonly SyncField<SummonType> summonType = new();

    private BaseCharacterEntity? summoner;

    /// <summary>
    /// Null for wild monsters, when the summoner is gone or hasn't spawned on this peer, and in a ring of summons.
    /// </summary>
    public BaseCharacterEntity? Summoner
    {
        get => OutsideRing(FindSummoner(), static found => (found as BaseMonsterCharacterEntity)?.FindSummoner());
        set
        {
            summoner = value;
            summonerObjectId.Value = value.GetObjectId();
        }
    }

    public SummonType SummonType
    {
        get => summonType.Value;
        set => summonType.Value = value;
    }

    public bool IsSummoned => SummonType != SummonType.None;

    /// <summary>On the server, right after the monster has come into the world.</summary>
    public void Summon(BaseCharacterEntity summoner, SummonType summonType, short level)
    {
        (Summoner, SummonType, Level, TitleB) = (summoner, summonType, level, summoner.Title);
        InitStats();
    }

    public void UnSummon() => Identity.Leave();

    /// <summary>An unsummoned monster plays the same effects as when it appeared.</summary>
    protected override void OnNetworkDestroy(LeaveReason reason)
    {
        base.OnNetworkDestroy(reason);
        if (IsSummoned && reason == LeaveReason.Requested && !this.IsDead())
            PlayEffects();
    }

    private BaseCharacterEntity? FindSummoner()
    {
        if (!summoner.IsAlive())
        {
            summoner = summonerObjectId.Value != 0
                && CurrentGameManager.TryGetEntityByObjectId<BaseCharacterEntity>(summonerObjectId.Value, out var found)
                ? found
                : null;
        }
        return summoner;
    }

    /// <summary>Removes the summon when its summoner is dead or gone, and teleports it when it is too far away.</summary>
    private void StayWithSummoner()
    {
        if (!IsServer)
            return;
        if (Summoner is not { } master || master.IsDead())
        {
            Identity.Leave();
            return;
        }
        // Without ground near the summoner, as when it swims, the summon stays where it is.
        float farthest = CurrentGameInstance.maxFollowSummonerDistance;
        var home = master.Transform.Position;
        if (Vector3.Distance(Transform.Position, home) <= farthest
            || !FindGroundedPosition(master.GetSummonPosition(), farthest, out var place)
            || Vector3.Distance(place, home) > farthest)
            return;
        // Otherwise it would run back to its target and be teleported again.
        SetTargetEntity(null);
        Teleport(place);
    }
}
