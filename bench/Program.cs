using Vantrel.Desktop.Drawing;

namespace Vantrel.Bench;

/// <summary>
/// <c>dotnet run -c Release --project bench -- frame content</c> runs the benchmarks of these names, each a class of its
/// own in this folder.
/// </summary>
internal static class Program
{
    private static int Main(string[] names)
    {
        var known = typeof(Benchmark).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Benchmark)))
            .ToDictionary(type => type.Name, StringComparer.OrdinalIgnoreCase);
        if (names.Length == 0 || !names.All(known.ContainsKey))
        {
            Console.Error.WriteLine($"Benchmarks: {string.Join(", ", known.Keys.Order()).ToLowerInvariant()}");
            return 1;
        }
        foreach (string name in names)
        {
            Console.WriteLine($"{name}:");
            try
            {
                ((Benchmark)Activator.CreateInstance(known[name])!).Run();
            }
            catch (DrawingException fault)
            {
                Console.Error.WriteLine(fault.Message);
                return 1;
            }
        }
        return 0;
    }
}
