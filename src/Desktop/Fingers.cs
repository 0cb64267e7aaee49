namespace Vantrel.Desktop;

/// <summary>
/// Multi-touch input. Only an X server reports touches, and it then emulates no mouse clicks. Other systems map the first
/// finger to the mouse.
/// </summary>
internal sealed class Fingers : WindowPart
{
    private readonly XInputEvents events = new(XInputEvents.TOUCH_BEGIN, XInputEvents.TOUCH_UPDATE, XInputEvents.TOUCH_END);

    public override void ReadDevices(World world)
    {
        while (events.TryRead(out int kind, out int finger, out var place))
        {
            var phase = kind switch
            {
                XInputEvents.TOUCH_BEGIN => TouchPhase.Began,
                XInputEvents.TOUCH_UPDATE => TouchPhase.Moved,
                _ => TouchPhase.Ended,
            };
            var position = new Vector2(place.X, world.ScreenPixels.Y - place.Y) / world.ScreenScale;
            world.Input.Next.Touches.Add(new Touch(finger, phase, position));
        }
    }

    public override void Dispose() => events.Dispose();
}
