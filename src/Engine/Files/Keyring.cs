using System.ComponentModel;
using System.Diagnostics;

namespace Vantrel.Engine.Files;

/// <summary>
/// The desktop's protected store for passwords, reached through "secret-tool". Where none runs nothing is remembered.
/// Calls take effect in the order in which they were made, awaited or not.
/// </summary>
/// <param name="profile">Keeps apart the secrets of several folders of saves.</param>
public class Keyring(string profile)
{
    /// <summary>A locked keyring prompts the player, who may never answer.</summary>
    private static readonly TimeSpan TIMEOUT = TimeSpan.FromSeconds(30);

    private Task last = Task.CompletedTask;

    /// <summary>Searches for an entry that never exists: only a running service answers that without an error.</summary>
    public virtual async Task<bool> IsAvailable() => await Enqueue(null, ["search", .. Attributes("")]) != null;

    /// <summary>Empty when there is none.</summary>
    public virtual async Task<string> Read(string key) => await Enqueue(null, ["lookup", .. Attributes(key)]) ?? "";

    /// <summary>An empty secret removes the entry.</summary>
    public virtual Task Keep(string key, string secret) => secret.Length == 0
        ? Enqueue(null, ["clear", .. Attributes(key)])
        : Enqueue(secret, ["store", "--label", "Vantrel", .. Attributes(key)]);

    /// <summary>
    /// Null when the tool fails. Secrets go through a pipe, since other processes can read the arguments.
    /// </summary>
    private static async Task<string?> Run(string? input, string[] arguments)
    {
        if (!OperatingSystem.IsLinux())
            return null;
        try
        {
            using var tool = Process.Start(new ProcessStartInfo("secret-tool", arguments)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            using var timeout = new CancellationTokenSource(TIMEOUT);
            try
            {
                await tool.StandardInput.WriteAsync(input);
                tool.StandardInput.Close();
                string answer = await tool.StandardOutput.ReadToEndAsync(timeout.Token);
                await tool.WaitForExitAsync(timeout.Token);
                return tool.ExitCode == 0 ? answer : null;
            }
            finally
            {
                if (!tool.HasExited)
                    tool.Kill();
            }
        }
        catch (Exception fault) when (fault is Win32Exception or OperationCanceledException or IOException)
        {
            return null;
        }
    }

    private string[] Attributes(string key) => ["application", "vantrel", "profile", profile, "key", key];

    private Task<string?> Enqueue(string? input, string[] arguments)
    {
        var answer = last.ContinueWith(_ => Run(input, arguments), TaskScheduler.Default).Unwrap();
        last = answer;
        return answer;
    }
}
