using System.Net;

namespace Vantrel.Game.UI;

/// <summary>Where to play: an address to type, and the hosts that answer on this network while the panel is open.</summary>
public class UILanConnection : UIBase
{
    public InputFieldWrapper? inputNetworkAddress;
    public UIDiscoveryEntry? discoveryEntryTemplate;
    public Transform? discoveryEntryContainer;

    // Of the selected host, and of the typed address.
    public Button? buttonJoinDiscovery;
    public Button? buttonJoinAddress;

    /// <summary>By the id of the host's character, in the order in which they were found.</summary>
    private readonly OrderedDictionary<string, (DiscoveryData Data, IPEndPoint Place)> hosts = [];

    private UIList? cacheList;

    public UIList CacheList => cacheList ??= UIList.AddTo(this, discoveryEntryTemplate, discoveryEntryContainer);

    public UIDiscoveryEntrySelectionManager CacheSelectionManager =>
        UISelectionManager.Of<UIDiscoveryEntrySelectionManager>(this, UISelectionMode.Toggle);

    public string DefaultNetworkAddress => GameInstance.Singleton.NetworkSetting.networkAddress;

    public int DefaultNetworkPort => GameInstance.Singleton.NetworkSetting.networkPort;

    public string NetworkAddress => inputNetworkAddress?.text ?? DefaultNetworkAddress;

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

    /// <summary>None while no host is selected.</summary>
    public IPEndPoint? GetSelectedRemoteEndPoint() =>
        CacheSelectionManager.SelectedUI is { } entry && hosts.TryGetValue(entry.Data.id, out var host) ? host.Place : null;

    public void OnReceivedBroadcast(IPEndPoint remoteEndPoint, string data)
    {
        if (!DiscoveryData.TryRead(data, out var host))
            return;
        hosts[host.id] = (host, remoteEndPoint);
        UpdateList();
    }

    /// <summary>Hosts answer again and again, which must not move the player's choice.</summary>
    public void UpdateList()
    {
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

    /// <summary>Return means the address while that is typed, or while there is no host to join.</summary>
    protected override void OnFrame()
    {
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
