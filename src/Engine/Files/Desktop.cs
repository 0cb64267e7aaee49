using System.Diagnostics;

namespace Vantrel.Engine.Files;

/// <summary>
/// Opens links and folders on the player's desktop and downloads files. Awaiting code resumes in its world's frame.
/// </summary>
public static class Desktop
{
    private static readonly TimeSpan TIMEOUT = TimeSpan.FromSeconds(30);

    private static readonly HttpClient Web = new();

    /// <summary>Accepts only http and https and passes the link as a single argument: it may come from a server.</summary>
    public static bool OpenLink(string link) => IsWebLink(link, out var uri) && Open(uri.AbsoluteUri);

    /// <summary>Opens it in the file manager.</summary>
    public static bool OpenFolder(string path) => Open(Path.GetFullPath(path));

    /// <summary>Downloads an http or https link; null on failure or when a limit is exceeded.</summary>
    /// <param name="timeout">For the whole file; 30 seconds unless set.</param>
    public static async Task<byte[]?> Download(string link, int mostBytes, TimeSpan? timeout = null)
    {
        if (!IsWebLink(link, out var uri))
            return null;
        try
        {
            // The client's own timeout would end with the headers.
            using var limit = new CancellationTokenSource(timeout ?? TIMEOUT);
            using var answer = await Web.GetAsync(uri, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            answer.EnsureSuccessStatusCode();
            await answer.Content.LoadIntoBufferAsync(mostBytes, limit.Token);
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
            Log.Warning(nameof(Desktop), $"Can't open {target}: {fault.Message}");
            return false;
        }
    }

    private static bool IsWebLink(string link, out Uri uri) =>
        Uri.TryCreate(link, UriKind.Absolute, out uri!)
            && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
