namespace Vantrel.Engine.Worlds;

// The widgets' steps of a frame.
public sealed partial class World
{
    partial void DispatchPointer() => Ui.Dispatch();

    partial void LayOutWidgets()
    {
        Ui.Refill();
        Ui.LayoutNow();
    }
}
