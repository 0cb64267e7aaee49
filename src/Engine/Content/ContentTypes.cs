using System.Collections.Concurrent;

namespace Vantrel.Engine.Content;

/// <summary>
/// The classes that content elements can name: those of the engine and of the assemblies that reference it.
/// </summary>
internal sealed class ContentTypes
{
    private static ContentTypes? current;

    private readonly int assemblies;
    private readonly ILookup<string, Type> byName;
    private readonly ConcurrentDictionary<(string Name, Type Below), Type[]> found = new();

    private ContentTypes()
    {
        var engine = typeof(ContentTypes).Assembly.GetName();
        // .NET loads a library when its first class is used, which may be later than the content that names it.
        string family = engine.Name!.Split('.')[0];
        foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, $"{family}.*.dll"))
            System.Reflection.Assembly.Load(Path.GetFileNameWithoutExtension(file));
        var loaded = AppDomain.CurrentDomain.GetAssemblies();
        assemblies = loaded.Length;
        byName = loaded
            .Where(assembly => assembly.GetName().Name == engine.Name
                || assembly.GetReferencedAssemblies().Any(name => name.Name == engine.Name))
            .SelectMany(assembly => assembly.GetTypes()).Where(type => !type.IsGenericTypeDefinition && !type.IsAbstract)
            .ToLookup(type => type.Name);
    }

    /// <summary>Made anew when more libraries have been loaded.</summary>
    public static ContentTypes Current =>
        current?.assemblies == AppDomain.CurrentDomain.GetAssemblies().Length ? current : current = new ContentTypes();

    /// <summary>All concrete ones below a class or interface with this name; more than one if namespaces clash.</summary>
    public IReadOnlyList<Type> Find(string name, Type below) =>
        found.GetOrAdd((name, below), key => [.. byName[key.Name].Where(type => type.IsAssignableTo(key.Below))]);

    public IEnumerable<string> Names(Type below) =>
        byName.Where(types => types.Any(type => type.IsAssignableTo(below))).Select(types => types.Key);
}
