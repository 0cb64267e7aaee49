namespace Vantrel.Engine.Widgets;

/// <param name="PointerId">The finger, or −1 for the mouse.</param>
/// <param name="Button">Touches press the left one.</param>
/// <param name="Dragged">The object whose drag is running.</param>
public readonly record struct PointerEvent(int PointerId, KeyCode Button, Vector2 Position, SceneObject? Dragged)
{
    /// <summary>The drag ended without a release.</summary>
    internal bool IsCut { get; init; }
}
