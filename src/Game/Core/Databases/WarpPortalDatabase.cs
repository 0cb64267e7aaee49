namespace Vantrel.Game.Core;

/// <summary>The portals that the server places on each map.</summary>
public sealed class WarpPortalDatabase : DataAsset
{
    public List<WarpPortals> maps = [];
}

public sealed class WarpPortals
{
    public BaseMapInfo? mapInfo;
    public List<WarpPortal> warpPortals = [];
}

public sealed class WarpPortal
{
    /// <summary>None: the game's usual portal.</summary>
    public WarpPortalEntity? entityTemplate;
    public Vector3 position;
    public WarpPortalType warpPortalType;

    /// <summary>None: to another place on the same map.</summary>
    public BaseMapInfo? warpToMapInfo;
    public Vector3 warpToPosition;

    /// <summary>When false, warped characters keep their rotation.</summary>
    public bool warpOverrideRotation;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 warpToRotation;
}

public enum WarpPortalType : byte
{
    Default = 0,

    /// <summary>Into an instance of the map for the party alone.</summary>
    EnterInstance = 1,
}
