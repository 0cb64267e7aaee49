namespace Vantrel.Engine.Worlds;

// The widgets' steps of a frame.
public sealed partial class World
{
    private Action? dispatch;

    /// <summary>An exception in a listener of typing or closing is logged, and the frame continues.</summary>
    partial void DispatchPointer() => Try(dispatch ??= Ui.Dispatch);

    partial void LayOutWidgets()
    {
        Ui.Refill();
        Ui.LayoutNow();
    }
}
