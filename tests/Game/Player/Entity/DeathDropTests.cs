/*
 * Checks what a player character's death leaves on the ground, where it lies and who may loot it.
 * Most tests build a Hamlet from inline templates. Its prepare callback registers those templates
 * in GameInstance and points the selected character at one of them, which has to happen before the
 * bodies are looked up. The tests then act on the server's world inside Do and read the result
 * back as ItemDropEntity objects. Death comes from zero HP followed by ValidateRecovery, from a
 * fall, or is there from the start; the weapon set is dropped by a direct call. The last test goes
 * through UI.Session to cover respawn and pickup.
 */
using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Player;

public class DeathDropTests
{
    /// <summary>Cid has hit first, a hare last. Each stack becomes a drop of its own.</summary>
    [TestCase("", "Cid 60, Hare 50", ExpectedResult = "Cid may take Flax 3 Rope 1")]
    [TestCase("", "Cid 40, Hare 70", ExpectedResult = "Bob may take Flax 3 Rope 1")]
    [TestCase("AttackingEntitiesThatItemsWontDrop=\"Hare\"", "Cid 40, Hare 70", ExpectedResult = "")]
    [TestCase("AttackingEntitiesThatItemsWontDrop=\"Hare\"", "Cid 60, Hare 50",
        ExpectedResult = "Cid may take Flax 3 Rope 1")]
    [TestCase("DoNotDropItems=\"true\"", "Cid 99", ExpectedResult = "")]
    [TestCase("OnlyDropItemIfNotInSafeZone=\"true\"", "Hunger, safe", ExpectedResult = "")]
    [TestCase("IfAttackerToGetLootIsPlayerOnlyDropItemIfNotInSafeZone=\"true\"", "Hunger, safe",
        ExpectedResult = "Bob may take Flax 3 Rope 1")]
    public string SettingsAndDamageDecideWhoLootsDeathDrops(string settings, string death)
    {
        // The settings text is pasted unchanged into the PlayerCharacterEntity tag, so a case has
        // to spell it as XML attributes. The onDead line is what ties a death to OnPlayerDeath;
        // without it the body would die and that method would not be called from here.
        using var hamlet = new Hamlet(guests: 2, $"""
            <template name="Mortal" layer="Character"><InstantModel/>
              <PlayerCharacterEntity {settings}/><on event="onDead" target="#" call="OnPlayerDeath"/>
              <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/><RigidBodyEntityMovement/>
            </template>
            <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
            <JunkItem name="Rope"/>
            """, prepare: static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddCharacterEntities([peer.World.Asset<PlayerCharacterEntity>("Mortal")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            // Cid is a player like Bob, so the map is switched to Pvp for his hits to count.
            peer.World.Asset<MapInfo>("Moor").pvpMode = PvpMode.Pvp;
            // The id has to be made from the same name as the template registered above, since it
            // is what links the character to that body.
            peer.Manager.SelectedCharacter!.EntityId = BaseGameData.MakeDataId("Mortal");
        });
        var (host, bob, cid) = (hamlet.Host, hamlet.Find("Bob"), hamlet.Find("Cid"));
        var hare = host.Spawn<MonsterCharacterEntity>("Hare");
        // Hits, death and the check of the drops share one Do call with no Run in between, so the
        // drops are read right after ValidateRecovery.
        return host.Do(() =>
        {
            // Two different items make two stacks, hence two drops: Flax with an amount of 3, and
            // Rope with the default amount of 1.
            bob.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 3));
            bob.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Rope")));
            // Each part is a name with a damage, or a single word. "Cid 60, Hare 50" makes two
            // hits and Cid may loot, though the hare came last; with 40 against 70 the hare did
            // more, and the loot is left to Bob. "Hunger" has no number and is not "safe", so it
            // does nothing and Bob dies without having been hit.
            foreach (string part in death.Split(", "))
            {
                string[] words = part.Split(' ');
                if (words[0] == "safe")
                    bob.EnterSafeArea(bob);
                else if (words.Length > 1)
                    Hit(bob, words[0] == "Cid" ? cid : hare, int.Parse(words[1]));
            }
            // HP is set to zero whatever the hits have left, as the Hunger cases deal no damage.
            // ValidateRecovery has to follow, for the death to be handled before the drops are
            // searched.
            bob.CurrentHp = 0;
            bob.ValidateRecovery();
            var drops = host.World.FindAll<ItemDropEntity>();
            // A looter must be able to take every drop, not just one. TrueForAll is true for an
            // empty list, so the count is checked first; otherwise both players would pass when
            // nothing dropped.
            var looters = new[] { bob, cid }
                .Where(player => drops.Count > 0 && drops.TrueForAll(drop => drop.IsAbleToLoot(player)));
            // Sorting the texts makes the result independent of the order in which the drops are
            // found.
            return drops.Count == 0 ? "" : $"{string.Join(' ', looters.Select(looter => looter.CharacterName))} may take "
                + string.Join(
                    ' ', drops.Select(drop => $"{drop.DropItems[0].GetItem()!.Id} {drop.DropItems[0].amount}").Order());
        });
    }

    [Test]
    public void WhoFallsOffTheMapLeavesItsBagWhereItLastStood()
    {
        using var hamlet = new Hamlet(guests: 1, """
            <template name="Mortal" layer="Character"><InstantModel/>
              <PlayerCharacterEntity/><on event="onDead" target="#" call="OnPlayerDeath"/>
              <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/><RigidBodyEntityMovement/>
            </template>
            <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
            """, prepare: static peer =>
        {
            GameInstance.AddCharacterEntities([peer.World.Asset<PlayerCharacterEntity>("Mortal")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            var character = peer.Manager.SelectedCharacter!;
            character.EntityId = BaseGameData.MakeDataId("Mortal");
            // The item goes into the character's data before the body exists, so no step on the
            // server is needed to fill the bag.
            character.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 3));
        });
        var (host, bob, guest) = (hamlet.Host, hamlet.Find("Bob"), hamlet.Game.Clients[0]);
        // This puts Bob one unit short of the edge. The following Run gives the guest time to
        // learn its new position before it starts walking from there.
        host.Do(() => bob.Teleport(new Vector3(99, 0, 20)));
        hamlet.Game.Run(1);
        // The ground ends at 100.
        guest.Do(() => Hamlet.OwnOf(guest)!.KeyMovement(Vector3.UnitX, MovementState.Forward));
        hamlet.Game.Until(bob.IsDead, "it has fallen off the map");
        var drop = host.World.FindAll<ItemDropEntity>().Single();
        // The distance includes height, so a bag left with the falling body, more than 1 below the
        // ground, would fail here. Single above also demands that the one stack made exactly one
        // drop.
        Assert.That(Vector3.Distance(drop.Transform.Position, new Vector3(100, 0, 20)), Is.LessThan(1));
    }

    /// <summary>It kept its items when it died, in a safe area or on a map without death drops.</summary>
    [Test]
    public void ACharacterThatJoinsDeadDropsNothing()
    {
        using var hamlet = new Hamlet(guests: 1, """
            <template name="Mortal" layer="Character"><InstantModel/>
              <PlayerCharacterEntity/><on event="onDead" target="#" call="OnPlayerDeath"/>
              <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/><RigidBodyEntityMovement/>
            </template>
            <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
            """, prepare: static peer =>
        {
            GameInstance.AddCharacterEntities([peer.World.Asset<PlayerCharacterEntity>("Mortal")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            // HP is already zero in the data, so the character enters the world dead instead of
            // dying in it. The template still wires onDead to OnPlayerDeath, so a death reported
            // on joining would show up as a missing stack.
            var character = peer.Manager.SelectedCharacter!;
            (character.EntityId, character.CurrentHp) = (BaseGameData.MakeDataId("Mortal"), 0);
            character.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 3));
        });
        var bob = hamlet.Find("Bob");
        Assert.That((bob.IsDead(), bob.NonEquipItems.Sum(static item => item.amount)), Is.EqualTo((true, 3)));
    }

    [Test]
    public void AWeaponSetDropsForTheLooterAndStaysAsItIs()
    {
        using var hamlet = new Hamlet(guests: 1, """
            <template name="Mortal" layer="Character"><InstantModel/><WeaponDropper/><RigidBodyEntityMovement/></template>
            <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
            """, prepare: static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddCharacterEntities([peer.World.Asset<PlayerCharacterEntity>("Mortal")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            peer.Manager.SelectedCharacter!.EntityId = BaseGameData.MakeDataId("Mortal");
        });
        var (ann, bob) = (hamlet.Find("Ann"), (WeaponDropper)hamlet.Find("Bob"));
        hamlet.Host.Do(() =>
        {
            var weapons = new EquipWeapons { rightHand = CharacterItem.Create(BaseGameData.MakeDataId("BareFists")) };
            // No death is involved. Ann is named as the looter, so the drop must accept her and
            // refuse Bob, although he dropped it.
            bob.Drop(weapons, ann);
            var drop = hamlet.Host.World.FindAll<ItemDropEntity>().Single();
            Assert.That((drop.IsAbleToLoot(ann), drop.IsAbleToLoot(bob)), Is.EqualTo((true, false)));
            Assert.That(drop.DropItems.Single().GetItem()!.Id, Is.EqualTo("BareFists"));
            Assert.That(drop.DropItems[0], Is.Not.SameAs(weapons.rightHand), "emptying the set leaves the drop alone");
            Assert.That(weapons.rightHand.amount, Is.EqualTo(1));
        });
    }

    /// <summary>
    /// Equal minimum and maximum leave no spread, so the damage handed over is exactly the number
    /// in the test case. The damage element comes from World.Current, so call this inside a Do of
    /// the host.
    /// </summary>
    private static void Hit(BasePlayerCharacterEntity player, BaseCharacterEntity attacker, float damage) =>
        player.HitBoxes[0].ReceiveDamage(
            Vector3.Zero, attacker, new() { [World.Current.Asset<DamageElement>("Blow")] = new MinMaxFloat(damage, damage) },
            null, null, 0);

    /// <summary>Alone, nobody else keeps the map and what lies on it.</summary>
    [Test]
    public void ADuellistWhoRestsOnTheMoorFetchesItsBagAfterDeath()
    {
        using var session = new UI.Session(map: "Reedmoor", body: "HillDuellist");
        var ann = session.Host;
        ann.TalkTo("Wenna Sedgemat");
        ann.Answer(0);
        ann.Give("Flax", 3);
        ann.OnServer(static player =>
        {
            player.Teleport(new Vector3(60, 3, 70));
            player.CurrentHp = 0;
            player.ValidateRecovery();
        });
        // An index of -1 means the Flax has left the bag. Pickup must stay hidden while she is
        // dead, even with the drop beside her.
        Assert.That((ann.IndexInBag("Flax"), ann.Shows("Pickup")), Is.EqualTo((-1, false)));
        session.Run(2);
        ann.Click("Death/Box/Buttons/Respawn");
        session.Run(1);
        // Respawning must have taken her far from the bag; only then does the Pickup sign after
        // the teleport show that the drop was still there on her return.
        Assert.That(Vector3.Distance(ann.Player.Transform.Position, new(60, 3, 70)), Is.GreaterThan(50));
        ann.OnServer(static player => player.Teleport(new Vector3(60, 3, 70)));
        Assert.That(ann.Shows("Pickup") && ann.Shows("Hints"));
        // Picking up is a request to the server, so the bag is read only after some time has run.
        ann.Do(() => ann.Player.CallServerPickupNearbyItems());
        session.Run(0.5);
        Assert.That(ann.IndexInBag("Flax"), Is.Not.Negative);
    }
}
