namespace Vantrel.Desktop.Tests.Play;

[Platform("Linux", Reason = "Only there tests have a mouse of their own.")]
public class DevicesTests : WindowTest
{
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
}
