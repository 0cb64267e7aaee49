namespace Vantrel.MMO;

/// <summary>The services' command-line settings and their start-up error. One for each world.</summary>
public sealed class ServerCommandLine
{
    public string[] Arguments { get; set; } = [];

    /// <summary>The path of a JSON settings file, or null.</summary>
    public string? ConfigFile { get; set; }

    /// <summary>The error message when the start failed. The world has quit by then.</summary>
    public string? Failure { get; set; }
}
