using System.Globalization;
using Vantrel.Game.Network;

namespace Vantrel.Desktop;

/// <summary>
/// Scripted input for screenshots and tests: steps such as <c>hold W+LeftShift 2</c> run in order, in game time. Positions
/// are pixels from the top left.
/// </summary>
internal sealed class InputScript : WindowPart
{
    private readonly Queue<string[]> steps;
    private readonly List<KeyCode> held = [];
    private readonly Dictionary<int, Vector2> fingers = [];
    private Vector2? pointer;
    private Vector2? leftStick;
    private Vector2? rightStick;
    private bool hasGamepad;
    private double waitingUntil;

    /// <summary>Throws <see cref="ArgumentException"/> for a step that it doesn't know.</summary>
    public InputScript(string text)
    {
        steps = new Queue<string[]>(text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(static step => step.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        foreach (string[] step in steps)
        {
            bool isKnown = step switch
            {
                ["wait", var seconds] => IsNumber(seconds),
                ["hold", var keys, var seconds] => AreKeys(keys) && IsNumber(seconds),
                ["press", var keys] => AreKeys(keys),
                ["click" or "move" or "rightclick" or "turn" or "look" or "tap", var x, var y] => IsNumber(x) && IsNumber(y),
                ["stick", "left" or "right", var x, var y] => IsNumber(x) && IsNumber(y),
                ["touch", var finger, var x, var y] => IsNumber(finger) && IsNumber(x) && IsNumber(y),
                ["lift", var finger] => IsNumber(finger),
                ["type", _, ..] => true,
                _ => false,
            };
            if (!isKnown)
                throw new ArgumentException($"--input doesn't know \"{string.Join(' ', step)}\". "
                    + $"See --help; keys are {string.Join(", ", Enum.GetNames<KeyCode>())}.");
        }
    }

    /// <summary>The first step waits until the map is up.</summary>
    public bool WaitsForMap { get; set; }

    public override void Follow(World world)
    {
        WaitsForMap = WaitsForMap && !GameStarter.IsMapUp;
        if (WaitsForMap || world.Time < waitingUntil)
            return;
        var next = world.Input.Next;
        if (held.Count > 0)
        {
            // Release in a frame of its own, or a click would end at the next step's position.
            next.WentUp.AddRange(held);
            held.Clear();
            return;
        }
        if (!steps.TryDequeue(out string[]? step))
            return;
        switch (step[0])
        {
            case "wait":
                waitingUntil = world.Time + Number(step[1]);
                break;
            case "hold" or "press":
                Press(next, step[1].Split('+').Select(static key => Enum.Parse<KeyCode>(key, ignoreCase: true)));
                waitingUntil = world.Time + (step.Length > 2 ? Number(step[2]) : 0);
                break;
            case "turn" or "look":
                next.PointerMove += new Vector2(Number(step[1]), -Number(step[2]));
                Press(next, step[0] == "turn" ? [KeyCode.Mouse1] : []);
                break;
            case "type":
                next.Typed += string.Join(' ', step[1..]);
                break;
            case "stick":
                (step[1] == "left" ? ref leftStick : ref rightStick) = new Vector2(Number(step[2]), Number(step[3]));
                hasGamepad = true;
                break;
            case "tap":
                PutFinger(next, 0, Place(world, step));
                LiftFinger(next, 0);
                break;
            case "touch":
                PutFinger(next, (int)Number(step[1]), Place(world, step));
                break;
            case "lift":
                LiftFinger(next, (int)Number(step[1]));
                break;
            default:
                pointer = Place(world, step);
                next.Pointer = pointer.Value;
                world.Input.IsMouseUnattended = false;
                if (step[0] != "move")
                    Press(next, [step[0] == "click" ? KeyCode.Mouse0 : KeyCode.Mouse1]);
                break;
        }
    }

    public override void ReadDevices(World world)
    {
        var next = world.Input.Next;
        next.Pointer = pointer ?? next.Pointer;
        (next.LeftStick, next.RightStick) = (leftStick ?? next.LeftStick, rightStick ?? next.RightStick);
        next.HasGamepad |= hasGamepad;
    }

    private void Press(InputSnapshot next, IEnumerable<KeyCode> keys)
    {
        held.AddRange(keys);
        next.WentDown.AddRange(held);
        hasGamepad |= held.Exists(static key => key >= KeyCode.GamepadSouth);
    }

    private void PutFinger(InputSnapshot next, int finger, Vector2 place)
    {
        next.Touches.Add(new Touch(finger, fingers.ContainsKey(finger) ? TouchPhase.Moved : TouchPhase.Began, place));
        fingers[finger] = place;
    }

    private void LiftFinger(InputSnapshot next, int finger)
    {
        if (fingers.Remove(finger, out var place))
            next.Touches.Add(new Touch(finger, TouchPhase.Ended, place));
    }

    /// <summary>The last two numbers of a step.</summary>
    private static Vector2 Place(World world, string[] step) =>
        new Vector2(Number(step[^2]), world.ScreenPixels.Y - Number(step[^1])) / world.ScreenScale;

    private static bool AreKeys(string text) =>
        text.Split('+').All(static key => Enum.TryParse<KeyCode>(key, ignoreCase: true, out _));

    private static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out _);

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
