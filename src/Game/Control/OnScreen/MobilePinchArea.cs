namespace Vantrel.Game.Control;

/// <summary>
/// Writes how two fingers close in on each other to a named axis: moving apart is negative. With its right button held, the
/// mouse stands for one finger, and its mirror image beyond the screen's corner for the other.
/// </summary>
public class MobilePinchArea : BaseMobileGestureArea
{
    public string axisName = "Mouse ScrollWheel";
    public float sensitivity = 1;

    private float previousDistance;

    public bool IsZooming { get; private set; }

    public void OnPointerDown(Vector2 position1, Vector2 position2)
    {
        (IsZooming, previousDistance) = (true, Vector2.Distance(position1, position2));
        InputManager.SetAxisZero(axisName);
    }

    public override void OnPointerUp()
    {
        IsZooming = false;
        InputManager.SetAxisZero(axisName);
    }

    public void OnZoom_Standalone(Vector2 position1, Vector2 position2)
    {
        if (!IsZooming)
            return;
        float distance = Vector2.Distance(position1, position2);
        InputManager.SetAxis(axisName, (previousDistance - distance) * sensitivity * AXIS_PER_PIXEL);
        previousDistance = distance;
    }

    public void OnZoom_Mobile(Touch touch1, Touch touch2)
    {
        previousDistance = Vector2.Distance(touch1.Position - touch1.Move, touch2.Position - touch2.Move);
        OnZoom_Standalone(touch1.Position, touch2.Position);
    }

    protected override void UpdateTouches(List<Touch> touches)
    {
        if (touches is not [var first, var second, ..])
        {
            if (IsZooming)
                OnPointerUp();
        }
        else if (second.Phase == TouchPhase.Began && !IsZooming)
            OnPointerDown(first.Position, second.Position);
        else
            OnZoom_Mobile(first, second);
    }

    protected override void UpdateMouse(Vector2? position)
    {
        if (position is not { } point || !World.Input.IsHeld(KeyCode.Mouse1))
        {
            if (IsZooming)
                OnPointerUp();
        }
        else if (IsZooming)
            OnZoom_Standalone(point, -point);
        else
            OnPointerDown(point, -point);
    }
}
