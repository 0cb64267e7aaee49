namespace Vantrel.Game.Tests.Entities;

public class HarvestTests
{
    private const string CONTENT = """
        <JunkItem name="Log" maxStack="20"/>
        <WeaponType name="Hatchet"/><WeaponType name="Spoon"/>
        <WeaponItem name="Hatchet" weaponType="Hatchet">
          <harvestDamageAmount><baseAmount min="7.9" max="7.9"/></harvestDamageAmount>
        </WeaponItem>
        <WeaponItem name="Spoon" weaponType="Spoon">
          <harvestDamageAmount><baseAmount min="50" max="50"/></harvestDamageAmount>
        </WeaponItem>
        <Harvestable name="Alder" expPerDamage="2">
          <harvestEffectivenesses>
            <item weaponType="Hatchet" damageEffectiveness="1">
              <items><item item="Log" amountPerDamage="0.5" randomWeight="1"/></items>
            </item>
          </harvestEffectivenesses>
        </Harvestable>
        <template name="Alder">
          <HarvestableEntity harvestable="Alder" maxHp="15" destroyDelay="8"/><CapsuleCollider/>
          <on event="onHarvestableDestroy" target="#Stump" call="SetActive" arg="true"/>
          <on event="onHarvestableDestroy" target="#Trunk" call="Fall"/>
          <object name="Stump" active="false"/><object name="Trunk"><Toppling fallSeconds="90"/></object>
        </template>
        <template name="Heap"><ItemDropEntity/></template>
        """;

    /// <summary>The yield is rounded down for each hit.</summary>
    [TestCase("Hatchet", 1, ExpectedResult = "3 carried, 0 on the ground, 15 exp, 8 left")]
    [TestCase("Hatchet", 3, ExpectedResult = "9 carried, 0 on the ground, 45 exp, 0 left")]
    [TestCase("Spoon", 1, ExpectedResult = "0 carried, 0 on the ground, 0 exp, 15 left")]
    [TestCase("Hatchet", 1, true, ExpectedResult = "0 carried, 3 on the ground, 15 exp, 8 left")]
    public string AToolYieldsWhatItIsMadeFor(string tool, int hits, bool isBagFull = false)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (server, player) = (arena.Game.Server, arena.Spawn(0, Vector3.Zero));
        var alder = server.Spawn<HarvestableEntity>("Alder");
        server.Do(() =>
        {
            var game = GameInstance.Singleton;
            (game.ExpTree, game.itemDropEntityTemplate) = ([1000], server.World.Asset<ItemDropEntity>("Heap"));
            game.inventorySystem = isBagFull ? InventorySystem.LimitSlots : InventorySystem.Simple;
            for (int i = 0; i < hits; i++)
                alder.HitBoxes[0].ReceiveDamage(
                    Vector3.Zero, player, [], CharacterItem.Create(BaseGameData.MakeDataId(tool)), null, 0);
        });
        int onGround = server.World.FindAll<ItemDropEntity>().Sum(drop => drop.DropItems.Sum(item => item.amount));
        int carried = player.NonEquipItems.Sum(item => item.amount);
        return $"{carried} carried, {onGround} on the ground, {player.Exp} exp, {alder.CurrentHp} left";
    }

    [TestCase(false)]
    [TestCase(true)]
    public void WhoeverComesSeesWhetherATreeStands(bool isFelled)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var alder = arena.Game.Server.Spawn<HarvestableEntity>("Alder");
        arena.Game.Run(0.5);
        if (isFelled)
            arena.Game.Server.Do(alder.DestroyAndRespawn);
        var late = arena.Game.AddClient();
        arena.Game.Run(2);
        foreach (var client in new[] { arena.Game.Clients[0], late })
        {
            var copy = client.CopyOf(alder).SceneObject;
            Assert.That(copy.Find("Stump")!.IsActive, Is.EqualTo(isFelled));
            var trunk = copy.Find("Trunk")!.Transform;
            float lean = MathEx.Angle(Vector3.UnitY, Vector3.Transform(Vector3.UnitY, trunk.Rotation));
            Assert.That(lean > 40, Is.EqualTo(isFelled && client == late), "whoever has seen it stand sees it fall slowly");
        }
    }

    /// <summary>One that belongs to the map's scene comes back as the same object.</summary>
    [Test]
    public void WhatGrowsAgainLooksAsBefore()
    {
        using var world = new World();
        world.LoadContent(World.FindContentFolder());
        using var entry = world.Enter();
        new SceneObject("Game").Add<GameInstance>().DoNotLoadHomeScene = true;
        foreach (var template in world.Assets<HarvestableEntity>())
        {
            var thing = world.Instantiate(template).SceneObject;
            thing.SetActive(true);
            string looks = Describe(thing);
            thing.Get<HarvestableEntity>()!.onHarvestableDestroy.Invoke();
            thing.SetActive(false);
            thing.SetActive(true);
            Assert.That(Describe(thing), Is.EqualTo(looks));
        }

        static string Describe(SceneObject thing) =>
            $"{thing}: {string.Join(' ', thing.Children.Where(static part => part.IsActive))}";
    }
}
