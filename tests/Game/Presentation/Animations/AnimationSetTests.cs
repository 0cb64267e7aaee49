namespace Vantrel.Game.Tests.Presentation;

public class AnimationSetTests
{
    private static readonly Clip Slash = new() { Name = "Slash", Length = 1.2f };

    private static readonly TestCaseData[] Actions =
    [
        new TestCaseData(new ActionAnimation(), 1, new[] { 0f }, 0).SetArgDisplayNames("untouched"),
        new TestCaseData(
            new ActionAnimation { clip = Slash, triggerDurationRate = 0.5f, extraDuration = 0.3f }, 1, new[] { 0.6f }, 1.5f)
            .SetArgDisplayNames("one hit and a rest"),
        new TestCaseData(
            new ActionAnimation { clip = Slash, triggerDurationRate = 0.5f, multiHitTriggerDurationRates = [0.75f, 0.25f] },
            1, new[] { 0.9f, 0.3f }, 1.2f).SetArgDisplayNames("two hits, in the designer's order"),
        new TestCaseData(
            new ActionAnimation
            {
                clip = Slash,
                durationType = AnimationDurationType.ByFixValue,
                fixDurationValue = 2,
                triggerDurationRate = 0.5f,
                animSpeedRate = 0.5f,
            },
            0.5f, new[] { 1f }, 2).SetArgDisplayNames("a length of its own, played slowly"),
    ];

    [TestCaseSource(nameof(Actions))]
    public void AnActionReportsItsHitTimesAndDuration(ActionAnimation action, float speedRate, float[] hits, float total)
    {
        Assert.That((action.Timing.SpeedRate, action.Timing.TotalDuration), Is.EqualTo((speedRate, total)));
        Assert.That(action.Timing.TriggerDurations, Is.EqualTo(hits).Within(1e-5));
    }

    /// <summary>A missing clip falls back to the closest one that is set.</summary>
    [TestCase(MovementClip.MoveLeft, ExpectedResult = "Run")]
    [TestCase(MovementClip.MoveBackwardRight, ExpectedResult = "Back")]
    [TestCase(MovementClip.WalkForwardLeft, ExpectedResult = "Run")]
    [TestCase(MovementClip.SprintRight, ExpectedResult = "Run")]
    [TestCase(MovementClip.SprintBackwardLeft, ExpectedResult = "Retreat")]
    [TestCase(MovementClip.CrouchIdle, ExpectedResult = null)]
    [TestCase(MovementClip.Jump, ExpectedResult = null)]
    public string? MissingMovementClipsFallBack(MovementClip clip)
    {
        var animations = new WeaponAnimations
        {
            idleClip = new Clip { Name = "Stand" },
            moveClip = new Clip { Name = "Run" },
            moveBackwardClip = new Clip { Name = "Back" },
            sprintBackwardClip = new Clip { Name = "Retreat" },
        };
        return animations.Movements[clip]?.Name;
    }
}
