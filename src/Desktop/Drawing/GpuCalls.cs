namespace Vantrel.Desktop.Drawing;

/// <summary>
/// Passes what a picture asks of the graphics driver through one place, so that it can be recorded and asked again without
/// all that led to it. That bare loop is what the painters' own cost is measured against.
/// </summary>
internal static class GpuCalls
{
    private static List<Action>? recording;

    /// <summary>Ask it before adding a call with values, which would else make an object each time.</summary>
    public static bool IsRecording => recording != null;

    public static void Do(Action call)
    {
        recording?.Add(call);
        call();
    }

    public static void Add(Action call) => recording?.Add(call);

    /// <summary>Does something, and answers the calls to which it led.</summary>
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
