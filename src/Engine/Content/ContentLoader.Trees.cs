namespace Vantrel.Engine.Content;

// Templates, screens and scenes: trees of objects.
internal sealed partial class ContentLoader
{
    private static readonly string[] ObjectAttributes = ["name", "tag", "layer", "active", "position", "rotation", "scale"];

    private readonly List<Tree> trees = [];
    private readonly Dictionary<string, Tree> templates = [];

    private void DeclareTree(ContentElement element)
    {
        if (!RequireName(element))
            return;
        string name = element.Attribute("name")!;
        var tree = new Tree(element, name);
        if (element.Name == "scene")
        {
            tree.Scene = new SceneTemplate(name);
            if (!store.Scenes.TryAdd(name, tree.Scene))
                Report(element.Place, $"scene \"{name}\": there is a scene of this name already");
        }
        else if (store.Claim(typeof(SceneObject), name) is { } holder)
        {
            Report(element.Place, $"{element.Name} \"{name}\": {Clash("template", name, holder)}");
            return;
        }
        else
        {
            templates.Add(name, tree);
            if (element.Name != "use")
                tree.Root = new SceneObject(name, world);
        }
        trees.Add(tree);
    }

    /// <summary>First pass: all objects and components, those of the templates it uses included.</summary>
    private void Build(Tree tree)
    {
        if (tree.IsBuilt)
            return;
        (tree.IsBuilt, tree.IsBeingBuilt) = (true, true);
        var element = tree.Element;
        if (tree.Scene != null)
            BuildScene(tree, tree.Scene);
        else if (element.Name == "use")
            tree.Root = Use(element, null, tree);
        else
            BuildObject(element, tree.Root!, tree);
        tree.IsBeingBuilt = false;
        if (tree.Root == null)
            return;
        tree.Root.Name = tree.Root.TemplateName = tree.Name;
        if (element.Name == "screen" && tree.Root.Get<Canvas>() == null)
            tree.Root.Attach(new Canvas());
    }

    private void BuildScene(Tree tree, SceneTemplate scene)
    {
        foreach (var attribute in tree.Element.Attributes)
        {
            if (attribute.Name == "ambientColor")
                scene.AmbientColor = (Color?)ReadPlain(typeof(Color), attribute, tree.Subject);
            else if (attribute.Name != "name")
                Report(attribute.Place, $"{tree.Subject}: a scene has no \"{attribute.Name}\"");
        }
        foreach (var child in tree.Element.Children)
        {
            var root = child.Name switch
            {
                "object" => BuildObject(child, new SceneObject("", world), tree),
                "use" => Use(child, null, tree),
                _ => null,
            };
            if (root != null)
                scene.Roots.Add(root);
            else if (child.Name is not ("object" or "use"))
                Report(child.Place, $"{tree.Subject}: \"{child.Name}\" must stand in an object");
        }
    }

    /// <summary>Builds one object from its element: attributes, components and children.</summary>
    private SceneObject BuildObject(ContentElement element, SceneObject sceneObject, Tree tree)
    {
        foreach (var attribute in element.Attributes)
            SetOnObject(sceneObject, attribute, element, tree);
        // The nth element of a class addresses the nth component of that class, so a used template's can be overridden.
        var met = new Dictionary<Type, int>();
        foreach (var child in element.Children)
        {
            switch (child.Name)
            {
                case "object":
                    BuildObject(child, new SceneObject("", world, sceneObject), tree);
                    break;
                case "use":
                    Use(child, sceneObject, tree);
                    break;
                case "at" when element.Name is "use" or "at":
                    string path = child.Attribute("path") ?? "";
                    if (sceneObject.Find(path) is { } node && path.Length > 0)
                        BuildObject(child, node, tree);
                    else
                        Report(child.Place,
                            $"{tree.Describe(sceneObject)}: no object \"{path}\""
                            + Likeness.To(path, PathsBelow(sceneObject)));
                    break;
                case "on":
                    tree.Steps.Add(() => Bind(child, sceneObject, tree));
                    break;
                default:
                    if (FindClass(child, typeof(Component), $"{tree.Describe(sceneObject)}: no component") is { } type)
                    {
                        var component = TakeComponent(sceneObject, type, met);
                        tree.Steps.Add(() => Fill(component, child, new Scope(
                            $"{child.Name} \"{tree.PathOf(sceneObject)}\"", tree, null)));
                    }
                    break;
            }
        }
        return sceneObject;
    }

    private static Component TakeComponent(SceneObject sceneObject, Type type, Dictionary<Type, int> met)
    {
        int nth = met[type] = met.GetValueOrDefault(type) + 1;
        foreach (var component in sceneObject.ComponentList)
        {
            if (component.GetType() == type && --nth == 0)
                return component;
        }
        var added = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        sceneObject.Attach(added);
        return added;
    }

    /// <summary>Copies another template or a model into the tree, then merges what the element says into the copy.</summary>
    private SceneObject? Use(ContentElement element, SceneObject? parent, Tree tree)
    {
        var source = UsedBy(element, tree);
        if (source == null)
            return null;
        var copy = new TreeCopy(world);
        var root = copy.AddBranch(source.Root!, parent, null);
        tree.Steps.Add(() =>
        {
            Fill(source);
            copy.Fill();
            copy.Clear();
        });
        return BuildObject(element, root, tree);
    }

    private Tree? UsedBy(ContentElement element, Tree user)
    {
        string name = element.Attribute("template") ?? "";
        if (!templates.TryGetValue(name, out var source))
        {
            object? root = ReadTemplate(name, out string? fault);
            if (root == null)
            {
                Report(element.Place, $"{user.Subject}: {fault}");
                return null;
            }
            source = new Tree(element, name) { Root = (SceneObject)root, IsBuilt = true };
        }
        if (source.IsBeingBuilt)
        {
            Report(element.Place, $"{user.Subject}: it would contain itself through \"{name}\"");
            return null;
        }
        Build(source);
        return source.Root == null ? null : source;
    }

    private void SetOnObject(SceneObject sceneObject, ContentAttribute attribute, ContentElement element, Tree tree)
    {
        T? Read<T>() where T : struct => (T?)ReadPlain(typeof(T), attribute, tree.Describe(sceneObject));
        switch (attribute.Name)
        {
            case "name":
                sceneObject.Name = attribute.Value;
                break;
            case "tag":
                sceneObject.Tag = attribute.Value;
                if (!store.Tags.Contains(attribute.Value))
                    Report(attribute.Place,
                        $"{tree.Describe(sceneObject)}: no tag \"{attribute.Value}\""
                        + Likeness.To(attribute.Value, store.Tags));
                break;
            case "layer":
                sceneObject.Layer = ReadLayer(attribute, tree.Describe(sceneObject));
                break;
            case "active":
                sceneObject.SetSwitch(Read<bool>() ?? true);
                break;
            case "position":
                sceneObject.Transform.LocalPosition = Read<Vector3>() ?? default;
                break;
            case "rotation":
                sceneObject.Transform.LocalRotation = Read<Quaternion>() ?? Quaternion.Identity;
                break;
            case "scale":
                sceneObject.Transform.LocalScale = Read<Vector3>() ?? Vector3.One;
                break;
            case "template" when element.Name == "use":
            case "path" when element.Name == "at":
                break;
            default:
                Report(attribute.Place,
                    $"{tree.Describe(sceneObject)}: an object has no \"{attribute.Name}\""
                    + Likeness.To(attribute.Name, ObjectAttributes));
                break;
        }
    }

    /// <summary>Second pass: the values, first those of the templates it copied.</summary>
    private static void Fill(Tree tree)
    {
        var steps = tree.Steps.ToArray();
        tree.Steps.Clear();
        foreach (var step in steps)
            step();
    }

    private static IEnumerable<string> PathsBelow(SceneObject sceneObject) =>
        sceneObject.Children
            .SelectMany(child => PathsBelow(child).Select(path => $"{child.Name}/{path}").Prepend(child.Name));

    /// <summary>A template, screen or scene that is being loaded.</summary>
    private sealed class Tree(ContentElement element, string name)
    {
        public ContentElement Element => element;

        public string Name => name;

        public string Subject => $"{element.Name} \"{name}\"";

        public SceneObject? Root { get; set; }

        public SceneTemplate? Scene { get; set; }

        /// <summary>The second pass's actions, in file order.</summary>
        public List<Action> Steps { get; } = [];

        public bool IsBuilt { get; set; }

        public bool IsBeingBuilt { get; set; }

        /// <summary>By path from the root. A scene has several roots, so its paths begin with a root's name.</summary>
        public SceneObject? Find(string path)
        {
            if (Scene == null)
                return Root?.Find(path);
            string[] parts = path.Split('/', 2);
            return Scene.Roots.Find(root => root.Name == parts[0])?.Find(parts.Length > 1 ? parts[1] : "");
        }

        public IEnumerable<string> Paths() => Scene == null
            ? PathsBelow(Root!)
            : Scene.Roots.SelectMany(root => PathsBelow(root).Select(path => $"{root.Name}/{path}").Prepend(root.Name));

        public string PathOf(SceneObject sceneObject)
        {
            string path = sceneObject == Root ? "" : "/" + sceneObject.Name;
            for (var above = sceneObject.Parent; above != null && above != Root; above = above.Parent)
                path = $"/{above.Name}{path}";
            return name + path;
        }

        public string Describe(SceneObject sceneObject) => $"\"{PathOf(sceneObject)}\"";
    }
}
