namespace Vantrel.Tests;

/// <summary>Simulates mouse, keyboard and touch input, with a frame after each action.</summary>
public sealed class Hand(World world, Action frame)
{
    private readonly Dictionary<int, Vector2> fingers = [];

    private InputSnapshot Next => world.Input.Next;

    public static Vector2 MiddleOf(SceneObject widget)
    {
        var rect = widget.GetOrAdd<RectTransform>();
        var middle = widget.Transform.ToWorld(new Vector3((new Vector2(0.5f) - rect.pivot) * rect.Size, 0));
        return new Vector2(middle.X, middle.Y);
    }

    public void MoveTo(Vector2 point)
    {
        Next.Pointer = point;
        frame();
    }

    public void MoveTo(SceneObject widget) => MoveTo(MiddleOf(widget));

    public void Press(Vector2 point, KeyCode button = KeyCode.Mouse0)
    {
        Next.WentDown.Add(button);
        MoveTo(point);
    }

    public void Press(SceneObject widget, KeyCode button = KeyCode.Mouse0) => Press(MiddleOf(widget), button);

    public void Release(KeyCode button = KeyCode.Mouse0)
    {
        Next.WentUp.Add(button);
        frame();
    }

    /// <summary>
    /// Like somebody who looks first: what has just come under a resting pointer takes no press. For a hasty click use
    /// <see cref="Press(Vector2, KeyCode)"/>.
    /// </summary>
    public void Click(SceneObject widget, KeyCode button = KeyCode.Mouse0)
    {
        const float SAME_PLACE = 10;
        const double LOOK = 0.35;
        if (Vector2.Distance(world.Input.Pointer, MiddleOf(widget)) <= SAME_PLACE)
        {
            for (double end = world.RealTime + LOOK; world.RealTime < end;)
                frame();
        }
        Press(widget, button);
        Release(button);
    }

    /// <summary>Releases in the frame after the last move, like a real drag.</summary>
    public void Drag(SceneObject from, SceneObject to)
    {
        Press(from);
        MoveTo(to);
        Release();
    }

    /// <summary>Puts a finger down, or moves it.</summary>
    public void Touch(int finger, Vector2 point)
    {
        Next.Touches.Add(new Touch(finger, fingers.ContainsKey(finger) ? TouchPhase.Moved : TouchPhase.Began, point));
        fingers[finger] = point;
        frame();
    }

    public void Lift(int finger)
    {
        fingers.Remove(finger, out var point);
        Next.Touches.Add(new Touch(finger, TouchPhase.Ended, point));
        frame();
    }

    public void Type(string text)
    {
        Next.Typed = text;
        frame();
    }

    /// <summary>Presses the keys together, then releases them.</summary>
    public void Tap(params KeyCode[] keys)
    {
        Next.WentDown.AddRange(keys);
        frame();
        Next.WentUp.AddRange(keys);
        frame();
    }
}
