namespace Vantrel.Game.Tests.UI;

/// <summary>Search and friend list in their real windows, against a host that keeps friends.</summary>
public class FriendScreenTests
{
    private const string FRIENDS = "Friends/Body/List/View/Rows";
    private const string FOUND = "Friends/Search/Body/List/View/Rows";

    [Test]
    public void AFoundPlayerBecomesAFriendWhoseOnlineMarkFollowsIt()
    {
        using var session = new Session<FriendKeeper>(guests: 2);
        var (bob, cid) = (session.Seats[1], session.Seats[2]);
        bob.Tap(KeyCode.N);
        bob.Click("Friends/Body/Buttons/Search");
        bob.Hand.Type("Cid");
        bob.Tap(KeyCode.Return);
        bob.Click(bob.Rows(FOUND).Single());
        bob.Click("Friends/Search/Body/Buttons/Add");
        Assert.That(bob.AnswerMessage(), Does.Contain("Cid"));
        bob.Enter("Friends/Search/Body/Query/Name", "Nobody");
        bob.Click("Friends/Search/Body/Query/Find");
        Assert.That(bob.Rows(FOUND), Is.Empty);

        session.Run(2);
        Assert.That(bob.Rows(FRIENDS).Single().Find("Words/Facts/Online")!.IsActive);
        cid.Disconnect();
        session.Run(5);
        Assert.That(bob.Rows(FRIENDS).Single().Find("Words/Facts/Offline")!.IsActive);

        bob.Click(bob.Rows(FRIENDS).Single());
        bob.Click("Friends/Body/Buttons/Remove");
        bob.AnswerMessage();
        Assert.That(bob.TextOf("Friends/Body/Count"), Is.EqualTo("Friends: 0"));
    }

    private sealed class FriendKeeper : LanRpgNetworkManager
    {
        private readonly SocialGroupData friends = new();

        public override void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId)
        {
            friends.AddMember(GetPlayerCharacters().First(other => other.Id == friendCharacterId));
            GetFriends(playerCharacter);
        }

        public override void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId)
        {
            friends.RemoveMember(friendCharacterId);
            GetFriends(playerCharacter);
        }

        public override void GetFriends(BasePlayerCharacterEntity playerCharacter) =>
            SendUpdateFriendsToClient(playerCharacter.ConnectionId, friends.GetMembers());
    }
}
