using System.Diagnostics;

namespace Vantrel.Engine.Files;

/// <summary>What only the player's desktop can do. Whoever awaits goes on in the frames of its world.</summary>
public static class Desktop
{
    private static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(30);

    private static readonly HttpClient Web = new() { Timeout = PATIENCE };

    /// <summary>
    /// Takes http and https only, and hands the link over as one argument: it may come from a server.
    /// </summary>
    public static bool OpenLink(string link) => IsWebLink(link, out var uri) && Open(uri.AbsoluteUri);

    /// <summary>In the player's file viewer.</summary>
    public static bool OpenFolder(string path) => Open(Path.GetFullPath(path));

    /// <summary>What lies behind a http or https link; none when it can't be had or is longer than allowed.</summary>
    public static async Task<byte[]?> Download(string link, int mostBytes)
    {
        if (!IsWebLink(link, out var uri))
            return null;
        try
        {
            using var answer = await Web.GetAsync(uri, HttpCompletionOption.ResponseHeadersRead);
            answer.EnsureSuccessStatusCode();
            await answer.Content.LoadIntoBufferAsync(mostBytes);
            return await answer.Content.ReadAsByteArrayAsync();
        }
        catch (Exception fault) when (fault is HttpRequestException or OperationCanceledException or IOException)
        {
            Log.Info(nameof(Desktop), $"{uri} can't be downloaded: {fault.Message}");
            return null;
        }
    }

    private static bool Open(string target)
    {
        try
        {
            var start = OperatingSystem.IsWindows() ? new ProcessStartInfo(target) { UseShellExecute = true }
                : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [target]);
            using var opened = Process.Start(start);
            return true;
        }
        catch (Exception fault) when (fault is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning(nameof(Desktop), $"Nothing opens {target}: {fault.Message}");
            return false;
        }
    }

    private static bool IsWebLink(string link, out Uri uri) =>
        Uri.TryCreate(link, UriKind.Absolute, out uri!) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
