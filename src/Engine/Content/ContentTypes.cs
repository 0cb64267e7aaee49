using System.Reflection;

namespace Vantrel.Engine.Content;

/// <summary>The classes that elements of content files can name: those of the engine and of all that is built on it.</summary>
internal static class ContentTypes
{
    private static (int Assemblies, ILookup<string, Type> ByName) index;

    /// <summary>All concrete ones below a class or interface with this name; more than one if namespaces clash.</summary>
    public static IReadOnlyList<Type> Find(string name, Type below) =>
        [.. ByName()[name].Where(type => !type.IsAbstract && type.IsAssignableTo(below))];

    public static IEnumerable<string> Names(Type below) =>
        ByName().Where(types => types.Any(type => !type.IsAbstract && type.IsAssignableTo(below))).Select(types => types.Key);

    private static ILookup<string, Type> ByName()
    {
        var known = index;
        if (known.Assemblies == AppDomain.CurrentDomain.GetAssemblies().Length)
            return known.ByName;
        var assemblies = new HashSet<Assembly>();
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            AddBuiltOnEngine(assembly, assemblies);
        var byName = assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsGenericTypeDefinition).ToLookup(type => type.Name);
        index = (AppDomain.CurrentDomain.GetAssemblies().Length, byName);
        return byName;
    }

    /// <summary>With what it builds on in turn, which may not be loaded yet.</summary>
    private static void AddBuiltOnEngine(Assembly assembly, HashSet<Assembly> found)
    {
        var engine = typeof(ContentTypes).Assembly;
        if (assembly == engine)
            found.Add(assembly);
        else if (!assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(name => name.Name == engine.GetName().Name)
            && found.Add(assembly))
        {
            string family = engine.GetName().Name!.Split('.')[0] + ".";
            foreach (var name in assembly.GetReferencedAssemblies().Where(name => name.Name!.StartsWith(family)))
                AddBuiltOnEngine(Assembly.Load(name), found);
        }
    }
}
