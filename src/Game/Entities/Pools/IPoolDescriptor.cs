namespace Vantrel.Game.Entities;

/// <summary>What is kept for reuse instead of being made and destroyed all the time.</summary>
public interface IPoolDescriptor
{
    /// <summary>From which this copy was made; none on templates and on what was never in a pool.</summary>
    IPoolDescriptor? ObjectTemplate { get; set; }

    SceneObject SceneObject { get; }

    Transform Transform { get; }

    /// <summary>So many are made beforehand.</summary>
    int PoolSize { get; }

    /// <summary>Once, on the template, before the first copy is made.</summary>
    void InitTemplate();

    /// <summary>Each time that a copy comes into use.</summary>
    void OnGetInstance();
}

/// <summary>Something that brings such templates along.</summary>
public interface IPoolDescriptorCollection
{
    IEnumerable<IPoolDescriptor> PoolDescriptors { get; }
}
