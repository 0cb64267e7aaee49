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
}
