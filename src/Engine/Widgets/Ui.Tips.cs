namespace Vantrel.Engine.Widgets;

// Tooltips.
public sealed partial class Ui
{
    /// <summary>In seconds.</summary>
    internal const double TIP_DELAY = 0.4;

    private Tip? tip;
    private double tipDue;

    private static Tip? FindTip(SceneObject? top) => top?.GetInParents<Tip>() is { IsActivated: true } found ? found : null;

    private void FollowTip(Tip? next, Vector2 pointer, bool isFinger = false, bool isPressed = false)
    {
        if (next != tip)
        {
            if (tip.IsAlive())
                tip.Hide();
            (tip, tipDue) = (next, world.RealTime + TIP_DELAY);
        }
        if (next == null)
            return;
        if (isPressed)
        {
            // A press hides the tooltip until the pointer moves to another one, so it doesn't cover the result.
            tipDue = double.PositiveInfinity;
            next.Hide();
        }
        else if (world.RealTime >= tipDue)
            next.ShowAt(pointer, isFinger);
    }
}
