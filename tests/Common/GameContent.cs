namespace Vantrel.Tests;

/// <summary>The game's own data files, found from wherever the tests were built to.</summary>
public static class GameContent
{
    public static string Folder { get; } = Find();

    private static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content")))
            folder = folder.Parent;
        return Path.Combine(folder.FullName, "content");
    }
}
