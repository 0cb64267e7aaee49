namespace Vantrel.Game.Entities;

// Belonging to somebody, who has called it by a skill or out of a pet item.
public abstract partial class BaseMonsterCharacterEntity
{
    private readonly SyncField<uint> summonerObjectId = new();
    private readonly SyncField<SummonType> summonType = new();

    private BaseCharacterEntity? summoner;

    /// <summary>None for wild ones, when it is gone, and while this process doesn't have it.</summary>
    public BaseCharacterEntity? Summoner
    {
        get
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

    /// <summary>Whoever is called off goes as it came, not without a sign.</summary>
    protected override void OnNetworkDestroy(LeaveReason reason)
    {
        base.OnNetworkDestroy(reason);
        if (IsSummoned && reason == LeaveReason.Requested && !this.IsDead())
            PlayEffects();
    }

    /// <summary>It doesn't outlive its master, and is fetched when it falls too far behind.</summary>
    private void StayWithSummoner()
    {
        if (!IsServer)
            return;
        if (Summoner is not { } master || master.IsDead())
        {
            Identity.Leave();
            return;
        }
        // A master who swims is left alone: it waits on the shore.
        float farthest = CurrentGameInstance.maxFollowSummonerDistance;
        var home = master.Transform.Position;
        if (Vector3.Distance(Transform.Position, home) <= farthest
            || !FindGroundedPosition(master.GetSummonPosition(), farthest, out var place)
            || Vector3.Distance(place, home) > farthest)
            return;
        // Or it would run back to its victim, and be fetched again.
        SetTargetEntity(null);
        Teleport(place);
    }
}
