namespace Vantrel.Game.Tests.Entities;

/// <summary>A bare map on which entities meet, the same on all peers.</summary>
internal static class Moor
{
    public const int CHARACTERS = 8;

    /// <param name="content">Templates and data besides the map.</param>
    /// <param name="scene">The objects of the map's scene.</param>
    public static PeerGroup<GameManager> Start(
        string content, int clients = 0, bool isHost = false, string scene = "", BaseGameplayRule? rule = null,
        DimensionType dimension = DimensionType.Dimension3D, bool hasGraphics = false) =>
        new(clients, isHost, hasGraphics: hasGraphics, prepare: peer =>
        {
            peer.World.ReadContent($"""
                <content>
                  <layer name="Character" index="{CHARACTERS}"/>
                  <scene name="Moor">{scene}</scene>
                  <MapInfo name="Moor" scene="Moor" pvpMode="Pvp"/>
                  {content}
                </content>
                """);
            var game = new SceneObject("Game").Add<GameInstance>();
            game.DoNotLoadHomeScene = true;
            game.characterLayer.Set(CHARACTERS);
            game.itemDropLayer.Set(9);
            game.buildingLayer.Set(10);
            game.harvestableLayer.Set(11);
            (game.gameplayRule, game.dimensionType) = (rule, dimension);
            game.GameDatabase.LoadData(game);
            peer.Manager.onlineScene = "Moor";
            peer.Manager.SetMapInfo(peer.World.Asset<MapInfo>("Moor"));
            foreach (var template in peer.World.Assets<BaseGameEntity>())
                peer.Manager.Assets.Register(template.Identity);
        });
}

internal sealed class GameManager : BareManager
{
    /// <summary>The party gets one extra member who is offline.</summary>
    public void MakeParty(bool shareExp, bool shareItem, IEnumerable<BasePlayerCharacterEntity> party)
    {
        var members = party.ToList();
        foreach (var member in members)
            playerCharactersById[member.Id] = member;
        CreateParty(members[0], shareExp, shareItem);
        foreach (var member in members.Skip(1))
            AddPartyMember(members[0], member);
        if (TryGetParty(members[0].PartyId, out var made))
            made.AddMember(new SocialCharacterData { id = "away" });
    }
}
