namespace Vantrel.Game.UI;

/// <summary>The home screen: game mode and host. The character list follows, and starts the game.</summary>
public class UISceneHome : UIHistory
{
    public UILanConnection? uiLanConnection;
    public UICharacterList? uiCharacterList;

    private static LanRpgNetworkManager Manager => (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;

    public void OnClickSinglePlayer() => ChooseCharacter(GameStartType.SinglePlayer);

    public void OnClickHost() => ChooseCharacter(GameStartType.Host);

    public void OnClickMultiplayer() => Next(uiLanConnection);

    /// <summary>Joins the typed address.</summary>
    public void OnClickJoin()
    {
        Manager.networkAddress = uiLanConnection?.NetworkAddress ?? "";
        ChooseCharacter(GameStartType.Client);
    }

    public void OnClickJoinDiscovery()
    {
        if (uiLanConnection?.GetSelectedRemoteEndPoint() is not { } host)
            return;
        Manager.networkAddress = host.Address.ToString();
        ChooseCharacter(GameStartType.Client);
    }

    public void OnClickExit() => World.Quit();

    private void ChooseCharacter(GameStartType startType)
    {
        Manager.startType = startType;
        Next(uiCharacterList);
    }
}
