namespace Vantrel.Engine.Widgets;

/// <summary>The main mouse button or one finger, from its press to its release.</summary>
internal sealed class PointerTrack(Ui ui, int id)
{
    /// <summary>The drag threshold: a shorter movement is still a click.</summary>
    private const float CLICK_DISTANCE = 10;

    private Vector2 start;
    private Vector2 position;
    private SceneObject? released;
    private SceneObject? clicked;
    private (SceneObject? Control, int Subjects) seen;
    private Selectable? pressed;
    private double pressedAt;

    /// <summary>Which windows lay where when the drag began or the last one opened, back to front.</summary>
    private List<(DrawItem Part, NavigationGroup? Window)> before = [];
    private int openWindows;

    public bool IsDown { get; private set; }

    /// <summary>Its press was refused: what it holds may still act, but it doesn't click.</summary>
    public bool IsRefused { get; set; }

    public SceneObject? Dragged { get; private set; }

    public bool IsDragging { get; private set; }

    /// <param name="top">The front-most object at that point.</param>
    public void Press(Vector2 point, SceneObject? top)
    {
        (IsDown, start, position, IsDragging, pressedAt) = (true, point, point, false, World.Current.RealTime);
        ui.PressedAt(top);
        released = PointerHandlers.Find(top, PointerHooks.OnPointerUp);
        clicked = IsRefused ? null : PointerHandlers.Find(top, PointerHooks.OnPointerClick);
        seen = PressGuard.Identify(top);
        Dragged = PointerHandlers.Find(top, PointerHooks.OnDrag | PointerHooks.OnBeginDrag);
        pressed = top?.GetInParents<Selectable>();
        pressed?.IsPressed = true;
        IsRefused = false;
        Send(PointerHandlers.Find(top, PointerHooks.OnPointerDown), PointerHooks.OnPointerDown);
    }

    public void Move(Vector2 point)
    {
        if (before.Count > 0 && ui.Windows.Count > openWindows)
            LookAtWindows();
        openWindows = ui.Windows.Count;
        if (point == position)
            return;
        position = point;
        if (!IsDown || Dragged == null)
            return;
        if (!IsDragging && PointerHandlers.Handles(Dragged, PointerHooks.OnBeginDrag))
        {
            if (Vector2.Distance(start, point) < CLICK_DISTANCE)
                return;
            clicked = null;
            if (id != Ui.MOUSE)
                Dragged = FindScrolled(Vector2.Abs(point - start)) ?? Dragged;
            IsDragging = true;
            LookAtWindows();
            Send(Dragged, PointerHooks.OnBeginDrag);
        }
        IsDragging = true;
        Send(Dragged, PointerHooks.OnDrag);
    }

    /// <summary>
    /// The order matters: the drop target must be known before the drag ends, and a drag never ends as a click.
    /// </summary>
    public void Release(SceneObject? top)
    {
        IsDown = false;
        if (pressed.IsAlive())
            pressed.IsPressed = false;
        if (released.IsAlive() && released.ActiveInHierarchy)
            Send(released, PointerHooks.OnPointerUp);
        // A refill may have put another row under a pointer that rests.
        var target = PointerHandlers.Find(top, PointerHooks.OnPointerClick);
        if (clicked != null && (target == clicked || Vector2.Distance(start, position) < CLICK_DISTANCE)
            && PressGuard.Identify(top) == seen)
            Send(target, PointerHooks.OnPointerClick);
        // The window that was there has closed, moved or been covered during the drag. What lay behind it isn't meant.
        // A window that has come there since is, such as one that the player has opened, or one that made room for it.
        var there = before.FindAll(old => old.Part.Area.Contains(position) && old.Part.Clip.Contains(position))
            .ConvertAll(static old => old.Window);
        var now = top?.GetInParents<NavigationGroup>();
        bool isGone = there is [.., { } window] && now != window && (now == null || there.Contains(now));
        if (IsDragging && !isGone)
            Send(PointerHandlers.Find(top, PointerHooks.OnDrop), PointerHooks.OnDrop);
        End(isCut: isGone);
    }

    /// <summary>Cancels the drag without a drop, because the dragged object was hidden or destroyed.</summary>
    public void Cut() => End(isCut: true);

    /// <summary>
    /// A finger that moves up or down at once scrolls the list in which a thing lies; one that rests first takes the thing.
    /// </summary>
    private SceneObject? FindScrolled(Vector2 move)
    {
        if (move.X > move.Y || World.Current.RealTime - pressedAt >= Ui.TIP_DELAY)
            return null;
        return Dragged?.GetInParents<ScrollView>() is { IsLong: true } list ? list.SceneObject : null;
    }

    private void LookAtWindows() => before = [.. ui.ScreenCanvases.SelectMany(static canvas => canvas.Sheet.Targets)
        .Select(static part => (part, part.Graphic.SceneObject.GetInParents<NavigationGroup>()))];

    private void End(bool isCut)
    {
        var dragged = Dragged;
        (Dragged, before) = (null, []);
        if (!IsDragging)
            return;
        IsDragging = false;
        PointerHandlers.Send(dragged, PointerHooks.OnEndDrag, Event(dragged) with { IsCut = isCut });
    }

    private void Send(SceneObject? to, PointerHooks hook) => PointerHandlers.Send(to, hook, Event(Dragged));

    private PointerEvent Event(SceneObject? dragged) => new(id, KeyCode.Mouse0, position, IsDragging ? dragged : null);
}
