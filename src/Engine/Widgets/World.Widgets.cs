namespace Vantrel.Engine.Worlds;

// The widgets' steps of a frame.
public sealed partial class World
{
    private Action? dispatch;

    /// <summary>Whoever hears of typing or of a window's end may fail, and the frame goes on.</summary>
    partial void DispatchPointer() => Try(dispatch ??= Ui.Dispatch);

    partial void LayOutWidgets()
    {
        Ui.Refill();
        Ui.LayoutNow();
    }
}
