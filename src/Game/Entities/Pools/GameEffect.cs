namespace Vantrel.Game.Entities;

/// <summary>Something to see and hear for a moment, or as long as what it follows is there.</summary>
public class GameEffect : PoolDescriptor
{
    /// <summary>The place on a body where it belongs; without one it is never put there.</summary>
    public string effectSocket = "";

    public Transform? FollowingTarget { get; set; } // not built yet

    public virtual void Play() { } // not built yet

    /// <summary>Lets it fade out and then go.</summary>
    public void DestroyEffect() { } // not built yet
}

/// <summary>The visible flight of a shot.</summary>
public sealed class ProjectileEffect : PoolDescriptor
{
    /// <summary>It flies forwards and goes when it has come that far.</summary>
    public void Setup(float distance, float speed) { } // not built yet
}

/// <summary>What is seen where a shot hits, by the tag of what it hits.</summary>
public sealed class ImpactEffects : DataAsset
{
    public GameEffect? TryGetEffect(string tag) => null; // not built yet

    public void PrepareRelatesData() { } // not built yet
}

/// <summary>All that shines, flies and sounds on an object and below it, to be started and stopped together.</summary>
public sealed class FxCollection
{
    public FxCollection(SceneObject sceneObject) { } // not built yet

    /// <summary>On a template: its copies begin silently.</summary>
    public void InitTemplate() { } // not built yet

    public void Play() { } // not built yet

    public void Stop() { } // not built yet
}
