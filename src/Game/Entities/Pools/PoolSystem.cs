namespace Vantrel.Game.Entities;

/// <summary>
/// Object pools by template. The caller must push each instance back. A pool that wasn't prepared is created on first
/// use.
/// </summary>
public static class PoolSystem
{
    private static PoolTable Pools => World.Current.Get<PoolTable>();

    public static void InitPool(IPoolDescriptor? template)
    {
        if (!template.IsAlive() || Pools.ContainsKey(template))
            return;
        template.InitTemplate();
        var pool = new Queue<IPoolDescriptor>();
        for (int i = 0; i < template.PoolSize; i++)
        {
            var copy = Make(template);
            copy.SceneObject.SetActive(false);
            pool.Enqueue(copy);
        }
        Pools.Add(template, pool);
    }

    public static T? GetInstance<T>(T? template) where T : class, IPoolDescriptor =>
        GetInstance(template, Vector3.Zero, Quaternion.Identity);

    /// <summary>Ready and active at its place; none without a template.</summary>
    public static T? GetInstance<T>(T? template, Vector3 position, Quaternion rotation) where T : class, IPoolDescriptor
    {
        if (!template.IsAlive())
            return null;
        InitPool(template);
        // Copies die with their scene, even those that wait here.
        IPoolDescriptor? copy;
        while (Pools[template].TryDequeue(out copy) && !copy.IsAlive()) { }
        if (!copy.IsAlive())
            copy = Make(template);
        (copy.Transform.Position, copy.Transform.Rotation) = (position, rotation);
        copy.SceneObject.SetActive(true);
        copy.OnGetInstance();
        return copy as T;
    }

    public static void PushBack(IPoolDescriptor instance)
    {
        if (instance.ObjectTemplate == null)
            Log.Warning(instance, $"[PoolSystem] Cannot push back ({instance.SceneObject}): it has no template.");
        else if (!Pools.TryGetValue(instance.ObjectTemplate, out var pool))
            Log.Warning(instance, $"[PoolSystem] Cannot push back ({instance.SceneObject}): its template has no pool yet.");
        else
        {
            instance.SceneObject.SetActive(false);
            pool.Enqueue(instance);
        }
    }

    /// <summary>What is in use now stays where it is.</summary>
    public static void Clear()
    {
        foreach (var copy in Pools.Values.SelectMany(pool => pool))
        {
            if (copy.IsAlive())
                World.Current.Destroy(copy.SceneObject);
        }
        Pools.Clear();
    }

    private static IPoolDescriptor Make(IPoolDescriptor template)
    {
        var copy = World.Current.Instantiate(template);
        copy.ObjectTemplate = template;
        return copy;
    }

    /// <summary>The waiting copies of each template.</summary>
    private sealed class PoolTable : Dictionary<IPoolDescriptor, Queue<IPoolDescriptor>>;
}
