namespace Vantrel.Game.Network;

// Messages between server and clients, apart from entity replication.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>On clients: a notice for the player, looked up as a text by its name.</summary>
    public event Action<GameMessage>? onClientReceiveGameMessage;

    /// <summary>On clients: the server sends this player elsewhere.</summary>
    public event Action? onClientWarp;

    // On clients: what the player has gained. Items come with their data id and amount, and with −1 when one has worn out.
    public event Action<int>? onNotifyRewardExp;
    public event Action<int>? onNotifyRewardGold;
    public event Action<int, short>? onNotifyRewardItem;

    /// <summary>Shows a locally raised notice as if the server had sent it.</summary>
    public void ClientReceiveGameMessage(GameMessage.Type type) =>
        onClientReceiveGameMessage?.Invoke(new GameMessage { type = type });

    public virtual void SendServerGameMessage(long connectionId, GameMessage.Type type) =>
        Server.Send(connectionId, MsgTypes.GAME_MESSAGE, writer => writer.Value(type));

    /// <summary>Tells the player what it has gained; nothing for 0.</summary>
    public virtual void SendNotifyRewardExp(long connectionId, int exp)
    {
        if (exp > 0)
            Server.Send(connectionId, MsgTypes.NOTIFY_REWARD_EXP, writer => writer.Int32(exp));
    }

    public virtual void SendNotifyRewardGold(long connectionId, int gold)
    {
        if (gold > 0)
            Server.Send(connectionId, MsgTypes.NOTIFY_REWARD_GOLD, writer => writer.Int32(gold));
    }

    public virtual void SendNotifyRewardItem(long connectionId, int dataId, short amount)
    {
        if (amount > 0)
            SendNotifyItem(connectionId, dataId, amount);
    }

    /// <summary>Tells the player that something in its hands or on its body has worn out.</summary>
    public void SendNotifyWornOut(long connectionId, int dataId) => SendNotifyItem(connectionId, dataId, -1);

    private void SendNotifyItem(long connectionId, int dataId, short amount) =>
        Server.Send(connectionId, MsgTypes.NOTIFY_REWARD_ITEM, writer =>
        {
            writer.Int32(dataId);
            writer.Int16(amount);
        });

    public void SendMapInfo(long connectionId)
    {
        if (!IsServer || CurrentMapInfo is not { } mapInfo)
            return;
        var message = new UpdateMapInfoMessage { mapId = mapInfo.Id, itemIds = [.. GameInstance.Items.Keys] };
        Server.Send(connectionId, MsgTypes.UPDATE_MAP_INFO, message);
    }

    public void SendMapInfo()
    {
        foreach (long connectionId in Server.ConnectionIds)
            SendMapInfo(connectionId);
    }

    public void SendTimeOfDay(long connectionId)
    {
        float timeOfDay = CurrentGameInstance.DayNightTimeUpdater.TimeOfDay;
        if (IsServer)
            Server.Send(connectionId, MsgTypes.UPDATE_TIME_OF_DAY, new UpdateTimeOfDayMessage { timeOfDay = timeOfDay });
    }

    public void SendTimeOfDay()
    {
        foreach (long connectionId in Server.ConnectionIds)
            SendTimeOfDay(connectionId);
    }

    protected override void RegisterClientMessages()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "RegisterClientMessages");
        base.RegisterClientMessages();
        Client.Handle(MsgTypes.GAME_MESSAGE, HandleGameMessageAtClient);
        Client.Handle(MsgTypes.WARP, HandleWarpAtClient);
        Client.Handle(MsgTypes.CHAT, HandleChatAtClient);
        Client.Handle(MsgTypes.UPDATE_PARTY_MEMBER, HandleUpdatePartyMemberAtClient);
        Client.Handle(MsgTypes.UPDATE_PARTY, HandleUpdatePartyAtClient);
        Client.Handle(MsgTypes.UPDATE_GUILD_MEMBER, HandleUpdateGuildMemberAtClient);
        Client.Handle(MsgTypes.UPDATE_GUILD, HandleUpdateGuildAtClient);
        Client.Handle(MsgTypes.UPDATE_MAP_INFO, HandleUpdateMapInfoAtClient);
        Client.Handle(MsgTypes.UPDATE_FOUND_CHARACTERS, HandleUpdateFoundCharactersAtClient);
        Client.Handle(MsgTypes.UPDATE_FRIENDS, HandleUpdateFriendsAtClient);
        Client.Handle(MsgTypes.NOTIFY_ONLINE_CHARACTER, HandleNotifyOnlineCharacterAtClient);
        Client.Handle(MsgTypes.NOTIFY_REWARD_EXP, HandleNotifyRewardExpAtClient);
        Client.Handle(MsgTypes.NOTIFY_REWARD_GOLD, HandleNotifyRewardGoldAtClient);
        Client.Handle(MsgTypes.NOTIFY_REWARD_ITEM, HandleNotifyRewardItemAtClient);
        Client.Handle(MsgTypes.UPDATE_TIME_OF_DAY, HandleUpdateDayNightTimeAtClient);
    }

    protected override void RegisterServerMessages()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "RegisterServerMessages");
        base.RegisterServerMessages();
        Server.Handle(MsgTypes.CHAT, HandleChatAtServer);
        Server.Handle(MsgTypes.NOTIFY_ONLINE_CHARACTER, HandleRequestOnlineCharacter);
        Server.HandleRequest<EmptyMessage, ResponseCashShopInfoMessage>(ReqTypes.CASH_SHOP_INFO, HandleRequestCashShopInfo);
        Server.HandleRequest<RequestCashShopBuyMessage, ResponseCashShopBuyMessage>(
            ReqTypes.CASH_SHOP_BUY, HandleRequestCashShopBuy);
        Server.HandleRequest<RequestMailListMessage, ResponseMailListMessage>(ReqTypes.MAIL_LIST, HandleRequestMailList);
        Server.HandleRequest<RequestReadMailMessage, ResponseReadMailMessage>(ReqTypes.READ_MAIL, HandleRequestReadMail);
        Server.HandleRequest<RequestClaimMailItemsMessage, ResponseClaimMailItemsMessage>(
            ReqTypes.CLAIM_MAIL_ITEMS, HandleRequestClaimMailItems);
        Server.HandleRequest<RequestDeleteMailMessage, ResponseDeleteMailMessage>(
            ReqTypes.DELETE_MAIL, HandleRequestDeleteMail);
        Server.HandleRequest<RequestSendMailMessage, ResponseSendMailMessage>(ReqTypes.SEND_MAIL, HandleRequestSendMail);
    }

    protected virtual void HandleGameMessageAtClient(long connectionId, ByteReader reader) =>
        ClientReceiveGameMessage(reader.Value<GameMessage.Type>());

    /// <summary>Ignores the payload; the multi-server mode reads the destination from it.</summary>
    protected virtual void HandleWarpAtClient(long connectionId, ByteReader reader) => onClientWarp?.Invoke();

    // A host's client shares the server's map and time, so it ignores these messages.

    /// <summary>
    /// A client that lacks one of the server's items leaves, since it couldn't read records with that item. That happens
    /// when it joins, before it sends its character.
    /// </summary>
    protected virtual void HandleUpdateMapInfoAtClient(long connectionId, ByteReader reader)
    {
        if (IsServer)
            return;
        var message = reader.Value<UpdateMapInfoMessage>();
        // Some items are registered only when a map with them loads, and the server may have loaded more maps.
        GameInstance.AddItems(World.Assets<BaseItem>().Where(item => message.itemIds.Contains(item.DataId)));
        foreach (int item in message.itemIds)
        {
            if (!GameInstance.Items.ContainsKey(item))
                throw new UnknownContentException(item);
        }
        SetMapInfo(message.mapId);
    }

    protected virtual void HandleUpdateDayNightTimeAtClient(long connectionId, ByteReader reader)
    {
        if (!IsServer)
            CurrentGameInstance.DayNightTimeUpdater.SetTimeOfDay(reader.Value<UpdateTimeOfDayMessage>().timeOfDay);
    }

    protected virtual void HandleNotifyRewardExpAtClient(long connectionId, ByteReader reader) =>
        onNotifyRewardExp?.Invoke(reader.Int32());

    protected virtual void HandleNotifyRewardGoldAtClient(long connectionId, ByteReader reader) =>
        onNotifyRewardGold?.Invoke(reader.Int32());

    protected virtual void HandleNotifyRewardItemAtClient(long connectionId, ByteReader reader) =>
        onNotifyRewardItem?.Invoke(reader.Int32(), reader.Int16());

    /// <summary>Part of the protocol: don't change the values. The guild war adds an id of its own.</summary>
    public static class MsgTypes
    {
        public const ushort GAME_MESSAGE = 100;
        public const ushort WARP = 101;
        public const ushort CHAT = 102;
        public const ushort UPDATE_PARTY_MEMBER = 106;
        public const ushort UPDATE_PARTY = 107;
        public const ushort UPDATE_GUILD_MEMBER = 108;
        public const ushort UPDATE_GUILD = 109;
        public const ushort UPDATE_MAP_INFO = 110;
        public const ushort UPDATE_FOUND_CHARACTERS = 111;
        public const ushort UPDATE_FRIENDS = 112;

        /// <summary>Used for both the client's query and the server's reply.</summary>
        public const ushort NOTIFY_ONLINE_CHARACTER = 113;
        public const ushort NOTIFY_REWARD_EXP = 114;
        public const ushort NOTIFY_REWARD_GOLD = 115;
        public const ushort NOTIFY_REWARD_ITEM = 116;
        public const ushort UPDATE_TIME_OF_DAY = 117;
    }

    public static class ReqTypes
    {
        public const ushort CASH_SHOP_INFO = 100;
        public const ushort CASH_SHOP_BUY = 101;
        public const ushort MAIL_LIST = 104;
        public const ushort READ_MAIL = 105;
        public const ushort CLAIM_MAIL_ITEMS = 106;
        public const ushort DELETE_MAIL = 107;
        public const ushort SEND_MAIL = 108;
    }
}
