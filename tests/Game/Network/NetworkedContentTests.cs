namespace Vantrel.Game.Tests.Network;

public class NetworkedContentTests
{
    /// <summary>
    /// A value without a wire form, or a networked component that only one process adds, shows as an error here.
    /// </summary>
    [Test]
    public void EveryEntityOfTheContentReachesItsOwner()
    {
        using var game = new PeerGroup<Manager>(clients: 1, prepare: peer =>
        {
            peer.World.LoadContent(World.FindContentFolder());
            new SceneObject("Game").Add<GameInstance>().DoNotLoadHomeScene = true;
            foreach (var template in peer.World.Assets<BaseGameEntity>())
                peer.Manager.Assets.Register(template.Identity);
        });
        long owner = game.Server.Manager.Players.Single().ConnectionId;
        // Monsters without a definition and the players' frame are only the bases of other templates.
        var names = game.Server.World.Assets<BaseGameEntity>()
            .Where(template => template is not BaseMonsterCharacterEntity { CharacterDatabase: null })
            .Select(template => template.SceneObject.Name).Except(["PlayerFrame"]);
        var entities = names.Select(name => game.Server.Spawn<BaseGameEntity>(name, owner)).ToList();
        game.Run(seconds: 0.5);
        Assert.That(entities.Where(entity => !game.Clients[0].Sees(entity)), Is.Empty);
    }

    private sealed class Manager : BareManager;
}
