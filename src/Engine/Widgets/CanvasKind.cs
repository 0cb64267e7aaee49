namespace Vantrel.Engine.Widgets;

public enum CanvasKind
{
    Screen,

    /// <summary>
    /// Stands in the scene, such as a name plate, and is never hit, or nothing behind it could be clicked.
    /// </summary>
    World,
}
