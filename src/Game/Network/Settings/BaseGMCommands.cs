namespace Vantrel.Game.Network;

/// <summary>What game masters may order by chat.</summary>
public abstract class BaseGMCommands : DataAsset; // not built yet

public sealed class DefaultGMCommands : BaseGMCommands; // not built yet
