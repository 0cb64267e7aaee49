namespace Vantrel.Game.Control;

/// <summary>Writes the movement of a single finger, or of the mouse with its left button held, to two named axes.</summary>
public class MobileSwipeArea : BaseMobileGestureArea
{
    public bool useAxisX = true;
    public bool useAxisY = true;
    public string axisXName = "Horizontal";
    public string axisYName = "Vertical";
    public float xSensitivity = 1;
    public float ySensitivity = 1;

    private Vector2 previousTouchPosition;

    public bool IsDragging { get; private set; }

    public void OnPointerDown(Vector2 position)
    {
        (IsDragging, previousTouchPosition) = (true, position);
        UpdateVirtualAxes(Vector2.Zero);
    }

    public override void OnPointerUp()
    {
        IsDragging = false;
        UpdateVirtualAxes(Vector2.Zero);
    }

    public void OnDrag(Vector2 position)
    {
        if (!IsDragging)
            return;
        UpdateVirtualAxes((position - previousTouchPosition) * new Vector2(xSensitivity, ySensitivity) * AXIS_PER_PIXEL);
        previousTouchPosition = position;
    }

    public void UpdateVirtualAxes(Vector2 value)
    {
        if (useAxisX)
            InputManager.SetAxis(axisXName, value.X);
        if (useAxisY)
            InputManager.SetAxis(axisYName, value.Y);
    }

    protected override void UpdateTouches(List<Touch> touches)
    {
        if (touches is [{ Phase: TouchPhase.Began } began])
            OnPointerDown(began.Position);
        else if (touches is [var touch])
            OnDrag(touch.Position);
        else if (IsDragging)
            OnPointerUp();
    }

    protected override void UpdateMouse(Vector2? position)
    {
        if (position is not { } point || !World.Input.IsHeld(KeyCode.Mouse0))
        {
            if (IsDragging)
                OnPointerUp();
        }
        else if (IsDragging)
            OnDrag(point);
        else
            OnPointerDown(point);
    }
}
