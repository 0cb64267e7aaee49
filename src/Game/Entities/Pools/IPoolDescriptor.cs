namespace Vantrel.Game.Entities;

/// <summary>An object that is pooled for reuse.</summary>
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

/// <summary>Provides templates to be pooled.</summary>
public interface IPoolDescriptorCollection
{
    IEnumerable<IPoolDescriptor> PoolDescriptors { get; }
}
