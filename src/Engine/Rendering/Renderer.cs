namespace Vantrel.Engine.Rendering;

/// <summary>A component that is drawn in the scene.</summary>
public abstract class Renderer : Component
{
    /// <summary>In world space. Also valid on servers and on inactive objects.</summary>
    public virtual Bounds Bounds => new(Transform.Position, default);

    /// <summary>Its index in the <see cref="RenderScene"/>.</summary>
    internal int Index { get; set; } = -1;

    protected internal override void OnActivated() => World.Rendering.Add(this);

    protected internal override void OnDeactivated() => World.Rendering.Remove(this);

    /// <summary>For purely visual updates: called each frame after all movement, only with a window.</summary>
    internal virtual void Advance(float seconds) { }
}
