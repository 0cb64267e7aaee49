namespace Vantrel.MMO;

/// <summary>The central servers to choose from.</summary>
public class UIMmoServerList : UIBase
{
    public UIMmoServerEntry? uiServerEntryTemplate;
    public Transform? uiServerEntryContainer;

    /// <summary>Off while a connection is being made, which takes some seconds to fail.</summary>
    public Button? buttonConnect;

    /// <summary>Shown meanwhile.</summary>
    public SceneObject? objectConnecting;

    public UIList CacheList => field ??= UIList.AddTo(this, uiServerEntryTemplate, uiServerEntryContainer);

    public UIMmoServerEntrySelectionManager SelectionManager =>
        UISelectionManager.Of<UIMmoServerEntrySelectionManager>(this, UISelectionMode.Toggle);

    private static bool IsConnecting => MMOClientInstance.Singleton!.CentralNetworkManager.IsClient;

    public void OnClickConnect()
    {
        if (!IsConnecting && SelectionManager.SelectedUI?.Data is { } server)
            MMOClientInstance.Singleton!.StartCentralClient(server.networkAddress, server.networkPort);
    }

    protected override void OnActivated()
    {
        var manager = SelectionManager;
        manager.DeselectSelectedUI();
        manager.Clear();
        CacheList.Generate(MMOClientInstance.Singleton!.NetworkSettings, (_, server, row) =>
        {
            if (row?.Get<UIMmoServerEntry>() is not { } entry)
                return;
            entry.Data = server;
            entry.Show();
            manager.Add(entry);
        });
    }

    protected override void OnFrame()
    {
        buttonConnect?.interactable = !IsConnecting;
        objectConnecting?.SetActive(IsConnecting);
    }
}
