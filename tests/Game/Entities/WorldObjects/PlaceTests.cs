using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Entities;

/// <summary>Warp portals, storages, workbenches and safe areas.</summary>
public class PlaceTests
{
    private const string CONTENT = """
        <template name="Arch">
          <WarpPortalEntity warpImmediatelyWhenEnter="true"/><SphereCollider isTrigger="true" radius="2"/>
        </template>
        <template name="Gate">
          <WarpPortalEntity warpSignals="#Sign"/><SphereCollider isTrigger="true" radius="1"/><object name="Sign"/>
        </template>
        <template name="Box">
          <StorageEntity lockable="true" canUseByEveryone="true">
            <storage slotLimit="5"/><droppingItems><item item="Rope" amount="5"/></droppingItems>
          </StorageEntity>
          <SphereCollider radius="0.2"/>
        </template>
        <template name="Bench">
          <WorkbenchEntity><itemCrafts>
            <item craftingItem="Rope"><craftRequirements><item item="Flax" amount="9"/></craftRequirements></item>
            <item craftingItem="Rope"><craftRequirements><item item="Flax" amount="2"/></craftRequirements></item>
          </itemCrafts></WorkbenchEntity>
          <SphereCollider radius="0.2"/>
        </template>
        <template name="Shed">
          <BuildingEntity/><object name="Wall"><BuildingMaterial/><BoxCollider/></object>
        </template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        <JunkItem name="Rope"/>
        """;

    [Test]
    public void AnImmediatePortalWarpsOnlyPlayers()
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: Register);
        hamlet.Host.Spawn<WarpPortalEntity>(
            "Arch", set: static arch => (arch.Transform.Position, arch.warpToPosition) = (new(20, 0, 0), new(0, 0, 30)));
        var hare = hamlet.Host.Spawn<MonsterCharacterEntity>(
            "Hare", set: static hare => hare.Transform.Position = new(20, 0, 0));
        var (ann, bob) = (hamlet.Find("Ann"), hamlet.Find("Bob"));
        hamlet.Host.Do(() => bob.Teleport(new Vector3(20, 0, 0)));
        hamlet.Game.Run(1);
        Assert.That(Vector3.Distance(bob.Transform.Position, new Vector3(0, 0, 30)), Is.LessThan(1));
        Assert.That((hare.Transform.Position.X, ann.Transform.Position.Z), Is.EqualTo((20f, 0f)).Within(2));
    }

    [Test]
    public void APortalShowsItsSignalToThePlayerInsideAndWarpsOnRequest()
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: Register);
        var (game, guest, bob) = (hamlet.Game, hamlet.Game.Clients[0], hamlet.Find("Bob"));
        var gate = hamlet.Host.Spawn<WarpPortalEntity>(
            "Gate", set: static gate => (gate.Transform.Position, gate.warpToPosition) = (new(20, 0, 0), new(0, 0, 30)));
        string Signs() => string.Join(
            ' ', game.Clients.Prepend(hamlet.Host).Select(peer => peer.CopyOf(gate).SceneObject.Children.Single().IsActive));
        void Ask() => guest.Do(() => Hamlet.OwnOf(guest)!.CallServerEnterWarp(gate.ObjectId));
        Ask();
        game.Run(0.5);
        Assert.That((Signs(), bob.Transform.Position.Z > 20), Is.EqualTo(("False False", false)), "too far");
        hamlet.Host.Do(() => bob.Teleport(new Vector3(20, 0, 0)));
        game.Run(1);
        Assert.That(Signs(), Is.EqualTo("False True"));
        Ask();
        game.Run(1);
        Assert.That((Signs(), MathF.Round(bob.Transform.Position.Z)), Is.EqualTo(("False False", 30f)));
    }

    /// <summary>The storage is locked, so opening it needs the password.</summary>
    [Test]
    public void AStorageStaysOpenUntilItsLastUserClosesIt()
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: Register);
        var (game, guest, host) = (hamlet.Game, hamlet.Game.Clients[0], hamlet.Host);
        var box = (StorageEntity)host.Do(() => host.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = "box",
            EntityId = host.World.Asset<StorageEntity>("Box").Identity.TemplateId,
            CurrentHp = 1,
            Position = new(5, 0, 0),
            IsLocked = true,
            LockPassword = LockPasswords.Hash("1234"),
        }, initialize: false))!;
        game.Run(0.5);
        var shown = new List<string>();
        guest.Do(() =>
        {
            guest.CopyOf(box).onOpen.Add(() => shown.Add("opens"));
            guest.CopyOf(box).onClose.Add(() => shown.Add("closes"));
            Hamlet.OwnOf(guest)!.onShowStorage += (type, id, weight, slots) => shown.Add($"{type}, {slots} slots");
        });
        void Ask(PeerWorld<LanManager> peer, Func<BasePlayerCharacterEntity, bool> request)
        {
            peer.Do(() => request(Hamlet.OwnOf(peer)!));
            game.Run(0.5);
        }
        Ask(guest, player => player.CallServerOpenStorage(box.ObjectId, "4321"));
        Assert.That(shown, Is.Empty);
        Ask(guest, player => player.CallServerOpenStorage(box.ObjectId, "1234"));
        Ask(guest, player => player.CallServerOpenStorage(box.ObjectId, "1234"));
        Assert.That(shown, Is.EquivalentTo(new[] { "opens", "Building, 5 slots" }), "once");
        Ask(host, player => player.CallServerOpenStorage(box.ObjectId, "1234"));
        Ask(guest, static player => player.CallServerCloseStorage());
        Assert.That(guest.CopyOf(box).IsOpen, "the host still has it open");
        Ask(host, static player => player.CallServerCloseStorage());
        Assert.That(shown, Has.Count.EqualTo(3).And.Contains("closes"));
        int stored = 0;
        host.Do(() =>
        {
            var flax = host.World.Asset<BaseItem>("Flax")!;
            for (int i = 0; i < 6; i++)
                host.Manager.IncreaseStorageItems(new StorageId(StorageType.Building, "box"),
                    CharacterItem.Create(flax, 1, flax.MaxStack), isStored => stored += isStored ? 1 : 0);
        });
        Assert.That(stored, Is.EqualTo(5));
    }

    /// <summary>Bob has a storage open: that of Ann's box, or the one which he reaches from everywhere.</summary>
    /// <returns>Whether he still sees what is put in.</returns>
    [TestCase(StorageType.Building, "waits", ExpectedResult = true)]
    [TestCase(StorageType.Building, "Ann locks it", ExpectedResult = false)]
    [TestCase(StorageType.Building, "Ann sets a code", ExpectedResult = false)]
    [TestCase(StorageType.Building, "locks his own", ExpectedResult = true)]
    [TestCase(StorageType.Building, "walks off", ExpectedResult = false)]
    [TestCase(StorageType.Building, "dies", ExpectedResult = false)]
    [TestCase(StorageType.Player, "Ann locks it", ExpectedResult = true)]
    [TestCase(StorageType.Player, "walks off", ExpectedResult = true)]
    public bool ABuildingsStorageClosesForThoseWhoMayNotUseIt(StorageType type, string deed)
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: Register);
        var (game, guest, host, bob) = (hamlet.Game, hamlet.Game.Clients[0], hamlet.Host, hamlet.Find("Bob"));
        var box = AddBox(hamlet, deed == "locks his own" ? "id-Bob" : "id-Ann");
        game.Run(0.5);
        var panels = new List<StorageType>();
        guest.Do(() => Hamlet.OwnOf(guest)!.onShowStorage += (type, _, _, _) => panels.Add(type));
        host.Do(() => bob.OpenStorage(type, box));
        game.Run(0.3);
        host.Do(() =>
        {
            if (deed == "Ann locks it")
                hamlet.Find("Ann").CallServerLockBuilding(box.ObjectId);
            else if (deed == "Ann sets a code")
                hamlet.Find("Ann").CallServerSetBuildingPassword(box.ObjectId, "1234");
            else if (deed == "locks his own")
                bob.CallServerLockBuilding(box.ObjectId);
            else if (deed == "walks off")
                bob.Teleport(new Vector3(40, 0, 0));
            else if (deed == "dies")
                bob.CurrentHp = 0;
        });
        game.Run(0.3);
        host.Do(() => host.Manager.IncreaseStorageItems(
            type == StorageType.Building ? new StorageId(type, "box") : new StorageId(type, bob.UserId),
            CharacterItem.Create(host.World.Asset<BaseItem>("Flax"))));
        game.Run(0.3);
        bool isOpen = Hamlet.OwnOf(guest)!.StorageItems.Any(static item => !item.IsEmptySlot());
        Assert.That(panels, Is.EqualTo(isOpen ? new[] { type } : [type, StorageType.None]), "its panel closes too");
        return isOpen;
    }

    /// <summary>Bob's box, in Ann's game.</summary>
    [TestCase(0, 0)]
    [TestCase(35, 35)]
    [TestCase(250, 32, Description = "eight in each heap")]
    public void WhatATornDownStorageHeldLiesOnTheGround(int stacks, int drops)
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: static peer =>
        {
            Register(peer);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
        });
        var (game, host) = (hamlet.Game, hamlet.Host);
        var box = AddBox(hamlet, "id-Bob");
        host.Do(() => host.Manager.GetStorageEntityItems(box).AddRange(
            Enumerable.Range(0, stacks).Select(_ => CharacterItem.Create(host.World.Asset<BaseItem>("Flax")))));
        game.Run(3);
        Assert.That(CountSaved(), Is.EqualTo(stacks));
        host.Do(() => hamlet.Find("Ann").CallServerDestroyBuilding(box.ObjectId));
        game.Run(3);
        var dropped = host.World.FindAll<ItemDropEntity>();
        int materials = dropped.RemoveAll(static drop => drop.DropItems[0].GetItem()!.Id == "Rope");
        Assert.That(materials, Is.EqualTo(stacks == 0 ? 1 : 0), "the box comes back if the game ends now");
        Assert.That(dropped, Has.Count.EqualTo(drops));
        Assert.That(dropped.Sum(static drop => drop.DropItems.Count), Is.EqualTo(stacks));
        Assert.That(dropped.Select(static drop => drop.Looters.Single()), Has.All.EqualTo(hamlet.Find("Bob").ObjectId));
        Assert.That(CountSaved(), Is.EqualTo(stacks));
        game.Run(60);
        Assert.That(CountSaved(), Is.Zero, "nobody has picked them up");

        int CountSaved() => host.Do(() =>
        {
            var saved = new StorageSaveData();
            saved.LoadPersistentData("id-Ann");
            return saved.storageItems.Count;
        });
    }

    [Test]
    public void TheOwnerOfATornDownStorageCanPickUpItsItemsAtOnce()
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: static peer =>
        {
            Register(peer);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            // Else that of the ground.
            GameInstance.Singleton.itemDropLayer.Set(9);
        });
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        var box = AddBox(hamlet, "id-Bob");
        host.Do(() => host.Manager.GetStorageEntityItems(box).AddRange(
            Enumerable.Range(0, 99).Select(_ => CharacterItem.Create(host.World.Asset<BaseItem>("Flax")))));
        game.Run(0.5);
        guest.Do(() => Hamlet.OwnOf(guest)!.CallServerDestroyBuilding(box.ObjectId));
        game.Run(0.5);
        guest.Do(() => Hamlet.OwnOf(guest)!.CallServerPickupNearbyItems());
        game.Run(0.5);
        Assert.That(hamlet.Find("Bob").NonEquipItems.Sum(static item => item.amount), Is.EqualTo(99));
    }

    /// <summary>What it holds would be lost with it, and swings at a foe beside it hit it too.</summary>
    [TestCase(0, ExpectedResult = true)]
    [TestCase(1, ExpectedResult = false)]
    public bool AStorageBreaksOnlyWhileItIsEmpty(int flax)
    {
        using var hamlet = new Hamlet(more: CONTENT, prepare: Register);
        return hamlet.Host.Do(() =>
        {
            var box = (StorageEntity)hamlet.Host.Manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = "box",
                EntityId = hamlet.Host.World.Asset<StorageEntity>("Box").Identity.TemplateId,
                CurrentHp = 1,
            }, initialize: false)!;
            hamlet.Host.Manager.IncreaseStorageItems(
                new StorageId(StorageType.Building, "box"),
                CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, (short)flax));
            box.HitBoxes[0].ReceiveDamage(
                Vector3.Zero, null,
                new() { [hamlet.Host.World.Asset<DamageElement>("Blow")!] = new MinMaxFloat { min = 9, max = 9 } },
                null, null, 0);
            return box.IsDead();
        });
    }

    [TestCase("Rope", 3, ExpectedResult = "Rope 1,Flax 1", Description = "the later of two recipes counts")]
    [TestCase("Rope", 1, ExpectedResult = "Flax 1")]
    [TestCase("Flax", 3, ExpectedResult = "Flax 3", Description = "no recipe")]
    public string AWorkbenchCraftsByItsRecipes(string wanted, int flax)
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: Register);
        var (guest, bob) = (hamlet.Game.Clients[0], hamlet.Find("Bob"));
        var bench = hamlet.Host.Spawn<WorkbenchEntity>(
            "Bench", set: static bench => bench.Transform.Position = new(5, 0, 0));
        hamlet.Host.Do(() => bob.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, (short)flax)));
        hamlet.Game.Run(0.3);
        Assert.That(guest.CopyOf(bench).IsDead(), Is.False, "players can see and choose it");
        guest.Do(() => Hamlet.OwnOf(guest)!.CallServerCraftItemByWorkbench(bench.ObjectId, BaseGameData.MakeDataId(wanted)));
        hamlet.Game.Run(0.3);
        return hamlet.Host.Do(() => string.Join(',', bob.NonEquipItems.OrderByDescending(item => item.GetItem()!.Id)
            .Select(item => $"{item.GetItem()!.Id} {item.amount}")));
    }

    [TestCase("bench", ExpectedResult = true)]
    [TestCase("", ExpectedResult = false, Description = "it belongs to the map")]
    public bool OnlyWorkbenchesOfPlayersAreHarmed(string id)
    {
        using var hamlet = new Hamlet(more: CONTENT, prepare: Register);
        var bench = hamlet.Host.Spawn<WorkbenchEntity>("Bench", set: bench => bench.Id = id);
        return hamlet.Host.Do(() => bench.CanReceiveDamageFrom(hamlet.Find("Ann")));
    }

    /// <summary>Two of them overlap between 0 and 10.</summary>
    [TestCase(-5, ExpectedResult = true)]
    [TestCase(5, ExpectedResult = true)]
    [TestCase(15, ExpectedResult = true, Description = "the first is left, the second isn't")]
    [TestCase(30, ExpectedResult = false)]
    public bool NobodyFightsInSafeAreas(float x)
    {
        using var hamlet = new Hamlet(more: CONTENT, prepare: Register);
        var ann = hamlet.Find("Ann");
        hamlet.Host.Do(() =>
        {
            foreach (float middle in (float[])[0, 10])
            {
                var area = new SceneObject("Market").Add<SafeArea>();
                area.Transform.Position = new Vector3(middle, 0, 0);
                var collider = area.SceneObject.Add<BoxCollider>();
                (collider.isTrigger, collider.size) = (true, new Vector3(20, 9, 20));
            }
            ann.Teleport(new Vector3(5, 0, 0));
        });
        hamlet.Game.Run(0.5);
        hamlet.Host.Do(() => ann.Teleport(new Vector3(x, 0, 0)));
        var shed = hamlet.Host.Spawn<BuildingEntity>("Shed", set: shed => shed.Position = new Vector3(x, 0, 5));
        hamlet.Game.Run(0.5);
        Assert.That(shed.IsInSafeArea, Is.EqualTo(ann.IsInSafeArea));
        return ann.IsInSafeArea && !ann.CanReceiveDamageFrom(null);
    }

    private static StorageEntity AddBox(Hamlet hamlet, string creatorId) =>
        (StorageEntity)hamlet.Host.Do(() => hamlet.Host.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = "box",
            EntityId = hamlet.Host.World.Asset<StorageEntity>("Box").Identity.TemplateId,
            CurrentHp = 1,
            Position = new(5, 0, 0),
            CreatorId = creatorId,
        }, initialize: false))!;

    private static void Register(PeerWorld<LanManager> peer)
    {
        GameInstance.AddWarpPortalEntities(peer.World.Assets<WarpPortalEntity>());
        GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
        GameInstance.Singleton.playerTag.Set("Player");
    }
}
