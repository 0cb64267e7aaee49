namespace Vantrel.Engine.Widgets;

// Mouse and touch: presses, drags and hovering.
public sealed partial class Ui
{
    internal const int MOUSE = -1;

    /// <summary>Pixels by which a finger may miss a control of a window.</summary>
    private const float FINGER_REACH = 12;

    /// <summary>Pixels by which the second of two quick clicks may miss the first one's place; thumbs miss more.</summary>
    private const float SAME_CLICK = 10;
    private const float SAME_TAP = 30;

    private readonly Dictionary<int, PointerTrack> pointers = [];
    private readonly Dictionary<KeyCode, SceneObject?> otherButtons = [];
    private readonly PressGuard mouseGuard;
    private bool wasCursorLocked;

    /// <summary>For the last tap's place.</summary>
    private readonly PressGuard tapGuard;
    private int? tappingFinger;
    private Selectable? hovered;

    internal SceneHover Scene { get; }

    /// <summary>Ends a running drag of an object with <see cref="Widget.OnDragCut"/>; else does nothing.</summary>
    public void CutDrag(SceneObject dragged)
    {
        foreach (var pointer in pointers.Values)
        {
            if (pointer.Dragged == dragged)
                pointer.Cut();
        }
    }

    internal void Dispatch()
    {
        SeeScreenSize();
        var input = world.Input;
        // Also without touch, or the next tap would find all that has changed meanwhile, and be refused.
        tapGuard.Look(TopAtFinger(tapGuard.Place));
        if (input.Touches.Count > 0)
        {
            for (int i = 0; i < input.Touches.Count; i++)
                Follow(input.Touches[i]);
        }
        else
            FollowMouse(input);

        // Text first: a slow frame can hold the last letters together with the Return that confirms them.
        Type(input);
        bool wasTyping = EditedField != null;
        FollowKeys(input);
        if (wasTyping && EditedField == null)
            input.UseTypedKeys();
        Navigate(input);
    }

    private PointerTrack Track(int id)
    {
        if (!pointers.TryGetValue(id, out var pointer))
            pointers[id] = pointer = new PointerTrack(this, id);
        return pointer;
    }

    private SceneObject? TopAt(Vector2 point) => HitsAt(point) is [var top, ..] ? top.SceneObject : null;

    /// <summary>A locked cursor turns the view and points at nothing.</summary>
    private SceneObject? TopAtMouse() => world.Input.IsCursorLocked ? null : TopAt(world.Input.Pointer);

    /// <summary>Windows are laid out for a mouse: a finger that just misses a control there presses the nearest.</summary>
    private SceneObject? TopAtFinger(Vector2 point)
    {
        const PointerHooks PRESS = PointerHooks.OnPointerDown | PointerHooks.OnPointerClick;
        const int RINGS = 3, DIRECTIONS = 8;
        var top = TopAt(point);
        if (top?.GetInParents<NavigationGroup>() is not { } window || PointerHandlers.Find(top, PRESS) != null)
            return top;
        for (int ring = 1; ring <= RINGS; ring++)
        {
            for (int i = 0; i < DIRECTIONS; i++)
            {
                var (sin, cos) = float.SinCos(i * float.Tau / DIRECTIONS);
                var near = TopAt(point + new Vector2(cos, sin) * FINGER_REACH * ring / RINGS);
                if (near?.GetInParents<Selectable>() is { interactable: true } control && WindowOf(control) == window)
                    return near;
            }
        }
        return top;
    }

    /// <summary>Transparent targets, such as the area for dropping items, leave the scene pointable.</summary>
    private bool ShowsScene(Vector2 point)
    {
        HitsAt(point);
        return hits.TrueForAll(static hit => hit.color.A == 0);
    }

    private void Follow(Touch touch)
    {
        var pointer = Track(touch.FingerId);
        if (touch.Phase == TouchPhase.Began)
        {
            var pressed = TopAtFinger(touch.Position);
            tappingFinger = touch.FingerId;
            tapGuard.Follow(touch.Position, pressed);
            if (tapGuard.TryPress())
                pointer.Press(touch.Position, pressed);
            else
            {
                pointer.IsRefused = tapGuard.IsOnWorld;
                if (world.Input.WentDown(KeyCode.Mouse0))
                    world.Input.Refuse(KeyCode.Mouse0);
            }
        }
        else
            pointer.Move(touch.Position);
        if (touch.FingerId == tappingFinger && touch.Phase == TouchPhase.Moved)
            tapGuard.Follow(touch.Position, TopAtFinger(touch.Position));
        if (touch.Phase != TouchPhase.Ended)
        {
            Hold(pointer, tapGuard, touch.Position);
            if (touch.FingerId == tappingFinger)
                FollowTip(pointer.IsDragging ? null : FindTip(TopAtFinger(touch.Position)), touch.Position, isFinger: true);
            return;
        }
        if (touch.FingerId == tappingFinger)
            FollowTip(null, touch.Position);
        pointer.Release(TopAtFinger(touch.Position));
        // Each touch has a new id.
        pointers.Remove(touch.FingerId);
    }

    private void FollowMouse(InputState input)
    {
        var mouse = Track(MOUSE);
        var point = input.Pointer;
        mouseGuard.Look(input.IsCursorLocked ? null : TopAt(mouseGuard.Place));
        mouse.Move(point);
        // A cursor that was locked turns up somewhere by itself.
        if (point != mouseGuard.Place)
            mouseGuard.Follow(point, wasCursorLocked ? null : TopAtMouse());
        wasCursorLocked = input.IsCursorLocked;
        // A release and a press can arrive in the same frame, in either order.
        if (mouse.IsDown && (input.WentUp(KeyCode.Mouse0) || !input.IsHeld(KeyCode.Mouse0)))
            mouse.Release(TopAtMouse());
        mouse.IsRefused &= input.IsRefused(KeyCode.Mouse0);
        if (input.WentDown(KeyCode.Mouse0) && MayPress(KeyCode.Mouse0))
        {
            var pressed = TopAtMouse();
            mouse.Press(point, pressed);
            if (!input.Stays(KeyCode.Mouse0))
                mouse.Release(TopAtMouse());
            // A quick click closed its own window: consume it, or the world behind would receive the press.
            if (pressed is { ActiveInHierarchy: false })
                input.Use(KeyCode.Mouse0);
        }
        ClickOther(input, KeyCode.Mouse1);
        ClickOther(input, KeyCode.Mouse2);
        Hold(mouse, mouseGuard, point);

        // A gamepad hovers over its focused control; a lifted finger hovers over nothing.
        bool isPointing = input.IsMousePointing || input.IsStickPointing;
        var top = isPointing ? TopAtMouse() : null;
        if (!isPointing && IsNavigating)
            top = TopAt(point = Center(Navigated!));
        Hover(top?.GetInParents<Selectable>());
        FollowTip(FindTip(top), point, isPressed: mouse.IsDown);
        Scene.Follow(point, isPointing && !input.IsCursorLocked && ShowsScene(point));
        if (input.Wheel == 0)
            return;
        top?.GetInParents<ScrollView>()?.OnWheel(input.Wheel);
        mouseGuard.Follow(point, TopAtMouse());
    }

    /// <summary>A refused press reaches neither what has just come under the pointer nor the world.</summary>
    private bool MayPress(KeyCode button)
    {
        // A release in this frame may have changed what is there.
        mouseGuard.Look(TopAtMouse());
        if (mouseGuard.TryPress() || mouseGuard.IsOnWorld && button != KeyCode.Mouse0)
            return true;
        world.Input.Refuse(button);
        Track(MOUSE).IsRefused |= mouseGuard.IsOnWorld;
        return false;
    }

    /// <summary>
    /// A refused press costs the click, not the hold: what is still held when the pause ends acts from then on.
    /// </summary>
    private void Hold(PointerTrack pointer, PressGuard guard, Vector2 point)
    {
        if (guard.IsOpen)
        {
            var top = pointer.IsRefused && !world.Input.IsCursorLocked ? TopAt(point) : null;
            // It began on the world: a control onto which it has slid isn't meant.
            if (pointer.IsRefused && PressGuard.Identify(top).Control == null)
                pointer.Press(point, top);
            return;
        }
        for (var button = KeyCode.Mouse0; button <= KeyCode.Mouse2; button++)
        {
            if (world.Input.IsRefused(button))
                world.Input.Refuse(button);
        }
    }

    /// <summary>Right and middle buttons only click.</summary>
    private void ClickOther(InputState input, KeyCode button)
    {
        if (input.WentDown(button) && MayPress(button))
            otherButtons[button] = PointerHandlers.Find(TopAtMouse(), PointerHooks.OnPointerClick);
        if (!input.WentUp(button) || !otherButtons.Remove(button, out var clicked))
            return;
        if (clicked.IsAlive() && PointerHandlers.Find(TopAtMouse(), PointerHooks.OnPointerClick) == clicked)
            PointerHandlers.Send(clicked, PointerHooks.OnPointerClick, new PointerEvent(MOUSE, button, input.Pointer, null));
    }

    private void Hover(Selectable? selectable)
    {
        if (hovered == selectable)
            return;
        if (hovered.IsAlive())
            hovered.IsHovered = false;
        hovered = selectable;
        if (selectable == null)
            return;
        selectable.IsHovered = true;
        if (selectable is Button { interactable: true } button)
            button.onHover.Invoke();
    }
}
