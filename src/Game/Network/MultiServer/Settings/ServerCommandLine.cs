namespace Vantrel.MMO;

/// <summary>What the program was told about its servers, and why they didn't start. One for each world.</summary>
public sealed class ServerCommandLine
{
    public string[] Arguments { get; set; } = [];

    /// <summary>A JSON object of settings; none: the scene's and the arguments' alone count.</summary>
    public string? ConfigFile { get; set; }

    /// <summary>For whoever started the program. The world has quit then.</summary>
    public string? Failure { get; set; }
}
