namespace Vantrel.Game.Entities;

/// <summary>The way to another place.</summary>
public class WarpPortalEntity : BaseGameEntity // not built yet
{
    public WarpPortalType warpPortalType;

    /// <summary>None: to another place on the same map.</summary>
    public BaseMapInfo? warpToMapInfo;
    public Vector3 warpToPosition;

    /// <summary>Off: whoever comes through keeps the direction.</summary>
    public bool warpOverrideRotation;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 warpToRotation;
}
