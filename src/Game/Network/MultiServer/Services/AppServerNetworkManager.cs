using System.Globalization;
using System.Text;

namespace Vantrel.MMO;

/// <summary>A service that is registered with the central server while its own server runs.</summary>
public abstract class AppServerNetworkManager : NetManager, IAppServer
{
    private const int LONGEST_LOGGED_TEXT = 120;

    /// <summary>Toward the central server; chosen by <c>useWebSocket</c> when unset.</summary>
    public TransportFactory? centralTransportFactory;
    public string centralNetworkAddress = "127.0.0.1";
    public int centralNetworkPort = 6000;

    /// <summary>The address that is announced to the central server.</summary>
    public string machineAddress = "127.0.0.1";

    public CentralAppServerRegister CentralAppServerRegister { get; private set; } = null!;

    public string CentralNetworkAddress => centralNetworkAddress;

    public int CentralNetworkPort => centralNetworkPort;

    public string AppAddress => machineAddress;

    public int AppPort => IsServer ? Server.Port : networkPort;

    public string AppExtra => "";

    public abstract CentralServerPeerType PeerType { get; }

    /// <summary>
    /// Escapes and truncates text from the network, so that it can't forge log lines or control a terminal.
    /// </summary>
    protected static string ForLog(string text)
    {
        var safe = new StringBuilder();
        foreach (char letter in text.AsSpan(0, Math.Min(text.Length, LONGEST_LOGGED_TEXT)))
        {
            if (char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator)
                safe.Append($"\\u{(int)letter:X4}");
            else
                safe.Append(letter);
        }
        return safe.Append(text.Length > LONGEST_LOGGED_TEXT ? "..." : "").ToString();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        centralTransportFactory = ChooseFactory(centralTransportFactory);
        CentralAppServerRegister = new CentralAppServerRegister(centralTransportFactory, this);
        RegisterCentralMessages();
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnInitCentralAppServerRegister");
    }

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        if (IsServer)
            CentralAppServerRegister.Update();
    }

    protected override void OnDestroyed()
    {
        // A duplicate is destroyed before it was created.
        CentralAppServerRegister?.StopClient();
        Clean();
        base.OnDestroyed();
    }

    protected override void OnStartServer()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnStartServer");
        CentralAppServerRegister.OnStartServer();
        base.OnStartServer();
    }

    protected override void OnStopServer()
    {
        CentralAppServerRegister.OnStopServer();
        Clean();
        base.OnStopServer();
    }

    protected override void OnStartClient(NetClient client)
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnStartClient", client);
        base.OnStartClient(client);
    }

    protected override void OnStopClient()
    {
        if (!IsServer)
            Clean();
        base.OnStopClient();
    }

    /// <summary>Adds handlers to <see cref="CentralAppServerRegister"/>, before extensions add theirs.</summary>
    protected virtual void RegisterCentralMessages() { }

    protected virtual void Clean() => DevExtUtils.InvokeInstanceDevExtMethods(this, "Clean");
}
