namespace Vantrel.Game.Tests.UI;

public class FollowerTests : UITest
{
    [Test]
    public void AWidgetEasesTowardsItsTargetOrJumpsAndHidesWhileThatIsBehind()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var target = new SceneObject("Target");
        target.Transform.Position = new Vector3(0, 0, 10);
        var number = new SceneObject("Number", Canvas).Add<Text>();
        number.text = "12";
        number.SceneObject.Add<UIFollowWorldObject>().TargetObject = target.Transform;
        Frame();
        Assert.That(number.Transform.Position, Is.EqualTo(new Vector3(400, 300, 0)), "it starts far away");

        target.Transform.Position = camera.ScreenToWorldPoint(new Vector3(450, 300, 10));
        World.Frame(0.1);
        Assert.That(number.Transform.Position.X, Is.EqualTo(425).Within(0.1), "half of the way in a tenth of a second");
        Assert.That(World.Ui.DrawList(Canvas.Get<Canvas>()!), Has.Count.EqualTo(1));

        target.Transform.Position = new Vector3(0, 0, -10);
        Frame();
        Assert.That(World.Ui.DrawList(Canvas.Get<Canvas>()!), Is.Empty);
    }

    [TestCase(50, 200, "50/200", "25%", 0.25f)]
    [TestCase(1250, 1000, "1,250/1,000", "125%", 1)]
    [TestCase(0, 0, "0/0", "100%", 1)]
    public void AGaugeShowsItsValueBothWays(int current, int max, string value, string percentage, float fill)
    {
        var gauge = new UIGageValue { textValue = Canvas.Add<TextWrapper>(), imageGage = Canvas.Add<Image>() };
        gauge.textValue.nativeText = Canvas.Add<Text>();
        gauge.Update(current, max);
        Assert.That((gauge.textValue.text, gauge.imageGage.fill), Is.EqualTo((value, fill)));
        gauge = new UIGageValue { textValue = gauge.textValue, displayType = UIGageValue.DisplayType.Percentage };
        gauge.Update(current, max);
        Assert.That(gauge.textValue.text, Is.EqualTo(percentage));
    }
}
