using System.Xml;

namespace Vantrel.Engine.Content;

/// <summary>
/// Reads content files in two passes: first all assets, objects and components are made and named, then their fields are
/// filled, so that definitions may refer to each other in circles. All faults are collected and thrown together.
/// </summary>
internal sealed partial class ContentLoader(World world, ContentStore store)
{
    private readonly ContentTypes types = ContentTypes.Current;
    private readonly List<ContentError> errors = [];
    private readonly List<(ContentElement Element, DataAsset Asset)> assets = [];

    /// <summary>Assets written inside the list of another one, such as the nodes of a dialog.</summary>
    private readonly Dictionary<ContentElement, DataAsset> innerAssets = [];

    public void ReadFolder(string folder)
    {
        store.Folder = Path.GetFullPath(folder);
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException($"There is no content folder {store.Folder}.");
        string name = Path.GetFileName(store.Folder);
        var files = Directory.EnumerateFiles(store.Folder, "*.xml", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(store.Folder, path).Replace('\\', '/')).Order(StringComparer.Ordinal);
        Read(files.Select(path => ($"{name}/{path}", (TextReader)new StreamReader(Path.Combine(store.Folder, path)))));
    }

    public void Read(IEnumerable<(string File, TextReader Text)> files)
    {
        var elements = new List<ContentElement>();
        foreach (var (file, text) in files)
        {
            using (text)
                elements.AddRange(Parse(file, text));
        }
        DeclareLayersAndTags(elements);
        foreach (var element in elements)
            Declare(element);
        foreach (var tree in trees)
            Build(tree);
        // Registered in file order, even if a dependency was built earlier.
        foreach (var tree in trees.Where(tree => tree.Scene == null && tree.Root != null))
            store.Add(tree.Name, tree.Root!);
        foreach (var (element, asset) in assets)
            Fill(asset, element, new Scope($"{element.Name} \"{asset.Name}\"", null, element));
        foreach (var tree in trees)
            Fill(tree);
        if (errors.Count > 0)
            throw new ContentException(errors);
    }

    private IReadOnlyList<ContentElement> Parse(string file, TextReader text)
    {
        try
        {
            var root = ContentElement.Read(text, file);
            if (root.Name == "content")
                return root.Children;
            Report(root.Place, $"the outermost element is \"{root.Name}\" and not \"content\"");
        }
        catch (XmlException fault)
        {
            // Strips the position from the message: the error already states it.
            string message = fault.Message;
            int end = message.LastIndexOf(" Line ", StringComparison.Ordinal);
            Report(new ContentPlace(file, fault.LineNumber, fault.LinePosition), end < 0 ? message : message[..end]);
        }
        return [];
    }

    private void DeclareLayersAndTags(List<ContentElement> elements)
    {
        foreach (var element in elements)
        {
            string name = element.Attribute("name") ?? "";
            if (element.Name == "tag" && RequireName(element))
                store.Tags.Add(name);
            if (element.Name != "layer" || !RequireName(element))
                continue;
            if (!int.TryParse(element.Attribute("index"), out int index) || index is < 8 or > 31)
                Report(element.Place, $"layer \"{name}\": its index must be a number from 8 to 31");
            else if (store.Layers.ContainsKey(name) || store.Layers.ContainsValue(index))
                Report(element.Place, $"layer \"{name}\": name or index {index} is taken");
            else
                store.Layers.Add(name, index);
        }
    }

    /// <summary>The first pass: makes assets, and notes trees so that their order in the files doesn't matter.</summary>
    private void Declare(ContentElement element)
    {
        switch (element.Name)
        {
            case "layer" or "tag":
                break;
            case "template" or "screen" or "scene" or "use":
                DeclareTree(element);
                break;
            default:
                if (MakeAsset(element) is { } asset && RequireName(element))
                {
                    asset.Name = element.Attribute("name")!;
                    Register(asset, element);
                    assets.Add((element, asset));
                    DeclareInnerAssets(element, asset);
                }
                break;
        }
    }

    private DataAsset? MakeAsset(ContentElement element) =>
        FindClass(element, typeof(DataAsset), "no kind of data") is { } type
            ? (DataAsset)Activator.CreateInstance(type, nonPublic: true)!
            : null;

    /// <summary>
    /// Inner assets are named after their owner and their index. The name in the file is only for references within the
    /// owner, so it can't clash with another dialog's "Farewell".
    /// </summary>
    private void DeclareInnerAssets(ContentElement outer, DataAsset owner)
    {
        foreach (var list in outer.Children)
        {
            if (AuthoredType.Of(owner.GetType()).Find(list.Name) is not { } member
                || AuthoredType.EntryOf(member.Type)?.IsAssignableTo(typeof(DataAsset)) != true)
                continue;
            int index = 0;
            foreach (var element in list.Children)
            {
                if (element.Name != "item" && MakeAsset(element) is { } asset)
                {
                    asset.Name = $"{owner.Name} {index}";
                    innerAssets.Add(element, asset);
                    Register(asset, element);
                }
                index++;
            }
        }
    }

    private void Register(DataAsset asset, ContentElement element)
    {
        var kind = KindOf(asset.GetType());
        if (store.Claim(kind, asset.Name) is { } holder)
            Report(element.Place, $"{element.Name} \"{asset.Name}\": {Clash(kind.Name, asset.Name, holder)}");
        else
            store.Add(asset.Name, asset);
        if (asset.FindNameFault(asset.Name) is { } fault)
            Report(element.Place, $"{element.Name} \"{asset.Name}\": {fault}");
    }

    /// <summary>
    /// The base class within which names must be unique, such as that of all items: the one below the game data's abstract
    /// root.
    /// </summary>
    private static Type KindOf(Type type)
    {
        while (type.BaseType is { } above && above != typeof(DataAsset)
            && (above.BaseType != typeof(DataAsset) || !above.IsAbstract))
            type = above;
        return type;
    }

    private static string Clash(string kind, string name, string holder) => name == holder
        ? $"there is a {kind} of this name already"
        : $"the id of this name is the same as that of {kind} \"{holder}\", so one of them needs another name";

    private bool RequireName(ContentElement element)
    {
        if (!string.IsNullOrEmpty(element.Attribute("name")))
            return true;
        Report(element.Place, $"{element.Name}: it has no name");
        return false;
    }

    /// <param name="missing">The start of the error message for an unknown class.</param>
    private Type? FindClass(ContentElement element, Type below, string missing)
    {
        var found = types.Find(element.Name, below);
        if (found.Count == 1)
            return found[0];
        Report(element.Place, found.Count == 0
            ? $"{missing} \"{element.Name}\"{Likeness.To(element.Name, types.Names(below))}"
            : $"several classes are named \"{element.Name}\": {string.Join(", ", found.Select(type => type.FullName))}");
        return null;
    }

    private void Report(ContentPlace place, string text)
    {
        var error = new ContentError(place.File, place.Line, place.Column, text);
        if (!errors.Contains(error))
            errors.Add(error);
    }
}
