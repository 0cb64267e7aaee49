namespace Vantrel.Game.Tests.UI;

/// <summary>The first quests in the real content, on foot with the start weapon: no skills, potions or points.</summary>
public class FirstHourTests
{
    private const string MARDA = "Marda Tallowhand";
    private const string QUILL = "Widow Quill";

    private Session session = null!;
    private float lowestHealth;

    private Seat Host => session.Host;

    private BasePlayerCharacterEntity Player => Host.Player;

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void EachClassFinishesTheFirstTwoQuestsInGoodHealth([Values("Warden", "Lampwright", "Fowler")] string className)
    {
        (session, lowestHealth) = (new Session(className: className), 1);
        Assert.That(MarkOf(MARDA), Is.EqualTo("New"));
        Talk(MARDA, "I'm new here. Any work?", "I'll do it.", "South it is.");
        Assert.That(MarkOf(MARDA), Is.EqualTo("Ongoing"));
        Assert.That(Shown("Tracker"), Does.Contain("Kill Soot Hare: 0/5").And.Contain("Lit Arch"));

        Hunt(until: "Kill Soot Hare: Complete");
        Assert.That(Shown("Tracker"), Does.Contain("Tell Marda"));
        Assert.That(MarkOf(MARDA), Is.EqualTo("Done"));
        Talk(MARDA, "The hares won't trouble you again.", "I'll take my reward.", "What else is there?",
            "Is there more work?", "I'll do it.", "Until morning, then.");
        Assert.That(Player.Level, Is.EqualTo(2));

        Hunt(until: "Collect Tallow: Complete");
        Assert.That((MarkOf(MARDA), MarkOf(QUILL)), Is.EqualTo(("Ongoing", "Done")));
        Talk(QUILL);
        Assert.That(Shown("Feed"), Does.Contain("Watch Cap"));
        Assert.That(Player.Quests.Select(static quest => quest.isComplete), Is.EqualTo(new[] { true, true }));
        Assert.That(lowestHealth, Is.GreaterThan(0.4));
    }

    /// <summary>Goes to the moor, fights hare after hare with F, picks up with G, and comes home.</summary>
    private void Hunt(string until)
    {
        if (Shown("Tracker").Contains(until))
            return;
        PassTheArch("Reedmoor");
        for (int fights = 0; !Shown("Tracker").Contains(until); fights++)
        {
            Assert.That(fights, Is.LessThan(30), Shown("Tracker"));
            var hare = Nearest<BaseMonsterCharacterEntity>(static foe => foe.Title == "Soot Hare" && !foe.IsDead())!;
            WalkTo(hare, 5);
            Host.Tap(KeyCode.F);
            if (Host.Do(static () => BasePlayerCharacterController.Singleton!.SelectedEntity) is DamageableEntity target)
                Until(() => !target.IsAlive() || target.IsDead(), "the target is dead");
            Run(1);
            for (int i = 0; i < 2 && Nearest<ItemDropEntity>(drop => DistanceTo(drop) < 12) is { } drop; i++)
            {
                WalkTo(drop, 1.5f);
                Host.Tap(KeyCode.G);
            }
        }
        PassTheArch("Candlewharf");
    }

    private void PassTheArch(string map)
    {
        var arch = Nearest<WarpPortalEntity>(static portal => portal.warpToMapInfo?.Id is "Reedmoor" or "Candlewharf")!;
        var goal = arch.Transform.Position;
        Until(() =>
        {
            BasePlayerCharacterController.OwningCharacter?.PointClickMovement(goal);
            return !arch.IsAlive();
        }, "the player has left the map");
        Until(() => Host.IsPlaying, "the player has arrived");
        Run(1);
        Assert.That(Host.TextOf("Map/Caption"), Is.EqualTo(map));
    }

    private void Talk(string title, params string[] answers)
    {
        WalkTo(Person(title), 1.8f);
        Host.Tap(KeyCode.E);
        foreach (string answer in answers)
            Host.Click(Host["Talk/Menu"].Children.Single(row => Shown(row) == answer));
        Run(0.6);
    }

    private void WalkTo(BaseGameEntity goal, float distance)
    {
        Until(() =>
        {
            if (!goal.IsAlive() || DistanceTo(goal) < distance)
                return true;
            Player.PointClickMovement(goal.Transform.Position);
            return false;
        }, $"the player has reached {goal}");
        Host.Do(() => Player.StopMove());
    }

    private void Until(Func<bool> isSo, string what)
    {
        for (int i = 0; !Host.Do(isSo); i++)
        {
            Assert.That(i, Is.LessThan(600), $"Waited a minute until {what}.");
            Run(0.1);
        }
    }

    private void Run(double seconds)
    {
        session.Run(seconds);
        if (Host.IsPlaying)
            lowestHealth = Math.Min(lowestHealth, Host.Do(() => (float)Player.CurrentHp / Player.MaxHp));
    }

    private float DistanceTo(BaseGameEntity entity) =>
        Vector3.Distance(entity.Transform.Position, Player.Transform.Position);

    private T? Nearest<T>(Func<T, bool> isWanted) where T : BaseGameEntity =>
        Host.Do(() => Host.World.FindAll<T>().Where(isWanted).MinBy(DistanceTo));

    private NpcEntity Person(string title) => Nearest<NpcEntity>(person => person.Title == title)!;

    private string? MarkOf(string title) => Person(title).SceneObject.GetInChildren<NpcQuestIndicator>()!
        .SceneObject.Children.SingleOrDefault(static mark => mark.IsActive)?.Name;

    private string Shown(string path) => Shown(Host[path]);

    private static string Shown(SceneObject part) => string.Join('\n', part.GetAllInChildren<Text>()
        .Where(static text => text.SceneObject.ActiveInHierarchy).Select(static text => text.text));
}
