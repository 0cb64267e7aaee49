namespace Vantrel.Game.Network;

/// <summary>Chat commands for game masters, run on the server.</summary>
public abstract class BaseGMCommands : DataAsset
{
    /// <param name="command">The command, or empty.</param>
    public abstract bool IsGMCommand(string chatMessage, out string command);

    public abstract bool CanUseGMCommand(BasePlayerCharacterEntity? character, string command);

    public abstract void HandleGMCommand(
        BaseGameNetworkManager manager, BasePlayerCharacterEntity sender, string chatMessage);
}
