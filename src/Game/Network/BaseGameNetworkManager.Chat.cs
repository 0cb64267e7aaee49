namespace Vantrel.Game.Network;

// Chat routing. GM commands arrive as local chat.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>The sender name of the server's announcements.</summary>
    public const string CHAT_SYSTEM_ANNOUNCER_SENDER = "SYSTEM_ANNOUNCER";

    private const long SERVER_ITSELF = -1;

    /// <summary>In characters. The server's own lines may be longer than those of players.</summary>
    private const int LONGEST_ANNOUNCEMENT = 10 * ChatMessage.MAX_LENGTH;

    public event Action<ChatMessage>? onClientReceiveChat;

    /// <summary>On clients.</summary>
    /// <param name="receiverName">Of a whisper.</param>
    public virtual void EnterChat(ChatChannel channel, string message, string senderName, string receiverName) =>
        Client.Send(MsgTypes.CHAT, new ChatMessage
        {
            channel = channel,
            message = message,
            sender = senderName,
            receiver = receiverName,
        });

    /// <summary>To everybody who is connected.</summary>
    public void SendSystemAnnounce(string message)
    {
        if (!IsServer)
            return;
        Server.Feed(MsgTypes.CHAT, new ChatMessage
        {
            channel = ChatChannel.System,
            message = message,
            sender = CHAT_SYSTEM_ANNOUNCER_SENDER,
        });
    }

    /// <summary>
    /// Drops oversized messages and senders that aren't plain text: a multi-line name could fake a system message.
    /// </summary>
    protected virtual void HandleChatAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<ChatMessage>();
        if (message.message.Length <= LONGEST_ANNOUNCEMENT && RecordCheck.IsPlainText(message.sender))
            onClientReceiveChat?.Invoke(message);
    }

    /// <summary>Only the server and game masters may send announcements.</summary>
    /// <param name="sender">The character of that name, if it is on this server.</param>
    public bool CanSendSystemAnnounce(string senderName, BasePlayerCharacterEntity? sender) =>
        sender != null ? sender.UserLevel > 0 : senderName == CHAT_SYSTEM_ANNOUNCER_SENDER;

    /// <summary>The party or guild comes from the server's record of the sender, never from the message.</summary>
    protected static ChatMessage FillChatChannelId(ChatMessage message, BasePlayerCharacterEntity? sender)
    {
        if (sender != null && message.channel is ChatChannel.Party or ChatChannel.Guild)
            message.channelId = message.channel == ChatChannel.Party ? sender.PartyId : sender.GuildId;
        return message;
    }

    /// <summary>The sender is the connection's character: the name in the message could be anybody's.</summary>
    protected virtual void HandleChatAtServer(long connectionId, ByteReader reader)
    {
        var message = reader.Value<ChatMessage>();
        BasePlayerCharacterEntity? sender = null;
        if (connectionId != SERVER_ITSELF)
        {
            if (!TryGetPlayerCharacter(connectionId, out sender) || message.IsTooLong)
                return;
            message.sender = sender.CharacterName;
            if (!IsOrder(message, sender) && !sender.MayChat())
            {
                SendServerGameMessage(connectionId, GameMessage.Type.TooManyChatLines);
                return;
            }
        }
        // A player who takes the announcer's name must not silence the announcements.
        else if (message.sender != CHAT_SYSTEM_ANNOUNCER_SENDER)
        {
            TryGetPlayerCharacterByName(message.sender, out sender);
        }
        ReadChatMessage(FillChatChannelId(message, sender), sender);
    }

    /// <param name="sender">Null for a message from the server.</param>
    protected virtual void ReadChatMessage(ChatMessage message, BasePlayerCharacterEntity? sender)
    {
        switch (message.channel)
        {
            case ChatChannel.Local when sender != null:
                if (IsOrder(message, sender))
                    CurrentGameInstance.GMCommands.HandleGMCommand(this, sender, message.message);
                else
                    SendToNearby(message, sender);
                break;
            case ChatChannel.Whisper:
                if (sender != null)
                    Server.Send(sender.ConnectionId, MsgTypes.CHAT, message);
                if (connectionIdsByCharacterName.TryGetValue(message.receiver, out long receiver))
                    Server.Send(receiver, MsgTypes.CHAT, message);
                break;
            case ChatChannel.Party when TryGetParty(message.channelId, out var party):
                SendToMembers(party, MsgTypes.CHAT, message);
                break;
            case ChatChannel.Guild when TryGetGuild(message.channelId, out var guild):
                SendToMembers(guild, MsgTypes.CHAT, message);
                break;
            case ChatChannel.Global when !string.IsNullOrEmpty(message.sender):
            case ChatChannel.System when CanSendSystemAnnounce(message.sender, sender):
                Server.Send(Server.ConnectionIds, MsgTypes.CHAT, message);
                break;
        }
    }

    /// <summary>A game master's command, which nobody gets to read.</summary>
    private bool IsOrder(ChatMessage message, BasePlayerCharacterEntity sender) =>
        message.channel == ChatChannel.Local
        && CurrentGameInstance.GMCommands is var commands
        && commands.IsGMCommand(message.message, out string command)
        && commands.CanUseGMCommand(sender, command);

    private void SendToNearby(ChatMessage message, BasePlayerCharacterEntity sender)
    {
        var listeners = sender.FindCharacters<BasePlayerCharacterEntity>(
            CurrentGameInstance.localChatDistance,
            findForAlive: false,
            findForAlly: true,
            findForEnemy: true,
            findForNeutral: true);
        Server.Send(listeners.Append(sender).Select(static listener => listener.ConnectionId), MsgTypes.CHAT, message);
    }
}
