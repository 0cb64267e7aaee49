namespace Vantrel.Engine.Widgets;

public enum CanvasKind
{
    Screen,

    /// <summary>
    /// Placed in the scene, such as a name plate. It takes no pointer events, so what is behind it can be clicked.
    /// </summary>
    World,
}
