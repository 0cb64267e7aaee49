namespace Vantrel.Game.Player;

/// <summary>The message ids and refusal codes in which parties and guilds differ.</summary>
public sealed class GroupCodes
{
    public required ushort GroupMessageId { get; init; }
    public required ushort MemberMessageId { get; init; }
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
