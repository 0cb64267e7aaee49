namespace Vantrel.Game.Entities;

/// <summary>What is kept for reuse instead of being made and destroyed all the time.</summary>
public interface IPoolDescriptor;

/// <summary>Something that brings such templates along.</summary>
public interface IPoolDescriptorCollection
{
    IEnumerable<IPoolDescriptor> PoolDescriptors { get; }
}

public class PoolDescriptor : Component, IPoolDescriptor;
