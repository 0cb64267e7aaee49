namespace Vantrel.Game.Control;

/// <summary>
/// An area that follows the fingers on it, or the mouse while there are none. It runs before cameras and controllers, which
/// read its axes in the same frame.
/// </summary>
[Order(-20)]
public abstract class BaseMobileGestureArea : Component, IMobileInputArea
{
    private readonly List<Touch> touches = [];

    /// <summary>What a movement of one pixel in this frame writes to an axis, at a sensitivity of 1.</summary>
    internal static float AxisPerPixel => World.Current.DeltaTime * 100;

    public abstract void OnPointerUp();

    /// <param name="touches">Those on this area and on no other widget that don't hold a stick.</param>
    protected abstract void UpdateTouches(List<Touch> touches);

    /// <param name="position">None while the mouse isn't over this area, or holds a stick.</param>
    protected abstract void UpdateMouse(Vector2? position);

    protected override void OnCreate() => SceneObject.Get<Graphic>()?.pointerTarget = true;

    protected override void OnDeactivated() => OnPointerUp();

    protected override void OnFrame()
    {
        var input = World.Input;
        var onSticks = MobileMovementJoystick.JoystickTouches;
        if (input.Touches.Count == 0)
        {
            bool isOver = World.Ui.HitsAt(input.Pointer) is [var front, ..] && front.SceneObject == SceneObject;
            UpdateMouse(isOver && onSticks.Count == 0 ? input.Pointer : null);
            return;
        }
        touches.Clear();
        for (int i = 0; i < input.Touches.Count; i++)
        {
            var touch = input.Touches[i];
            if (touch.Phase != TouchPhase.Ended && !onSticks.Contains(touch.FingerId)
                && World.Ui.HitsAt(touch.Position) is [var only] && only.SceneObject == SceneObject)
                touches.Add(touch);
        }
        UpdateTouches(touches);
    }
}
