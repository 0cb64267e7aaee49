namespace Vantrel.MMO;

/// <summary>The home screen with accounts. It follows the connection to the central server, and resumes a login.</summary>
public class UIMmoSceneHome : UIHistory
{
    public UIMmoLogin? uiLogin;

    /// <summary>Raised when the earlier login's access token is still valid.</summary>
    public ContentEvent onValidateAccessTokenSuccess = new();

    private MMOClientInstance client = null!;

    public void OnCentralServerConnected()
    {
        ShowLogin();
        var (userId, accessToken) = (MMOClientInstance.UserId, MMOClientInstance.AccessToken);
        if (userId.Length > 0 && accessToken.Length > 0)
            client.RequestValidateAccessToken(userId, accessToken, OnValidateAccessToken);
    }

    public void OnCentralServerDisconnected(DisconnectInfo disconnectInfo)
    {
        if (disconnectInfo.Reason != DisconnectReason.Stopped)
            UISceneGlobal.Singleton?.ShowDisconnectDialog(disconnectInfo);
        ClearHistory();
    }

    public void OnClickLogout() => client.RequestUserLogout(OnUserLogout);

    public void OnClickDisconnect()
    {
        client.ClearClientData();
        client.StopCentralClient();
    }

    public void OnClickExit() => World.Quit();

    protected override void OnActivated()
    {
        client = MMOClientInstance.Singleton!;
        client.onCentralClientConnected += OnCentralServerConnected;
        client.onCentralClientDisconnected += OnCentralServerDisconnected;
        if (client.IsConnectedToCentralServer())
            OnCentralServerConnected();
        else if (MMOClientInstance.SelectedCentralAddress.Length > 0 && MMOClientInstance.SelectedCentralPort > 0)
            client.StartCentralClient(MMOClientInstance.SelectedCentralAddress, MMOClientInstance.SelectedCentralPort);
    }

    protected override void OnDeactivated()
    {
        client.onCentralClientConnected -= OnCentralServerConnected;
        client.onCentralClientDisconnected -= OnCentralServerDisconnected;
    }

    private void OnValidateAccessToken(AckResponseCode code, ResponseValidateAccessTokenMessage? response)
    {
        if (code == AckResponseCode.Success)
            onValidateAccessTokenSuccess.Invoke();
    }

    /// <summary>The identity is forgotten whatever the answer, so the character list is of no more use.</summary>
    private void OnUserLogout(AckResponseCode code, EmptyMessage response)
    {
        // It may still be connecting for a character selected before.
        client.StopMapClient();
        if (!client.IsConnectedToCentralServer())
            return;
        ShowLogin();
        if (code == AckResponseCode.Timeout)
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_CONNECTION_TIMEOUT);
    }

    private void ShowLogin()
    {
        ClearHistory();
        Next(uiLogin);
    }
}
