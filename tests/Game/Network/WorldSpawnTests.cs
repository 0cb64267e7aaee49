namespace Vantrel.Game.Tests.Network;

public class WorldSpawnTests
{
    private const string CONTENT = """
        <template name="Arch"><WarpPortalEntity/></template>
        <template name="Marda"><NpcEntity/></template>
        <WarpPortalDatabase name="Portals">
          <maps><item mapInfo="Moor"><warpPortals>
            <item entityTemplate="Arch" warpToMapInfo="Fen"/><item entityTemplate="Arch"/><item/>
            <item entityTemplate="Arch"/>
          </warpPortals></item></maps>
        </WarpPortalDatabase>
        <NpcDatabase name="People">
          <maps>
            <item mapInfo="Moor"><npcs><item entityTemplate="Marda" title="Marda Tallowhand" position="2 0 3"/></npcs></item>
          </maps>
        </NpcDatabase>
        """;

    [Test]
    public void AMapIsFilledStepByStepBeforeAnybodyComesIn()
    {
        var progress = new List<float>();
        using var hamlet = new Hamlet(guests: 1, CONTENT, isLoaded: false, prepare: peer =>
        {
            GameInstance.AddMapWarpPortals(peer.World.Asset<WarpPortalDatabase>("Portals").maps);
            GameInstance.AddMapNpcs(peer.World.Asset<NpcDatabase>("People").maps);
            peer.Manager.IsHeldUp = true;
            peer.Manager.onSpawnEntitiesProgress.Add(step => progress.Add(step.Progress));
        });
        hamlet.Game.Run(5);
        Assert.That(progress, Is.Empty, "an extension isn't ready");
        hamlet.Host.Manager.IsHeldUp = false;
        hamlet.WaitFor(players: 2);

        // Four portals (one without a template), one NPC, and no monsters, harvestables or item drops.
        Assert.That(progress, Is.EqualTo(new[] { 0, 0.0625f, 0.125f, 0.1875f, 0.25f, 0.25f, 0.5f, 0.75f, 0.875f, 1 }));
        var portals = hamlet.Host.World.FindAll<WarpPortalEntity>();
        Assert.That(portals.Select(portal => portal.warpToMapInfo?.Id), Is.EqualTo(new[] { "Fen", null, null }));
        var guest = hamlet.Game.Clients[0];
        var marda = guest.CopyOf(hamlet.Host.World.FindAll<NpcEntity>().Single());
        Assert.That(
            (guest.Do(() => marda.Title), marda.Transform.Position), Is.EqualTo(("Marda Tallowhand", new Vector3(2, 0, 3))));
    }

    /// <summary>The game's database lists neither the fox nor the pebble.</summary>
    [Test]
    public void AMapMayBringItsOwnMonstersAndThings()
    {
        using var hamlet = new Hamlet(guests: 1, """
            <MonsterCharacter name="Fox"><stats><baseStats hp="70"/></stats></MonsterCharacter>
            <template name="Fox" layer="Character">
              <MonsterCharacterEntity characterDatabase="Fox"/><InstantModel/><CapsuleCollider/><RigidBodyEntityMovement/>
            </template>
            <JunkItem name="Pebble"/>
            <template name="Sack">
              <ItemDropEntity><randomItems><item item="Pebble" amount="1" dropRate="1"/></randomItems></ItemDropEntity>
            </template>
            <scene name="Den">
              <object name="Ground" position="0 -1 0"><BoxCollider size="50 2 50"/></object>
              <use template="Fox" name="Fox" position="3 0 0"/><use template="Sack" name="Sack" position="-3 0 0"/>
            </scene>
            <MapInfo name="Den" scene="Den"/>
            """, prepare: static peer =>
        {
            GameInstance.AddMapInfos([peer.World.Asset<MapInfo>("Den")]);
            peer.Manager.SetMapInfo("Den");
            peer.Manager.onlineScene = "Den";
        });
        hamlet.Game.Run(2);
        foreach (var peer in hamlet.Game.Clients.Prepend(hamlet.Host))
        {
            Assert.That(peer.World.FindAll<MonsterCharacterEntity>().Select(static fox => fox.CurrentHp), Is.EqualTo([70]));
            Assert.That(peer.World.FindAll<ItemDropEntity>(), Has.Count.EqualTo(1));
        }
    }
}
