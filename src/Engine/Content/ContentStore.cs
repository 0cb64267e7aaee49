namespace Vantrel.Engine.Content;

/// <summary>What content files have defined in a world, by name and in their order.</summary>
internal sealed class ContentStore
{
    private readonly List<object> all = [];
    private readonly Dictionary<string, List<object>> byName = [];
    private readonly Dictionary<Type, object> lists = [];
    private readonly Dictionary<(Type Kind, int Id), string> claims = [];
    private readonly Dictionary<string, SceneObject> models = [];
    private readonly Dictionary<(Type Type, string Path), object> files = [];

    /// <summary>The root for the paths of textures, sounds and models.</summary>
    public string? Folder { get; set; }

    /// <summary>Grows with each file that is read.</summary>
    public int Count => all.Count;

    public Dictionary<string, int> Layers { get; } = new()
    {
        ["Default"] = 0,
        ["TransparentEffects"] = BuiltInLayers.TRANSPARENT_EFFECTS,
        ["IgnoreRaycast"] = BuiltInLayers.IGNORE_RAYCAST,
        ["Water"] = BuiltInLayers.WATER,
    };

    public HashSet<string> Tags { get; } = [];

    public Dictionary<string, SceneTemplate> Scenes { get; } = [];

    public SceneTemplate Scene(string name) => Scenes.GetValueOrDefault(name)
        ?? throw new KeyNotFoundException($"There is no scene \"{name}\"{Likeness.To(name, Scenes.Keys)} in the content.");

    /// <summary>Reserves a name within a kind. Returns null, or the name that already holds the same id.</summary>
    public string? Claim(Type kind, string name) =>
        claims.TryAdd((kind, NameHash.Of(name)), name) ? null : claims[(kind, NameHash.Of(name))];

    /// <summary>A model file as a template, made once.</summary>
    public SceneObject Model(string path)
    {
        if (!models.TryGetValue(path, out var template))
            models.Add(path, template = ((Model)ReadFile(typeof(Model), path)).MakeTemplate());
        return template;
    }

    /// <param name="path">With the part after a colon, if any.</param>
    public object ReadFile(Type type, string path)
    {
        if (Folder == null)
            throw new InvalidOperationException("there is no content folder to find it in");
        if (!files.TryGetValue((type, path), out object? known))
        {
            string[] parts = path.Split(':', 2);
            known = ContentFileCache.ReaderOf(type)!(new ContentFile(Folder, parts[0], parts.ElementAtOrDefault(1) ?? ""));
            files.Add((type, path), known);
        }
        return known;
    }

    /// <param name="definition">A data asset or the root of a template.</param>
    public void Add(string name, object definition)
    {
        all.Add(definition);
        if (!byName.TryGetValue(name, out var namesakes))
            byName.Add(name, namesakes = []);
        namesakes.Add(definition);
        lists.Clear();
    }

    public IReadOnlyList<T> All<T>() where T : class
    {
        if (!lists.TryGetValue(typeof(T), out object? known))
            lists.Add(typeof(T), known = all.Select(View<T>).OfType<T>().ToArray());
        return (T[])known;
    }

    public T Get<T>(string name) where T : class => Find(name, typeof(T)) as T
        ?? throw new KeyNotFoundException(
            $"There is no {typeof(T).Name} \"{name}\"{Likeness.To(name, Names(typeof(T)))} in the content.");

    /// <summary>A data asset of the type, or a template as its root or a component of it.</summary>
    public object? Find(string name, Type type)
    {
        if (byName.TryGetValue(name, out var namesakes))
        {
            foreach (object definition in namesakes)
            {
                if (View(definition, type) is { } found)
                    return found;
            }
        }
        return null;
    }

    public IEnumerable<string> Names(Type type) =>
        byName.Where(entry => entry.Value.Exists(definition => View(definition, type) != null)).Select(entry => entry.Key);

    private static T? View<T>(object definition) where T : class =>
        definition as T ?? (definition as SceneObject)?.Get<T>();

    private static object? View(object definition, Type type)
    {
        if (type.IsInstanceOfType(definition))
            return definition;
        return definition is SceneObject root ? Find(root, type) : null;
    }

    /// <summary>The object itself, its transform or one of its components, whichever fits the type.</summary>
    public static object? Find(SceneObject sceneObject, Type type)
    {
        if (type == typeof(SceneObject))
            return sceneObject;
        return type == typeof(Transform) ? sceneObject.Transform : sceneObject.ComponentList.Find(type.IsInstanceOfType);
    }
}

/// <summary>A scene as content describes it, copied each time it is played.</summary>
internal sealed record SceneTemplate(string Name)
{
    public List<SceneObject> Roots { get; } = [];

    public Color? AmbientColor { get; set; }
}
