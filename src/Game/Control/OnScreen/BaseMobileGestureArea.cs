namespace Vantrel.Game.Control;

/// <summary>
/// An area that follows the fingers on it, or the mouse while there are none. It runs before cameras and controllers, which
/// read its axes in the same frame.
/// </summary>
[Order(-20)]
public abstract class BaseMobileGestureArea : Component, IMobileInputArea
{
    /// <summary>
    /// What a movement of one pixel writes to an axis, at a sensitivity of 1. The same at any frame rate: a distance already
    /// covers the frame's time.
    /// </summary>
    internal const float AXIS_PER_PIXEL = 100f / 60;

    private readonly List<Touch> touches = [];

    /// <summary>They went down here, and stay this area's wherever they slide.</summary>
    private readonly HashSet<int> fingers = [];

    /// <summary>The mouse went down elsewhere, such as on a thing that it now drags out of the bag.</summary>
    private bool isMouseBusy;

    public abstract void OnPointerUp();

    /// <param name="touches">Those that began on this area and on no other widget.</param>
    protected abstract void UpdateTouches(List<Touch> touches);

    /// <param name="position">None while the mouse isn't over this area, or holds something else.</param>
    protected abstract void UpdateMouse(Vector2? position);

    protected override void OnCreate() => SceneObject.Get<Graphic>()?.pointerTarget = true;

    protected override void OnDeactivated()
    {
        fingers.Clear();
        OnPointerUp();
    }

    protected override void OnFrame()
    {
        var input = World.Input;
        if (input.Touches.Count == 0)
        {
            bool isOver = World.Ui.HitsAt(input.Pointer) is [var front, ..] && front.SceneObject == SceneObject;
            bool isHeld = input.IsHeld(KeyCode.Mouse0);
            isMouseBusy = isHeld && (input.HoldBegan(KeyCode.Mouse0) ? !isOver : isMouseBusy);
            UpdateMouse(isOver && !isMouseBusy && MobileMovementJoystick.JoystickTouches.Count == 0 ? input.Pointer : null);
            return;
        }
        touches.Clear();
        for (int i = 0; i < input.Touches.Count; i++)
        {
            var touch = input.Touches[i];
            if (touch.Phase == TouchPhase.Began && World.Ui.HitsAt(touch.Position) is [var only]
                && only.SceneObject == SceneObject)
                fingers.Add(touch.FingerId);
            if (touch.Phase == TouchPhase.Ended)
                fingers.Remove(touch.FingerId);
            else if (fingers.Contains(touch.FingerId))
                touches.Add(touch);
        }
        UpdateTouches(touches);
    }
}
