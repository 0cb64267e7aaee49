using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>The markers over characters and NPCs, as the game's templates set them up.</summary>
public class IndicatorTests
{
    [TestCase("TallowRing", ExpectedResult = true)]
    [TestCase("Candlewharf", ExpectedResult = false)]
    public bool AnotherPlayerIsMarkedWhileItIsAnEnemyAndInRange(string map)
    {
        using var session = new Session(guests: 1, map);
        var guest = session.Seats[1];
        var other = guest.Do(guest.World.FindAll<BasePlayerCharacterEntity>).Single(player => player != guest.Player);
        var indicator = IndicatorOf(other);
        session.Run(0.6);
        bool isMarked = indicator.enemyIndicator!.IsActive;
        Assert.That(IndicatorOf(guest.Player).enemyIndicator!.IsActive, Is.False, "never oneself");
        indicator.updateWithinRange = 0.5f;
        session.Run(Seat.FRAME);
        Assert.That(indicator.enemyIndicator.IsActive, Is.False, "out of range, without waiting for the next update");
        return isMarked;

        static CharacterAllianceIndicator IndicatorOf(BaseGameEntity entity) =>
            entity.SceneObject.Find("Head/Foe")!.Get<CharacterAllianceIndicator>()!;
    }

    [TestCase("TallowRing", ExpectedResult = "Enemy, Enemy; hidden: none")]
    [TestCase("Candlewharf", ExpectedResult = "Mark; hidden: none")]
    [TestCase("ChapelFrieze", "Pilgrim", "StartPainted", ExpectedResult = "Mark; hidden: none")]
    public string NothingMarksAHiddenPlayer(string map, string className = "Warden", string startScene = "Start")
    {
        using var session = new Session(guests: 1, map, className, startScene: startScene);
        session.Run(0.6);
        string seen = Marks();
        session.Seats[1].OnServer(static player =>
            player.ApplyBuff(BaseGameData.MakeDataId("GreyVeil"), BuffType.PotionBuff, 1, player));
        return $"{seen}; hidden: {Marks()}";

        string Marks()
        {
            var host = session.Host;
            var other = host.Do(host.World.FindAll<BasePlayerCharacterEntity>).Single(player => player != host.Player);
            var marks = other.SceneObject.GetAllInChildren<MeshRenderer>()
                .Where(static mark => mark.SceneObject.GetInParents<CharacterAllianceIndicator>() != null)
                .Select(static mark => mark.SceneObject.Name).ToList();
            return marks.Count == 0 ? "none" : string.Join(", ", marks);
        }
    }

    [Test]
    public void AQuestMarkerShowsOnlyInRange()
    {
        using var session = new Session();
        var seat = session.Host;
        var giver = seat.Do(() => seat.World.FindAll<NpcEntity>().First(person => person.HaveNewQuests(seat.Player)));
        var indicator = giver.SceneObject.GetInChildren<NpcQuestIndicator>()!;
        indicator.updateWithinRange = 10;
        var markers = indicator.SceneObject.Children;
        var shown = new[] { 2, 14, 2 }.Select(distance =>
        {
            seat.MoveTo(giver.Transform.Position - Vector3.UnitZ * distance);
            session.Run(0.6);
            return string.Join(' ', markers.Where(static marker => marker.IsActive).Select(static marker => marker.Name));
        });
        Assert.That(shown.ToList(), Is.EqualTo(new[] { "New", "", "New" }));
    }
}
