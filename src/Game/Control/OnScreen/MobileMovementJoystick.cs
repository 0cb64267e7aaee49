namespace Vantrel.Game.Control;

/// <summary>A stick on the screen that writes two named axes, and may hold named buttons while it is held.</summary>
public class MobileMovementJoystick : BaseMobileInputControl
{
    public enum EMode
    {
        /// <summary>The axes are the handle's offset from where the drag began.</summary>
        Default = 0,

        /// <summary>The axes are the finger's movement in this frame.</summary>
        SwipeArea = 1,
    }

    /// <summary>Pixels that the handle may travel, while the player has left the stick's size as it is.</summary>
    public int movementRange = 150;

    /// <summary>The handle starts from its resting place instead of under the finger.</summary>
    public bool fixControllerPosition;
    public bool useAxisX = true;
    public bool useAxisY = true;
    public string axisXName = "Horizontal";
    public string axisYName = "Vertical";
    public EMode mode;
    public bool interactable = true;
    public bool setAsLastSiblingOnDrag;
    public bool hideWhileIdle;

    // The scales count in the default mode, the sensitivities in the swipe mode.
    public float axisXScale = 1;
    public float axisYScale = 1;
    public float xSensitivity = 1;
    public float ySensitivity = 1;
    public bool useButtons;
    public List<string> buttonKeyNames = [];

    // The ring and the handle. Their opacities need an opacity group on each.
    public RectTransform? controllerBackground;
    public float backgroundAlphaWhileIdling = 1;
    public float backgroundAlphaWhileMoving = 1;
    public RectTransform? controllerHandler;
    public float handlerAlphaWhileIdling = 1;
    public float handlerAlphaWhileMoving = 1;

    public ContentEvent onPointerDown = new();
    public ContentEvent onPointerUp = new();

    private Vector3 backgroundOffset;
    private Vector3 defaultControllerLocalPosition;
    private Vector2 startDragPosition;
    private Vector3 startDragLocalPosition;
    private int defaultSiblingIndex;
    private int pointerId;
    private bool swipping;

    /// <summary>The fingers that hold any stick. They neither swipe nor pinch.</summary>
    public static HashSet<int> JoystickTouches => World.Current.Get<HeldFingers>().Ids;

    public bool Interactable { get => interactable; set => interactable = value; }

    public bool SetAsLastSiblingOnDrag { get => setAsLastSiblingOnDrag; set => setAsLastSiblingOnDrag = value; }

    public bool HideWhileIdle { get => hideWhileIdle; set => hideWhileIdle = value; }

    public bool IsDragging { get; private set; }

    /// <summary>The finger's last place, in pixels.</summary>
    public Vector2 CurrentPosition { get; private set; }

    public void SetIdleState() => ShowAlpha(hideWhileIdle ? 0 : 1);

    public void SetDraggingState() => ShowAlpha(1);

    public void UpdateVirtualAxes(Vector2 value)
    {
        if (mode == EMode.Default)
            value *= new Vector2(axisXScale, axisYScale);
        if (useAxisX)
            InputManager.SetAxis(axisXName, value.X);
        if (useAxisY)
            InputManager.SetAxis(axisYName, value.Y);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        OnLoadAlpha(CanvasGroup.alpha);
        if (controllerHandler != null)
        {
            defaultControllerLocalPosition = controllerHandler.Transform.LocalPosition;
            backgroundOffset = controllerBackground?.Transform.Position - controllerHandler.Transform.Position ?? default;
        }
        defaultSiblingIndex = SceneObject.SiblingIndex;
        ShowParts(backgroundAlphaWhileIdling, handlerAlphaWhileIdling);
        SetIdleState();
    }

    protected override void OnPointerDown(PointerEvent pointer)
    {
        if (!interactable || IsDragging)
            return;
        if (useButtons)
            buttonKeyNames.ForEach(InputManager.SetButtonDown);
        onPointerDown.Invoke();
        startDragPosition = pointer.Position;
        if (controllerHandler?.Transform is { } handle)
        {
            if (fixControllerPosition)
                handle.LocalPosition = defaultControllerLocalPosition;
            else
                handle.Position = new Vector3(pointer.Position, 0);
            (startDragPosition, startDragLocalPosition) = (handle.Position.AsVector2(), handle.LocalPosition);
        }
        if (setAsLastSiblingOnDrag)
            SceneObject.MoveToLast();
        ShowParts(backgroundAlphaWhileMoving, handlerAlphaWhileMoving);
        UpdateVirtualAxes(Vector2.Zero);
        (CurrentPosition, pointerId, IsDragging) = (pointer.Position, pointer.PointerId, true);
        JoystickTouches.Add(pointerId);
        SetDraggingState();
    }

    protected override void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || pointer.PointerId != pointerId)
            return;
        // In the stick's own size, or the handle would run ahead of the finger, or lag behind.
        var offset = (pointer.Position - startDragPosition) / Transform.Scale.X;
        if (offset.Length() > movementRange)
            offset *= movementRange / offset.Length();
        offset *= new Vector2(useAxisX ? 1 : 0, useAxisY ? 1 : 0);
        controllerHandler?.Transform.LocalPosition = startDragLocalPosition + new Vector3(offset, 0);
        var move = pointer.Position - CurrentPosition;
        CurrentPosition = pointer.Position;
        swipping = mode == EMode.SwipeArea;
        UpdateVirtualAxes(swipping
            ? move * new Vector2(xSensitivity, ySensitivity) * BaseMobileGestureArea.AXIS_PER_PIXEL
            : offset / Math.Max(movementRange, 1));
    }

    protected override void OnPointerUp(PointerEvent pointer) => Release();

    protected override void OnAfterFrame()
    {
        if (swipping)
            UpdateVirtualAxes(Vector2.Zero);
        swipping = false;
    }

    /// <summary>A deactivated stick receives no pointer-up event.</summary>
    protected override void OnDeactivated()
    {
        if (IsDragging)
            Release();
    }

    private void Release()
    {
        if (setAsLastSiblingOnDrag)
            SceneObject.SiblingIndex = defaultSiblingIndex;
        if (useButtons)
            buttonKeyNames.ForEach(InputManager.SetButtonUp);
        onPointerUp.Invoke();
        controllerHandler?.Transform.LocalPosition = defaultControllerLocalPosition;
        ShowParts(backgroundAlphaWhileIdling, handlerAlphaWhileIdling);
        UpdateVirtualAxes(Vector2.Zero);
        if (IsDragging)
            JoystickTouches.Remove(pointerId);
        IsDragging = false;
        SetIdleState();
    }

    /// <summary>Also puts the ring around the handle.</summary>
    private void ShowParts(float backgroundAlpha, float handlerAlpha)
    {
        if (controllerHandler != null)
            controllerBackground?.Transform.Position = controllerHandler.Transform.Position + backgroundOffset;
        controllerBackground?.SceneObject.Get<OpacityGroup>()?.alpha = backgroundAlpha;
        controllerHandler?.SceneObject.Get<OpacityGroup>()?.alpha = handlerAlpha;
    }

    private sealed class HeldFingers
    {
        public HashSet<int> Ids { get; } = [];
    }
}
