namespace Vantrel.Engine.Widgets;

// Short words on what lies under a pointer that rests.
public sealed partial class Ui
{
    /// <summary>In seconds.</summary>
    private const double REST = 0.4;

    private Tip? tip;
    private double tipDue;

    private void FollowTip(Tip? next, Vector2 pointer, bool isPressed)
    {
        if (next != tip)
        {
            if (tip.IsAlive())
                tip.Hide();
            (tip, tipDue) = (next, world.RealTime + REST);
        }
        if (next == null)
            return;
        if (isPressed)
        {
            // Who presses knows what it is, and wants to see what comes of it.
            tipDue = double.PositiveInfinity;
            next.Hide();
        }
        else if (world.RealTime >= tipDue)
            next.ShowAt(pointer);
    }
}
