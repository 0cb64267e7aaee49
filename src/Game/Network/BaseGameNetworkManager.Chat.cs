namespace Vantrel.Game.Network;

// Who hears what is said. Orders of game masters come this way too.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>What the server itself says.</summary>
    public const string CHAT_SYSTEM_ANNOUNCER_SENDER = "SYSTEM_ANNOUNCER";

    private const long SERVER_ITSELF = -1;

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

    protected virtual void HandleChatAtClient(long connectionId, ByteReader reader) =>
        onClientReceiveChat?.Invoke(reader.Value<ChatMessage>());

    /// <summary>Who speaks is told by the connection: the name in the message could be anybody's.</summary>
    protected virtual void HandleChatAtServer(long connectionId, ByteReader reader)
    {
        var message = reader.Value<ChatMessage>();
        BasePlayerCharacterEntity? sender;
        if (connectionId == SERVER_ITSELF)
        {
            TryGetPlayerCharacterByName(message.sender, out sender);
        }
        else
        {
            if (!TryGetPlayerCharacter(connectionId, out sender)
                || message.channel == ChatChannel.System && sender.UserLevel == 0)
                return;
            message.sender = sender.CharacterName;
        }
        message.channelId = message.channel switch
        {
            ChatChannel.Party => sender?.PartyId ?? 0,
            ChatChannel.Guild => sender?.GuildId ?? 0,
            _ => 0,
        };
        ReadChatMessage(message, sender);
    }

    /// <param name="sender">None when the server speaks.</param>
    protected virtual void ReadChatMessage(ChatMessage message, BasePlayerCharacterEntity? sender)
    {
        switch (message.channel)
        {
            case ChatChannel.Local when sender != null:
                var commands = CurrentGameInstance.GMCommands;
                if (commands.IsGMCommand(message.message, out string command) && commands.CanUseGMCommand(sender, command))
                    commands.HandleGMCommand(this, sender, message.message);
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
            case ChatChannel.Global or ChatChannel.System:
                Server.Send(Server.ConnectionIds, MsgTypes.CHAT, message);
                break;
        }
    }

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
