namespace Vantrel.Game.Entities;

/// <summary>Something to see and hear for a moment, or as long as what it follows is there.</summary>
public class GameEffect : PoolDescriptor
{
    /// <summary>The place on a body where it belongs; without one it is never put there.</summary>
    public string effectSocket = "";

    public Transform? FollowingTarget { get; set; } // not built yet
}

/// <summary>The visible flight of a shot.</summary>
public sealed class ProjectileEffect : PoolDescriptor;

/// <summary>What is seen where a shot hits, by the tag of what it hits.</summary>
public sealed class ImpactEffects : DataAsset;
