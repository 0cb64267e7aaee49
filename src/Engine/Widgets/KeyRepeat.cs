namespace Vantrel.Engine.Widgets;

/// <summary>Auto-repeat for a key held while typing.</summary>
internal sealed class KeyRepeat(World world)
{
    private const double FIRST = 0.45;
    private const double NEXT = 0.035;

    private KeyCode held;
    private double due;

    public bool Comes(KeyCode key)
    {
        if (world.Input.WentDown(key))
        {
            (held, due) = (key, world.RealTime + FIRST);
            return true;
        }
        if (held != key || !world.Input.IsHeld(key) || world.RealTime < due)
            return false;
        due = world.RealTime + NEXT;
        return true;
    }
}
