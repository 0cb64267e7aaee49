/*
 * Answers account, character and server-directory requests from players and from map servers, all
 * over one Server and all from memory. A player logs in or resumes with a token, selects a
 * character and gets the address of the server for its map; that map server then sends ENTER to
 * claim the character, SAVE to update it and LEAVE to release it. Account.PlayingOn ties these
 * steps together: it names the connection that holds the character, and blocks other claims until
 * it is cleared. Connection ids link logins, directory entries and claims, so a disconnect has to
 * clean up all three.
 */
using System.Security.Cryptography;
using static Vantrel.MMO.MMORequestTypes;

namespace Vantrel.StandIns;

/// <summary>A central server that keeps accounts, characters and its directory in memory.</summary>
public sealed class StandInCentralServer : CentralNetworkManager
{
    private readonly List<Account> accounts = [];
    /// <summary>
    /// Maps a player's connection to its account. An account may be missing here and still be in
    /// play, because PlayingOn is tracked separately.
    /// </summary>
    private readonly Dictionary<long, Account> logins = [];
    /// <summary>
    /// Kept in order of registration, which decides what Find returns when several entries match.
    /// </summary>
    private readonly List<CentralServerPeerInfo> appServers = [];

    public StandInCentralServer() => maxConnections = 100;

    /// <summary>
    /// This is a live view of the list, not a copy, so it changes as servers register and
    /// disconnect.
    /// </summary>
    public IReadOnlyList<CentralServerPeerInfo> AppServers => appServers;

    protected override void RegisterServerMessages()
    {
        base.RegisterServerMessages();
        Handle<RequestAppServerRegisterMessage, ResponseAppServerRegisterMessage>(REQUEST_APP_SERVER_REGISTER, AddAppServer);
        Handle<RequestAppServerAddressMessage, ResponseAppServerAddressMessage>(REQUEST_APP_SERVER_ADDRESS, GetAddress);
        Handle<RequestUserLoginMessage, ResponseUserLoginMessage>(REQUEST_USER_LOGIN, LogIn);
        Handle<RequestUserRegisterMessage, ResponseUserRegisterMessage>(REQUEST_USER_REGISTER, Register);
        Handle<RequestValidateAccessTokenMessage, ResponseValidateAccessTokenMessage>(REQUEST_VALIDATE_ACCESS_TOKEN, Resume);
        Handle<EmptyMessage, ResponseCharactersMessage>(REQUEST_CHARACTERS, ListCharacters);
        Handle<RequestCreateCharacterMessage, ResponseCreateCharacterMessage>(REQUEST_CREATE_CHARACTER, Create);
        Handle<RequestDeleteCharacterMessage, ResponseDeleteCharacterMessage>(REQUEST_DELETE_CHARACTER, Delete);
        Handle<RequestSelectCharacterMessage, ResponseSelectCharacterMessage>(REQUEST_SELECT_CHARACTER, Select);
        // These handlers choose their ack code themselves instead of going through Handle, which
        // reads an error from the first byte; a CharacterMessage begins with its user instead.
        Server.HandleRequest<EmptyMessage, EmptyMessage>(REQUEST_USER_LOGOUT, LogOut);
        Server.HandleRequest<CharacterMessage, CharacterMessage>(CharacterMessage.ENTER, Enter);
        Server.HandleRequest<CharacterMessage, EmptyMessage>(
            CharacterMessage.SAVE, (id, request, answer) => answer(Save(id, request, isLeaving: false), default));
        Server.HandleRequest<CharacterMessage, EmptyMessage>(
            CharacterMessage.LEAVE, (id, request, answer) => answer(Save(id, request, isLeaving: true), default));
    }

    /// <summary>
    /// The connection may belong to a player or a server, so both roles are cleared. Losing a
    /// player's connection ends the login but leaves PlayingOn alone, since a map server may hold
    /// the character. Losing a map server's connection releases its accounts; their characters stay
    /// as last stored.
    /// </summary>
    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        base.OnPeerDisconnected(connectionId, info);
        logins.Remove(connectionId);
        appServers.RemoveAll(server => server.connectionId == connectionId);
        foreach (var account in accounts.Where(account => account.PlayingOn == connectionId))
            account.PlayingOn = null;
    }

    /// <summary>Every response begins with its error byte, which decides the ack code.</summary>
    private void Handle<TRequest, TResponse>(ushort requestType, Func<long, TRequest, TResponse> respond)
        where TRequest : NetSerializable, new()
        where TResponse : NetSerializable =>
        Server.HandleRequest<TRequest, TResponse>(requestType, (connectionId, request, answer) =>
        {
            var response = respond(connectionId, request);
            // TResponse is known only as NetSerializable, so the response is written to a
            // temporary buffer to read its error. A first byte of 0 gives Success, any other value
            // Error; the response itself is sent in both cases.
            var writer = new ByteWriter();
            response.Serialize(writer);
            answer(writer.Written[0] == 0 ? AckResponseCode.Success : AckResponseCode.Error, response);
        });

    private ResponseAppServerRegisterMessage AddAppServer(long connectionId, RequestAppServerRegisterMessage request)
    {
        var (type, extra) = (request.peerInfo.peerType, request.peerInfo.extra);
        if (!request.ValidateHash())
            return new() { error = ResponseAppServerRegisterMessage.Error.InvalidHash };
        // A map can have one server at a time. A restarted map server is therefore refused until
        // the entry of its old connection is removed in OnPeerDisconnected. Types other than the
        // two checked here may register repeatedly.
        if (type == CentralServerPeerType.MapServer && Find(type, extra) != null)
            return new() { error = ResponseAppServerRegisterMessage.Error.MapAlreadyExisted };
        if (type == CentralServerPeerType.InstanceMapServer && Find(type, extra) != null)
            return new() { error = ResponseAppServerRegisterMessage.Error.EventAlreadyExisted };
        // The connection id is taken from the actual connection, not from the request, because
        // Enter and OnPeerDisconnected compare against it.
        appServers.Add(request.peerInfo with { connectionId = connectionId });
        NetLog.Info(this, $"Registered {type} at port {request.peerInfo.networkPort}");
        return new();
    }

    private ResponseAppServerAddressMessage GetAddress(long connectionId, RequestAppServerAddressMessage request) =>
        Find(request.peerType, request.extra) is { } server
            ? new() { peerInfo = server }
            : new() { error = ResponseAppServerAddressMessage.Error.ServerNotFound };

    /// <summary>
    /// Lengths equal to a limit are accepted. Names are compared exactly, so "Ann" and "ann" are
    /// two accounts. Registering doesn't log the player in; a separate login request must follow.
    /// </summary>
    private ResponseUserRegisterMessage Register(long connectionId, RequestUserRegisterMessage request)
    {
        if (request.username.Length < minUsernameLength)
            return new() { error = ResponseUserRegisterMessage.Error.TooShortUsername };
        if (request.username.Length > maxUsernameLength)
            return new() { error = ResponseUserRegisterMessage.Error.TooLongUsername };
        if (request.password.Length < minPasswordLength)
            return new() { error = ResponseUserRegisterMessage.Error.TooShortPassword };
        if (accounts.Exists(account => account.Username == request.username))
            return new() { error = ResponseUserRegisterMessage.Error.UsernameAlreadyExisted };
        accounts.Add(new Account(request.username, request.password));
        return new();
    }

    private ResponseUserLoginMessage LogIn(long connectionId, RequestUserLoginMessage request)
    {
        // The password is hashed only for the account whose name matches. An unknown name and a
        // wrong password both end as null and get the same error.
        var account = accounts.Find(
            account => account.Username == request.username && account.HasPassword(request.password));
        if (account == null)
            return new() { error = ResponseUserLoginMessage.Error.InvalidUsernameOrPassword };
        // Refuses an account that is on a map or logged in on any connection, this one included.
        // Accounts are compared by reference.
        if (account.PlayingOn != null || logins.ContainsValue(account))
            return new() { error = ResponseUserLoginMessage.Error.AlreadyLogin };
        logins[connectionId] = account;
        return new() { userId = account.Id, accessToken = account.IssueToken() };
    }

    /// <summary>
    /// Lets a player continue on a new connection without the password. The token is replaced on
    /// success: if A is sent and B comes back, A is no longer accepted, so the client has to keep B
    /// for its next request.
    /// </summary>
    private ResponseValidateAccessTokenMessage Resume(long connectionId, RequestValidateAccessTokenMessage request)
    {
        if (accounts.Find(account => account.Is(request.userId, request.accessToken)) is not { } account)
            return new() { error = ResponseValidateAccessTokenMessage.Error.InvalidAccessToken };
        logins[connectionId] = account;
        return new() { userId = account.Id, accessToken = account.IssueToken() };
    }

    private void LogOut(long connectionId, EmptyMessage request, Answer<EmptyMessage> answer)
    {
        // A new token that is never sent invalidates the old one.
        if (logins.Remove(connectionId, out var account))
            account.IssueToken();
        // A connection without a login gets Success as well, so logging out twice does no harm.
        answer(AckResponseCode.Success, default);
    }

    private ResponseCharactersMessage ListCharacters(long connectionId, EmptyMessage request) =>
        logins.TryGetValue(connectionId, out var account)
            ? new() { characters = [.. account.Characters.Values] }
            : new() { error = ResponseCharactersMessage.Error.NotLoggedin };

    private ResponseCreateCharacterMessage Create(long connectionId, RequestCreateCharacterMessage request)
    {
        string name = request.characterName;
        // The checks run from login to game data to name, and the first failure is the one
        // reported.
        if (!logins.TryGetValue(connectionId, out var account))
            return new() { error = ResponseCreateCharacterMessage.Error.NotLoggedin };
        if (!GameInstance.PlayerCharacterEntities.ContainsKey(request.entityId)
            || !GameInstance.PlayerCharacters.ContainsKey(request.dataId))
            return new() { error = ResponseCreateCharacterMessage.Error.InvalidData };
        if (name.Length < minCharacterNameLength)
            return new() { error = ResponseCreateCharacterMessage.Error.TooShortCharacterName };
        if (name.Length > maxCharacterNameLength)
            return new() { error = ResponseCreateCharacterMessage.Error.TooLongCharacterName };
        // Names are unique across all accounts, not just the player's own, and are compared
        // exactly. Deleting a character frees its name.
        if (accounts.SelectMany(static other => other.Characters.Values).Any(other => other.CharacterName == name))
            return new() { error = ResponseCreateCharacterMessage.Error.CharacterNameAlreadyExisted };
        // The id must be set before Store, which uses it as the dictionary key.
        var character = new PlayerCharacterData { Id = GenericUtils.GetUniqueId() };
        character.SetNewPlayerCharacterData(name, request.dataId, request.entityId).FactionId = request.factionId;
        account.Store(character);
        return new();
    }

    private ResponseDeleteCharacterMessage Delete(long connectionId, RequestDeleteCharacterMessage request)
    {
        if (!logins.TryGetValue(connectionId, out var account))
            return new() { error = ResponseDeleteCharacterMessage.Error.NotLoggedin };
        // Looks only among the player's own characters. An id that isn't there removes nothing,
        // and the answer is still a success.
        account.Characters.Remove(request.characterId);
        return new();
    }

    private ResponseSelectCharacterMessage Select(long connectionId, RequestSelectCharacterMessage request)
    {
        if (!logins.TryGetValue(connectionId, out var account))
            return new() { error = ResponseSelectCharacterMessage.Error.NotLoggedin };
        if (account.PlayingOn != null)
            return new() { error = ResponseSelectCharacterMessage.Error.AlreadySelectCharacter };
        if (!account.Characters.TryGetValue(request.characterId, out var character))
            return new() { error = ResponseSelectCharacterMessage.Error.InvalidCharacterData };
        // The directory is searched by the map the character was last stored on, so that map's
        // server must have registered first.
        if (Find(CentralServerPeerType.MapServer, character.CurrentMapName) is not { } server)
            return new() { error = ResponseSelectCharacterMessage.Error.MapNotReady };
        // Only the choice is recorded here; PlayingOn stays null until the map server sends ENTER.
        // If a player selects A and then B before entering, a later ENTER for A is refused.
        account.SelectedCharacterId = character.Id;
        return new()
        {
            sceneName = GameInstance.MapInfos[character.CurrentMapName].GetSceneName(),
            networkAddress = server.networkAddress,
            networkPort = server.networkPort,
        };
    }

    /// <summary>Only the server of the selected character's map gets it, and only once at a time.</summary>
    private void Enter(long connectionId, CharacterMessage request, Answer<CharacterMessage> answer)
    {
        // The map server passes on the token that the player gave it. It is checked but not
        // replaced, so the same token works again on the next map after a warp.
        var account = accounts.Find(account => account.Is(request.user.userId, request.user.accessToken));
        // The first pattern fails both for an unknown account and for one already in play. The
        // last condition compares the caller with the server registered for the character's map;
        // if none is registered, the null id doesn't match and the request is refused.
        if (account is not { PlayingOn: null }
            || account.SelectedCharacterId != request.characterId
            || !account.Characters.TryGetValue(request.characterId, out var character)
            || Find(CentralServerPeerType.MapServer, character.CurrentMapName)?.connectionId != connectionId)
        {
            answer(AckResponseCode.Error, new CharacterMessage());
            return;
        }
        // From here on, Save accepts this connection for the account, while Enter, Select and
        // LogIn refuse it until LEAVE or a disconnect.
        account.PlayingOn = connectionId;
        answer(AckResponseCode.Success, new CharacterMessage { character = character });
    }

    private AckResponseCode Save(long connectionId, CharacterMessage request, bool isLeaving)
    {
        // No token is needed here: the right to save comes from the claim made in Enter. After a
        // LEAVE, PlayingOn is null, so a second SAVE or LEAVE from the same server is refused.
        var account = accounts.Find(account => account.Id == request.user.userId && account.PlayingOn == connectionId);
        // A request without a character fails here too, since its null id never equals the
        // selected one.
        if (account == null || request.character?.Id != account.SelectedCharacterId)
            return AckResponseCode.Error;
        // The stored map name decides which server may claim the character next. If it is saved
        // with another map's name, as in a warp, ENTER is accepted only from that map's server.
        account.Store(request.character);
        if (isLeaving)
            account.PlayingOn = null;
        return AckResponseCode.Success;
    }

    /// <summary>
    /// Returns the first registered match, or null if there is none. Both type and extra must be
    /// equal; for a map server, extra is the map's id.
    /// </summary>
    private CentralServerPeerInfo? Find(CentralServerPeerType type, string extra) =>
        appServers.FindIndex(server => server.peerType == type && server.extra == extra) is >= 0 and var index
            ? appServers[index]
            : null;

    private sealed class Account
    {
        /// <summary>
        /// Field initializers run before the constructor body, so the salt is ready when the
        /// constructor hashes the password.
        /// </summary>
        private readonly byte[] salt = RandomNumberGenerator.GetBytes(16);
        private readonly byte[] passwordHash;
        /// <summary>
        /// Holds just the latest token; issuing a new one makes the previous one invalid.
        /// </summary>
        private string? token;

        public Account(string username, string password) => (Username, passwordHash) = (username, Hash(password));

        public string Id { get; } = GenericUtils.GetUniqueId();

        public string Username { get; }

        public Dictionary<string, PlayerCharacterData> Characters { get; } = [];

        public string SelectedCharacterId { get; set; } = "";

        /// <summary>The connection of the map server that has the selected character.</summary>
        public long? PlayingOn { get; set; }

        /// <summary>
        /// Hashes the candidate with this account's salt and compares in a time that doesn't depend
        /// on where the bytes differ.
        /// </summary>
        public bool HasPassword(string password) => CryptographicOperations.FixedTimeEquals(Hash(password), passwordHash);

        public bool Is(string userId, string accessToken) => userId == Id && accessToken == token;

        /// <summary>
        /// Gives 32 hexadecimal characters, which is 16 random bytes.
        /// </summary>
        public string IssueToken() => token = RandomNumberGenerator.GetHexString(32);

        /// <summary>
        /// Adds a character or replaces the one with the same id, and stamps it with the current
        /// Unix time in seconds.
        /// </summary>
        public void Store(PlayerCharacterData character)
        {
            character.LastUpdate = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
            Characters[character.Id] = character;
        }

        /// <summary>
        /// Registration and login must use the same salt, iteration count and length, or no
        /// password would match. As accounts live only in memory, changing these values leaves no
        /// old hashes behind.
        /// </summary>
        private byte[] Hash(string password) =>
            Rfc2898DeriveBytes.Pbkdf2(password, salt, 10_000, HashAlgorithmName.SHA256, 32);
    }
}
