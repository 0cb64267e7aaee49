namespace Vantrel.MMO;

/// <summary>
/// An app server's connection to the central server. It registers whenever it has connected, and reconnects after a
/// countdown for as long as it runs. Its owner pumps it every frame.
/// </summary>
public class CentralAppServerRegister : NetClient
{
    private const int RECONNECT_SECONDS = 5;

    private readonly IAppServer appServer;
    private Routine? countdown;

    public CentralAppServerRegister(TransportFactory transports, IAppServer appServer)
        : base(transports)
    {
        this.appServer = appServer;
        EnableRequests(MMOMessageTypes.REQUEST, MMOMessageTypes.RESPONSE);
        HandleResponse<ResponseAppServerRegisterMessage>(MMORequestTypes.REQUEST_APP_SERVER_REGISTER, OnAppServerRegistered);
    }

    /// <summary>
    /// After every answer to a registration. A refused one is repeated only on the next connection, which begins by
    /// itself when no answer comes.
    /// </summary>
    public event Action<AckResponseCode>? onAppServerRegistered;

    public bool IsRegisteredToCentralServer { get; set; }

    public void OnStartServer()
    {
        Report("Starting server");
        ConnectToCentralServer();
    }

    public void OnStopServer()
    {
        Report("Stopping server");
        DisconnectFromCentralServer();
    }

    public void ConnectToCentralServer()
    {
        countdown?.Stop();
        Report($"Connecting to Central Server: {appServer.CentralNetworkAddress}:{appServer.CentralNetworkPort}");
        StartClient(appServer.CentralNetworkAddress, appServer.CentralNetworkPort);
    }

    public void DisconnectFromCentralServer()
    {
        countdown?.Stop();
        Report("Disconnecting from Central Server");
        IsRegisteredToCentralServer = false;
        StopClient();
    }

    public void OnCentralServerConnected()
    {
        Report("Connected to Central Server");
        var peerInfo = new CentralServerPeerInfo
        {
            peerType = appServer.PeerType,
            networkAddress = appServer.AppAddress,
            networkPort = appServer.AppPort,
            extra = appServer.AppExtra,
        };
        SendRequest<ResponseAppServerRegisterMessage>(
            MMORequestTypes.REQUEST_APP_SERVER_REGISTER, new RequestAppServerRegisterMessage { peerInfo = peerInfo });
    }

    public override string ToString() => nameof(CentralAppServerRegister);

    protected override void OnClientReceive(TransportEvent received)
    {
        base.OnClientReceive(received);
        switch (received.Kind)
        {
            case TransportEventKind.Connected:
                NetLog.Info(this, "OnPeerConnected.");
                OnCentralServerConnected();
                break;
            case TransportEventKind.Disconnected:
                NetLog.Info(this, $"OnPeerDisconnected. disconnectInfo.Reason: {received.Disconnect.Reason}");
                countdown = Transports!.World.Start(Transports, OnCentralServerDisconnected);
                break;
            case TransportEventKind.NetworkError:
                NetLog.Error(this, $"OnNetworkError endPoint: {received.Target} socketErrorCode {received.Error}");
                break;
        }
    }

    private async Task OnCentralServerDisconnected()
    {
        Report("Disconnected from Central Server");
        IsRegisteredToCentralServer = false;
        for (int seconds = RECONNECT_SECONDS; seconds > 0; seconds--)
        {
            Report($"Reconnect to central in {seconds} seconds...");
            await Transports!.World.Delay(1000, Clock.Real);
        }
        ConnectToCentralServer();
    }

    private void OnAppServerRegistered(AckResponseCode responseCode, ResponseAppServerRegisterMessage? response)
    {
        if (responseCode == AckResponseCode.Success)
            IsRegisteredToCentralServer = true;
        else if (IsConnected)
            NetLog.Warning(this, $"[{appServer.PeerType}] Not registered: {response?.error.ToString() ?? "no answer"}");
        onAppServerRegistered?.Invoke(responseCode);
        if (responseCode != AckResponseCode.Timeout || !IsConnected)
            return;
        // A busy central server keeps the connection, so nothing else would lead to a new try. The countdown gives it
        // time to forget this connection's registration, or it would refuse the next one.
        StopClient();
        countdown = Transports!.World.Start(Transports, OnCentralServerDisconnected);
    }

    private void Report(string text) => NetLog.Info(this, $"[{appServer.PeerType}] {text}");
}
