namespace Vantrel.Game.Control;

/// <summary>A stick on the screen that writes two named axes.</summary>
public class MobileMovementJoystick : Widget, IMobileInputArea // not built yet
{
    public bool interactable = true;
    public bool setAsLastSiblingOnDrag;
    public bool hideWhileIdle;
    public string axisXName = "Horizontal";
    public string axisYName = "Vertical";

    /// <summary>A finger holds it.</summary>
    public bool IsDragging => false; // not built yet

    /// <summary>The finger's last place, in pixels.</summary>
    public Vector2 CurrentPosition => default; // not built yet
}
