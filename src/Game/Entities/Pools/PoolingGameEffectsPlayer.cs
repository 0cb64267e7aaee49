namespace Vantrel.Game.Entities;

/// <summary>Plays effects at fixed places, such as the flashes of a weapon.</summary>
public sealed class PoolingGameEffectsPlayer : Component, IPoolDescriptorCollection
{
    public List<GameEffectPoolContainer> poolingGameEffects = [];

    public IEnumerable<IPoolDescriptor> PoolDescriptors =>
        poolingGameEffects.Select(entry => entry.template).OfType<IPoolDescriptor>();

    /// <summary>One of them, each as likely.</summary>
    public void PlayRandomEffect() => World.Random.Pick(poolingGameEffects).GetInstance();
}

public struct GameEffectPoolContainer
{
    /// <summary>Where the effect plays, and what it follows.</summary>
    public Transform? container;
    public GameEffect? template;

    public readonly void GetInstance()
    {
        if (container != null && PoolSystem.GetInstance(template, container.Position, container.Rotation) is { } effect)
            effect.FollowingTarget = container;
    }
}
