namespace Vantrel.Game.Network;

/// <summary>What game masters may order by chat, on the server.</summary>
public abstract class BaseGMCommands : DataAsset
{
    /// <param name="command">Which one, or nothing.</param>
    public abstract bool IsGMCommand(string chatMessage, out string command);

    public abstract bool CanUseGMCommand(BasePlayerCharacterEntity? character, string command);

    public abstract void HandleGMCommand(BaseGameNetworkManager manager, BasePlayerCharacterEntity sender, string chatMessage);
}
