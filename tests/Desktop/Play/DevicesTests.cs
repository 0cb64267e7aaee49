namespace Vantrel.Desktop.Tests.Play;

[Platform("Linux", Reason = "Only there tests have a mouse of their own.")]
public class DevicesTests : WindowTest
{
    /// <summary>The mouse moves farther than the window is wide, as when a shooter turns round.</summary>
    [Test]
    public void ALockedCursorMovesWithoutEndAndWithoutAJump()
    {
        Window.Add(new Devices());
        var moved = Vector2.Zero;
        using var hand = new XHand(World, Frame);
        hand.MoveTo(new Vector2(30, 20));
        Frame();
        (World.Input.IsCursorLocked, World.Input.IsCursorVisible, moved) = (true, false, default);
        for (int i = 0; i < 5; i++)
            Frame();
        Assert.That(moved, Is.EqualTo(Vector2.Zero), "locking turns no camera");
        int steps = (int)World.ScreenSize.X / 20;
        for (int i = 0; i < steps; i++)
            hand.MoveBy(40, 0);
        Assert.That(moved, Is.EqualTo(new Vector2(steps * 40, 0)));
        (World.Input.IsCursorLocked, World.Input.IsCursorVisible) = (false, true);
        Frame();
        Frame();
        hand.Click(new Vector2(100, 80));

        void Frame()
        {
            Window.RunFrame(0.1);
            moved += World.Input.PointerMove;
        }
    }

    [Test]
    public void AClickCountsOnceHoweverShortItIs()
    {
        Window.Add(new Devices());
        var clicks = new List<Vector2>();
        using var hand = new XHand(World, Frame);
        var (here, there) = (new Vector2(100, 80), new Vector2(200, 120));
        hand.MoveTo(here);
        hand.ClickQuickly();
        Frame();
        Frame();
        hand.ClickQuickly();
        Frame();
        hand.MoveTo(there);
        hand.Click(there);
        Frame();
        Assert.That(clicks, Is.EqualTo(new[] { here, here, there }));

        void Frame()
        {
            Window.RunFrame(0.1);
            if (World.Input.WentDown(KeyCode.Mouse0))
                clicks.Add(World.Input.Pointer);
        }
    }

    /// <summary>Others may play in this game.</summary>
    [Test]
    public void TheGameRunsOnWhileItsWindowIsMinimized()
    {
        using var hand = new XHand(World, static () => { });
        // Without it, a window that waits to be shown again would wait for ever.
        using var rescue = new Timer(_ => hand.Minimize(false), null, TimeSpan.FromSeconds(20), Timeout.InfiniteTimeSpan);
        hand.Minimize(true);
        for (int i = 0; i < 10; i++)
            Window.RunFrame(0.1);
        Assert.That((bool)Raylib_cs.Raylib.IsWindowMinimized());
        hand.CloseWindow();
        Window.Run();
    }

    [Test]
    public void TheWindowClosesAlsoWhenAskedInTheMidstOfAFrame()
    {
        using var hand = new XHand(World, static () => { });
        World.Post(() =>
        {
            hand.CloseWindow();
            World.Post(World.Quit);
        });
        Window.Run();
        Assert.That(World.HasQuit, Is.False, "the window closed before");
    }
}
