namespace Vantrel.Engine.Objects;

/// <summary>
/// Copies trees in two passes: first all objects and components, then their authored values, so that references can be
/// remapped wherever in the copied trees they point. Works for templates and live objects alike.
/// </summary>
internal sealed class TreeCopy(World world)
{
    private readonly List<(SceneObject From, SceneObject To)> sceneObjects = [];
    private readonly List<(Component From, Component To)> components = [];
    private int filled;

    /// <summary>Components whose values are still to be copied.</summary>
    public int Left => components.Count - filled;

    /// <summary>
    /// Creates the objects and components of a branch, with the original's active flags, without running hooks.
    /// </summary>
    public SceneObject AddBranch(SceneObject source, SceneObject? parent, Scene? scene)
    {
        var copy = new SceneObject(source.Name, world, parent, scene)
        {
            TemplateName = source.TemplateName,
            Tag = source.Tag,
            Layer = source.Layer,
            IsForcedOff = source.IsForcedOff,
        };
        copy.SetSwitch(source.IsActive);
        copy.Transform.CopyFrom(source.Transform);
        sceneObjects.Add((source, copy));
        foreach (var component in source.ComponentList)
        {
            var made = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copy.Attach(made);
            components.Add((component, made));
        }
        foreach (var child in source.ChildList)
            AddBranch(child, copy, null);
        return copy;
    }

    /// <summary>Copies the values. From here to <see cref="Clear"/> the originals know their counterparts.</summary>
    public void Fill(int most = int.MaxValue)
    {
        if (filled == 0)
        {
            foreach (var (from, to) in sceneObjects)
                from.Counterpart = to;
            foreach (var (from, to) in components)
                from.Counterpart = to;
        }
        for (; most > 0 && Left > 0; most--)
        {
            var (from, to) = components[filled++];
            to.CopyFrom(from);
        }
    }

    /// <summary>Makes it ready for the next trees.</summary>
    public void Clear()
    {
        foreach (var (from, _) in sceneObjects)
            from.Counterpart = null;
        foreach (var (from, _) in components)
            from.Counterpart = null;
        sceneObjects.Clear();
        components.Clear();
        filled = 0;
    }
}
