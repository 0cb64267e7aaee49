namespace Vantrel.Game.Player;

/// <summary>What tells parties from guilds on the way to the players: the ids of the news, and the refusals.</summary>
public sealed class GroupCodes
{
    public required ushort GroupNews { get; init; }
    public required ushort MemberNews { get; init; }
    public required GameMessage.Type CannotInvite { get; init; }
    public required GameMessage.Type CannotKickMember { get; init; }
    public required GameMessage.Type CannotKickYourSelf { get; init; }
    public required GameMessage.Type CannotKickLeader { get; init; }
    public required GameMessage.Type JoinedAnother { get; init; }
    public required GameMessage.Type NotJoined { get; init; }
    public required GameMessage.Type NotLeader { get; init; }
    public required GameMessage.Type CharacterJoinedAnother { get; init; }
    public required GameMessage.Type CharacterNotJoined { get; init; }
    public required GameMessage.Type MemberReachedLimit { get; init; }
}
