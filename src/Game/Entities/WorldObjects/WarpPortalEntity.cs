namespace Vantrel.Game.Entities;

/// <summary>Warps players, on entering or on request. Only the server knows the destination.</summary>
public class WarpPortalEntity : BaseGameEntity
{
    /// <summary>Shown while the local player is inside.</summary>
    [Authored] private List<SceneObject> warpSignals = [];

    /// <summary>Off: the player has to ask for it.</summary>
    [Authored] private bool warpImmediatelyWhenEnter;

    public WarpPortalType warpPortalType;

    /// <summary>None: to another place on the same map.</summary>
    public BaseMapInfo? warpToMapInfo;
    public Vector3 warpToPosition;

    /// <summary>False keeps the player's rotation.</summary>
    public bool warpOverrideRotation;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 warpToRotation;

    private readonly SyncField<bool> leadsToAnotherMap = new();

    public bool WarpsOnEntering => warpImmediatelyWhenEnter;

    /// <summary>Clients know it too.</summary>
    public bool LeadsToAnotherMap => leadsToAnotherMap.Value;

    /// <summary>On the server.</summary>
    public virtual void EnterWarp(BasePlayerCharacterEntity playerCharacterEntity) => CurrentGameManager.WarpCharacter(
        warpPortalType, playerCharacterEntity, warpToMapInfo?.Id ?? "",
        warpToPosition, warpOverrideRotation, warpToRotation);

    protected override void EntityAwake()
    {
        base.EntityAwake();
        ShowSignals(false);
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        if (IsServer)
            leadsToAnotherMap.Value = warpToMapInfo != null && warpToMapInfo != CurrentGameManager.CurrentMapInfo;
    }

    protected override void OnZoneEnter(Collider other) => Enter(other.SceneObject);

    protected override void OnZoneEnter2D(Collider2D other) => Enter(other.SceneObject);

    protected override void OnZoneExit(Collider other) => Exit(other.SceneObject);

    protected override void OnZoneExit2D(Collider2D other) => Exit(other.SceneObject);

    private void Enter(SceneObject other)
    {
        if (GetPlayer(other) is not { } player)
            return;
        if (warpImmediatelyWhenEnter)
        {
            if (IsServer)
                EnterWarp(player);
        }
        else if (player == BasePlayerCharacterController.OwningCharacter)
            ShowSignals(true);
    }

    private void Exit(SceneObject other)
    {
        if (GetPlayer(other) is { } player && player == BasePlayerCharacterController.OwningCharacter)
            ShowSignals(false);
    }

    private BasePlayerCharacterEntity? GetPlayer(SceneObject other) =>
        other.Tag == CurrentGameInstance.playerTag ? other.Get<BasePlayerCharacterEntity>() : null;

    private void ShowSignals(bool isShown)
    {
        foreach (var signal in warpSignals)
            signal.SetActive(isShown);
    }
}
