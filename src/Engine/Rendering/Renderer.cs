namespace Vantrel.Engine.Rendering;

/// <summary>Something that can be seen.</summary>
public abstract class Renderer : Component
{
    /// <summary>In the world. Right on servers and on inactive objects too.</summary>
    public virtual Bounds Bounds => new(Transform.Position, default);

    /// <summary>Where <see cref="RenderScene"/> keeps it.</summary>
    internal int Index { get; set; } = -1;

    protected internal override void OnActivated() => World.Rendering.Add(this);

    protected internal override void OnDeactivated() => World.Rendering.Remove(this);

    /// <summary>Each frame, where there is a window, when everything has moved: for what changes only to be seen.</summary>
    internal virtual void Advance(float seconds) { }
}
