using System.Net;

namespace Vantrel.Game.UI;

/// <summary>The join screen: an address field, and the LAN hosts discovered while the panel is open.</summary>
public class UILanConnection : UIBase
{
    /// <summary>More than anyone looks through. Any machine on the network may answer for any number.</summary>
    private const int MOST_HOSTS = 50;

    public InputFieldWrapper? inputNetworkAddress;
    public UIDiscoveryEntry? discoveryEntryTemplate;
    public Transform? discoveryEntryContainer;

    // Join the selected host and the typed address, respectively.
    public Button? buttonJoinDiscovery;
    public Button? buttonJoinAddress;

    /// <summary>By the id of the host's character, in the order in which they were found.</summary>
    private readonly OrderedDictionary<string, (DiscoveryData Data, IPEndPoint Place)> hosts = [];

    private bool isListOutdated;

    public UIList CacheList => field ??= UIList.AddTo(this, discoveryEntryTemplate, discoveryEntryContainer);

    public UIDiscoveryEntrySelectionManager CacheSelectionManager =>
        UISelectionManager.Of<UIDiscoveryEntrySelectionManager>(this, UISelectionMode.Toggle);

    public string DefaultNetworkAddress => GameInstance.Singleton.NetworkSetting.networkAddress;

    public int DefaultNetworkPort => GameInstance.Singleton.NetworkSetting.networkPort;

    /// <summary>Without the blanks that come along with a pasted address.</summary>
    public string NetworkAddress => inputNetworkAddress?.text.Trim() ?? DefaultNetworkAddress;

    public LanDiscovery? CacheDiscovery
    {
        get
        {
            var discovery = (BaseGameNetworkManager.Singleton as LanRpgNetworkManager)?.CacheDiscovery;
            if (discovery == null)
                Log.Warning(this, "[UIDiscoveryConnection] networkManager or its discovery is empty");
            return discovery;
        }
    }

    /// <summary>Null while no host is selected.</summary>
    public IPEndPoint? GetSelectedRemoteEndPoint() =>
        CacheSelectionManager.SelectedUI is { } entry && hosts.TryGetValue(entry.Data.id, out var host) ? host.Place : null;

    public void OnReceivedBroadcast(IPEndPoint remoteEndPoint, string data)
    {
        if (!DiscoveryData.TryRead(data, out var host) || hosts.Count == MOST_HOSTS && !hosts.ContainsKey(host.id))
            return;
        hosts[host.id] = (host, remoteEndPoint);
        isListOutdated = true;
    }

    /// <summary>Keeps the selection, since hosts respond repeatedly.</summary>
    public void UpdateList()
    {
        isListOutdated = false;
        var manager = CacheSelectionManager;
        string? selected = manager.SelectedUI?.Data.id;
        manager.Clear();
        CacheList.Generate(hosts.Values, (_, host, row) =>
        {
            if (row?.Get<UIDiscoveryEntry>() is not { } entry)
                return;
            entry.Data = host.Data;
            manager.Add(entry);
            if (host.Data.id == selected && !entry.IsSelected)
                manager.Select(entry);
        });
    }

    protected override void OnActivated()
    {
        inputNetworkAddress?.text = DefaultNetworkAddress;
        if (CacheDiscovery is not { } discovery)
            return;
        discovery.Found -= OnReceivedBroadcast;
        discovery.Found += OnReceivedBroadcast;
        discovery.StartSearching();
    }

    /// <summary>Enter joins the typed address while its field has focus or no host is selected.</summary>
    protected override void OnFrame()
    {
        if (isListOutdated)
            UpdateList();
        bool hasChoice = GetSelectedRemoteEndPoint() != null;
        buttonJoinDiscovery?.interactable = hasChoice;
        buttonJoinAddress?.isDefault = !hasChoice || GenericUtils.IsFocusInputField();
    }

    protected override void OnDeactivated()
    {
        if (CacheDiscovery is not { } discovery)
            return;
        discovery.Found -= OnReceivedBroadcast;
        discovery.StopSearching();
    }
}
