namespace Vantrel.Desktop.Drawing;

/// <summary>
/// Routes graphics calls through one place, so that a frame can be recorded and replayed. The replay is the baseline against
/// which the painters' own cost is measured.
/// </summary>
internal static class GpuCalls
{
    private static List<Action>? recording;

    /// <summary>Check this before adding a call that captures values, to avoid allocating a closure.</summary>
    public static bool IsRecording => recording != null;

    public static void Do(Action call)
    {
        recording?.Add(call);
        call();
    }

    public static void Add(Action call) => recording?.Add(call);

    /// <summary>Runs the action and returns the graphics calls that it made.</summary>
    public static IReadOnlyList<Action> Record(Action drawing)
    {
        var calls = recording = [];
        try
        {
            drawing();
        }
        finally
        {
            recording = null;
        }
        return calls;
    }
}
