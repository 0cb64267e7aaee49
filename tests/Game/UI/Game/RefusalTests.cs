namespace Vantrel.Game.Tests.UI;

/// <summary>What the rules refuse without a game message is explained on the HUD.</summary>
public class RefusalTests
{
    [TestCase("HillWayfarer", "Candlewharf", "Reedmoor", true)]
    [TestCase("HillDuellist", "Reedmoor", "Candlewharf", true)]
    [TestCase("ReedMarksman", "Reedmoor", "Candlewharf", true)]
    [TestCase("ReedMarksman", "GreywickKeep", null, false, Description = "to the camp, on the same map")]
    public void OnlyAGuestIsToldAtTheArchThatTheHostLeads(string body, string map, string? destination, bool isTold)
    {
        using var session = new Session(guests: 1, map: map, body: body);
        Assert.That(session.Seats[1].Shows("Hints/Guest"), Is.False, "the arch is far away");
        var arch = session.Host.Do(() => session.Host.World.FindAll<WarpPortalEntity>()
            .First(portal => portal.warpToMapInfo?.Id == destination).Transform.Position);
        foreach (var seat in session.Seats)
            seat.OnServer(player => player.Teleport(arch + Vector3.UnitZ * 1.5f));
        session.Run(0.5);
        Assert.That(session.Seats.Select(static seat => seat.Shows("Hints/Guest")), Is.EqualTo(new[] { false, isTold }));
    }

    /// <summary>The windows themselves say so.</summary>
    [Test]
    public void NothingIsRefusedToWhoeverLooksForFriendsOrMailThatALanGameLacks()
    {
        using var session = new Session();
        session.Host.Tap(KeyCode.N, KeyCode.M);
        session.Run(0.3);
        Assert.That(session.Host["Feed"].Children, Is.Empty);
        Assert.That(session.Host["Mails/Body/Write"].Get<Button>()!.interactable, Is.False, "it would be written in vain");
    }

    [Test]
    public void ARiderIsToldThatOneCannotFightFromTheSaddle()
    {
        using var session = new Session();
        session.Host.OnServer(static player => player.Mount(player.World.Asset<VehicleEntity>("MoorRam")));
        Assert.That(session.Host.Shows("Hints/Riding/NoFight"));
    }

    /// <summary>Monsters come no nearer than the side of the cart or of the boat.</summary>
    [TestCase("Cart", ExpectedResult = "Billhook SmokeCenser AshBow FlashlockCarbine")]
    [TestCase("Punt", ExpectedResult = "WatchBlade GuttingKnife Billhook SmokeCenser AshBow FlashlockCarbine")]
    public string ARiderIsToldThatHisWeaponIsTooShort(string vehicle)
    {
        using var session = new Session(map: "Reedmoor");
        session.Host.OnServer(player => player.EnterVehicle(
            player.World.FindAll<VehicleEntity>().First(found => found.SceneObject.Name == vehicle), seatIndex: 2));
        string[] weapons = ["WatchBlade", "GuttingKnife", "Billhook", "SmokeCenser", "AshBow", "FlashlockCarbine"];
        return string.Join(' ', weapons.Where(weapon =>
        {
            session.Host.OnServer(player => player.EquipWeapons =
                new EquipWeapons { rightHand = CharacterItem.Create(BaseGameData.MakeDataId(weapon)) });
            bool isTooShort = session.Host.Shows("Hints/Riding/NoReach");
            Assert.That(session.Host.Do(session.Host.Player.CanAttack), Is.EqualTo(!isTooShort), weapon);
            return !isTooShort;
        }));
    }

    [Test]
    public void BuildingOffAPlotIsRefusedWithTheReason()
    {
        using var session = new Session();
        var host = session.Host;
        host.Do(() => UICharacterHotkeys.SetupAndUseOtherHotkey(
            HotkeyType.Item, host.Player.NonEquipItems[host.IndexInBag("Strongbox")].id));
        var ground = host.World.ScreenSize * new Vector2(0.6f, 0.4f);
        host.Hand.MoveTo(ground);
        session.Run(0.2);
        Assert.That(host.Shows("Hints/Placing"));
        host.Hand.Press(ground);
        host.Hand.Release();
        session.Run(0.2);
        host.Click("Construct/Ways/Build");
        Assert.That((host.Shows("Construct/NoArea"), host.Shows("Construct/Description")), Is.EqualTo((true, false)));
    }

    [Test]
    public void TheFeedTellsOfAFullBagAndOfAWornOutTool([Values] bool isTool)
    {
        using var session = new Session();
        var host = session.Host;
        host.OnServer(player =>
        {
            var hatchet = CharacterItem.Create(BaseGameData.MakeDataId("Hatchet"));
            if (isTool)
            {
                hatchet.durability = 0.01f;
                player.EquipWeapons = new EquipWeapons { rightHand = hatchet };
                GameInstance.Singleton.GameplayRule.OnCharacterReceivedDamage(
                    player, player, CombatAmountType.NormalDamage, 1, null, null, 0);
                return;
            }
            player.OpenStorage(StorageType.Player, null);
            var (manager, log) = (BaseGameNetworkManager.Singleton, BaseGameData.MakeDataId("AlderLog"));
            manager.IncreaseStorageItems(player.CurrentStorageId, CharacterItem.Create(log));
            while (!player.IncreasingItemsWillOverwhelming(log, 1))
                player.IncreaseItems(CharacterItem.Create(log));
            manager.MoveItemFromStorage(player, player.CurrentStorageId, 0, 1, -1);
        });
        Assert.That(host["Feed"].Children.Select(static line => line.Find("Words")!.Get<Text>()!.text),
            Is.EqualTo(new[] { isTool ? "Hatchet is worn out" : "No room for more items" }));
    }

    [Test]
    public void ThingsThatFindNoRoomAreRefusedInOneLineForEachTry()
    {
        using var session = new Session();
        var host = session.Host;
        host.OnServer(static player =>
        {
            var log = player.World.Asset<BaseItem>("AlderLog");
            while (!player.IncreasingItemsWillOverwhelming(log.DataId, 1))
                player.IncreaseItems(CharacterItem.Create(log));
            for (int i = 0; i < 12; i++)
                ItemDropEntity.DropItem(player, CharacterItem.Create(log), [player.ObjectId]);
        });
        SceneObject? previous = null;
        for (int i = 0; i < 2; i++)
        {
            host.Do(host.Player.CallServerPickupNearbyItems);
            session.Run(2);
            var line = host["Feed"].Children.Single();
            Assert.That(line, Is.Not.SameAs(previous), "the second try is answered anew");
            previous = line;
        }
    }

    [Test]
    public void EachFailureToRefineIsTold()
    {
        using var session = new Session();
        session.Host.Do(static () =>
        {
            for (int i = 0; i < 2; i++)
                BaseGameNetworkManager.Singleton.ClientReceiveGameMessage(GameMessage.Type.RefineFail);
        });
        Assert.That(session.Host["Feed"].Children, Has.Count.EqualTo(2));
    }

    [Test]
    public void WhoeverHoldsTheAttackKeyReadsOnceThatAmmunitionLacks()
    {
        using var session = new Session(className: "Fowler");
        var host = session.Host;
        host.OnServer(static player => player.NonEquipItems.Clear());
        host.World.Input.Next.WentDown.Add(KeyCode.F);
        session.Run(1);
        var line = host["Feed"].Children.Single();
        session.Run(6);
        Assert.That(host["Feed"].Children.Single(), Is.SameAs(line));
        host.Hand.Release(KeyCode.F);
        session.Run(6);
        Assert.That(host["Feed"].Children, Is.Empty);
    }

    [Test]
    public void ChangingWeaponsInMidAttackIsRefusedWithTheReason()
    {
        using var session = new Session();
        var host = session.Host;
        host.Tap(KeyCode.F);
        Assert.That(host.Shows("Hints/Busy"), Is.False);
        host.Tap(KeyCode.Q);
        Assert.That(host.Shows("Hints/Busy"));
    }
}
