using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>Warnings and hit icons in the game's own layouts.</summary>
public class HudFeedbackTests
{
    [Test]
    public void OnlyTheOwnHudShowsABlockAndWarnsOfWounds()
    {
        using var session = new Session(guests: 1);
        var (host, guest) = (session.Host, session.Seats[1]);
        guest.OnServer(static player => player.CallAllAppendCombatAmount(CombatAmountType.BlockedDamage, 1));
        Assert.That(
            (guest.Shows("Hits/Blocked"), guest.Shows("Hits/Missed"), host.Shows("Hits/Blocked")),
            Is.EqualTo((true, false, false)));
        session.Run(2);
        Assert.That(guest.Shows("Hits/Blocked"), Is.False);

        string Heard() => string.Join(' ', guest["Warnings/Sounds"].Children
            .Where(sound => sound.Get<AudioSource>()!.IsPlaying).Select(sound => sound.Name));
        Assert.That(Heard(), Is.Empty);
        guest.OnServer(static player => player.CurrentFood = player.MaxFood / 4);
        Assert.That(Heard(), Is.EqualTo("HungerLow"));

        guest.Do(static () => AudioManager.Singleton!.sfxVolumeSetting.IsOn = false);
        guest.OnServer(static player => player.CurrentHp = 0);
        Assert.That(
            guest.Player.SceneObject.Get<CharacterDeathSoundComponent>()!.audioSource!.mute, Is.True, "effects are off");
    }

    [TestCase("PaintedWayfarer", ExpectedResult = true)]
    [TestCase("PaintedPilgrim", ExpectedResult = false)]
    public bool TheKeysPageOffersToRunToWhoCan(string body)
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", body: body, startScene: "StartPainted");
        var host = session.Host;
        host.Tap(KeyCode.LeftShift);
        host.Hold(KeyCode.D);
        session.Run(0.5);
        bool runs = host.Player.ExtraMovementState == ExtraMovementState.IsSprinting;
        host.LetGo(KeyCode.D);
        host.Tap(KeyCode.Escape);
        host.Click("SystemMenu/Box/Ways/Keys");
        Assert.That(host.Shows("SystemMenu/Keys/Body/Walk"));
        Assert.That(host.Shows("SystemMenu/Keys/Body/Sprint"), Is.EqualTo(runs));
        return runs;
    }

    [Test]
    public void ThePaintedWorldShowsWoundsAndHitsAndHidesVeiledPlayers(
        [Values("PaintedWayfarer", "PaintedPilgrim")] string body)
    {
        using var session =
            new Session(guests: 1, map: "ChapelFrieze", className: "Pilgrim", body: body, startScene: "StartPainted");
        var (host, guest) = (session.Host, session.Seats[1]);
        var bar = guest.Player.SceneObject.GetInChildren<Zerv_HPToggle>()!.hpContainer!;
        var fill = guest["Gauges/Panel/Health/Fill"].Get<Image>()!;
        var healthy = fill.color;
        Assert.That(bar.IsActive, Is.False);
        guest.OnServer(static player =>
        {
            player.CurrentHp = player.MaxHp / 5;
            player.CallAllAppendCombatAmount(CombatAmountType.Miss, 0);
        });
        session.Run(0.6);
        Assert.That((bar.IsActive, guest.Player.SceneObject.Find("Hits/Missed")!.IsActive), Is.EqualTo((true, true)));
        Assert.That(fill.color, Is.Not.EqualTo(healthy));
        guest.OnServer(static player => player.CurrentHp = player.MaxHp);
        session.Run(0.6);
        Assert.That((bar.IsActive, fill.color), Is.EqualTo((false, healthy)));

        var candle = guest.World.FindAll<ObjectSorter>().First(sorter => sorter.SceneObject.Name.Contains("Candle"));
        guest.OnServer(player => player.Teleport(candle.Transform.Position + new Vector3(0, 3, 0)));
        Assert.That(candle.SceneObject.Get<SpriteRenderer>()!.color.A, Is.EqualTo(0.5f), "what hides the player fades");

        guest.OnServer(static player => player.ApplyBuff(BaseGameData.MakeDataId("GreyVeil"), BuffType.PotionBuff, 1, null));
        foreach (string look in (string[])["Body", "Rider"])
            Assert.That(session.Peers.Server.CopyOf(guest.Player).SceneObject.Find(look)!.IsForcedOff, Is.True, look);

        // The bag opens and closes with the shop, and its key still works.
        host.Do(() => host["Shop"].SetActive(true));
        session.Run(0.1);
        Assert.That(host.Shows("Inventory"), Is.True);
        host.Do(() => host["Shop"].SetActive(false));
        session.Run(0.1);
        Assert.That(host.Shows("Inventory"), Is.False);
        host.Tap(KeyCode.I);
        Assert.That(host.Shows("Inventory"), Is.True);
    }

    /// <summary>Or what stands before both would hide only the ram.</summary>
    [Test]
    public void APaintedRiderIsDrawnJustBeforeHisRam()
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", startScene: "StartPainted");
        var host = session.Host;
        var ram = host.World.FindAll<VehicleEntity>().Single();
        host.OnServer(player => player.EnterVehicle(ram, 0));
        host.Hold(KeyCode.S);
        session.Run(0.4);
        int OrderOf(BaseGameEntity entity, string look) =>
            entity.SceneObject.Find(look)!.Get<SpriteRenderer>()!.sortingOrder;
        Assert.That(OrderOf(host.Player, "Rider") - OrderOf(ram, "Body"), Is.InRange(10, 20));
    }

    [Test]
    public void AllPeersMeetTheSameEnemiesAtTheBarrow()
    {
        using var session = new Session(guests: 1, map: "Reedmoor");
        var guest = session.Seats[1];
        guest.OnServer(static player => player.Teleport(new Vector3(66, 12, 58)));
        session.Run(1.5);
        string[] Standing<T>(Seat seat) where T : Component =>
            seat.Do(() => seat.World.FindAll<T>().Single().SceneObject.Children
            .Where(enemy => enemy.IsActive).Select(enemy => enemy.Name).ToArray());
        string[] watch = Standing<Zerv_RandomEnemySpawner>(session.Host);
        string[] elite = Standing<Zerv_RandomEnemySpawner_Elite>(session.Host);
        Assert.That(
            (watch.Length is 2 or 3, watch.Count(name => name.EndsWith("Brawler")), elite.Length), Is.EqualTo((true, 1, 1)));
        Assert.That(Standing<Zerv_RandomEnemySpawner>(guest), Is.EqualTo(watch));
        Assert.That(Standing<Zerv_RandomEnemySpawner_Elite>(guest), Is.EqualTo(elite));
    }
}
