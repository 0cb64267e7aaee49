using System.Collections;

namespace Vantrel.Engine.Content;

// Reads field values: primitives, records, lists and references.
internal sealed partial class ContentLoader
{
    private static readonly string[] OnAttributes = ["event", "target", "call", "arg"];

    /// <summary>Sets the members of an asset, a component or a record from its element.</summary>
    private void Fill(object target, ContentElement element, Scope scope)
    {
        var type = AuthoredType.Of(target.GetType());
        foreach (var attribute in element.Attributes)
        {
            if (attribute.Name == "name" && target is DataAsset)
                continue;
            if (attribute.Name == "enabled" && target is Component component)
                component.SetAuthoredSwitch((bool)(ReadPlain(typeof(bool), attribute, scope.Subject) ?? true));
            else if (FindMember(type, attribute.Name, attribute.Place, scope) is { } member
                && TryRead(member.Type, attribute.Name, attribute.Value, attribute.Place, scope, out object? value))
                Set(target, member, value, attribute.Place, scope);
        }
        for (int i = 0; i < element.Children.Count; i++)
        {
            var child = element.Children[i];
            if (FindMember(type, child.Name, child.Place, scope) is not { } member)
                continue;
            if (element.Attribute(child.Name) != null || element.Children.Take(i).Any(other => other.Name == child.Name))
                Report(child.Place, $"{scope.Subject}: \"{child.Name}\" is set twice");
            else if (TryRead(member.Type, child, member.Get(target), scope, out object? value))
                Set(target, member, value, child.Place, scope);
        }
        if (element.Text.Length > 0)
            Report(element.Place, $"{scope.Subject}: stray text \"{element.Text.Trim()}\"");
    }

    private AuthoredMember? FindMember(AuthoredType type, string name, ContentPlace place, Scope scope)
    {
        var member = type.Find(name);
        if (member == null)
            Report(place, $"{scope.Subject}: no field \"{name}\"{Likeness.To(name, type.Names)}");
        else if (member.Type.IsAssignableTo(typeof(ContentEventBase)))
            Report(place,
                $"{scope.Subject}: \"{name}\" is an event, which <on event=\"{name}\" …/> beside the component binds");
        else
            return member;
        return null;
    }

    private void Set(object target, AuthoredMember member, object? value, ContentPlace place, Scope scope)
    {
        try
        {
            member.Set(target, value);
        }
        catch (Exception fault)
        {
            Report(place, $"{scope.Subject}: {member.Name}: {fault.Message}");
        }
    }

    /// <summary>From a child element: a record, a list, or the text between its tags.</summary>
    private bool TryRead(Type type, ContentElement element, object? present, Scope scope, out object? value)
    {
        if (AuthoredType.EntryOf(type) is { } entryType && (element.Text.Length == 0 || element.Children.Count > 0))
        {
            value = ReadList(type, entryType, element, scope);
            return true;
        }
        if (!IsWritten(type))
        {
            if (element.Attributes.Length > 0 || element.Children.Count > 0)
                Report(element.Place, $"{scope.Subject}: \"{element.Name}\" takes only a text");
            return TryRead(type, element.Name, element.Text.Trim(), element.Place, scope, out value);
        }
        // Shared values are copied before they are changed: they may come from a used template.
        value = present is null or IShared ? Activator.CreateInstance(type, nonPublic: true)! : present;
        if (present is IShared)
            FieldCopier.Copy(present, value);
        Fill(value, element, scope);
        return true;
    }

    /// <summary>Replaces the list's entries, whether they are the class's defaults or a used template's.</summary>
    private object ReadList(Type type, Type entryType, ContentElement element, Scope scope)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(entryType))!;
        foreach (var attribute in element.Attributes)
            Report(attribute.Place,
                $"{scope.Subject}: the list \"{element.Name}\" has no \"{attribute.Name}\": its entries stand in it");
        foreach (var child in element.Children)
        {
            if (innerAssets.TryGetValue(child, out var asset))
            {
                Fill(asset, child, scope with { Subject = $"{child.Name} \"{asset.Name}\"" });
                list.Add(asset);
            }
            else if (child.Name == "item")
            {
                if (TryRead(entryType, child, null, scope, out object? entry))
                    list.Add(entry);
            }
            else if (!entryType.IsAssignableTo(typeof(DataAsset))
                && FindClass(child, entryType, $"{scope.Subject}: \"{element.Name}\" takes \"item\", but no")
                    is { } entryClass)
            {
                object entry = Activator.CreateInstance(entryClass, nonPublic: true)!;
                Fill(entry, child, scope);
                list.Add(entry);
            }
        }
        if (!type.IsArray)
            return list;
        var array = Array.CreateInstance(entryType, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>From an attribute or the text of an element.</summary>
    private bool TryRead(Type type, string name, string text, ContentPlace place, Scope scope, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        string? fault = null;
        if (AuthoredType.EntryOf(type) is { } entryType)
        {
            var entries = new List<object?>();
            foreach (string word in ValueReader.Words(text))
            {
                if (!TryRead(entryType, name, word, place, scope, out object? entry))
                    return false;
                entries.Add(entry);
            }
            var array = Array.CreateInstance(entryType, entries.Count);
            ((ICollection)entries).CopyTo(array, 0);
            value = type.IsArray ? array : Activator.CreateInstance(type, array);
            return true;
        }
        if (ValueReader.CanRead(type))
        {
            try
            {
                value = ValueReader.Read(type, text);
            }
            catch (FormatException wrong)
            {
                fault = $"\"{text}\" {wrong.Message}";
            }
        }
        else if (type == typeof(LayerReference) || type == typeof(LayerMask)
            || type == typeof(TagReference) || type == typeof(SceneReference))
            value = ReadDeclared(type, text, out fault);
        else if (IsWritten(type))
            fault = $"it is written as an element <{name} …/> with fields of its own";
        else
            value = ReadReference(type, text, scope, out fault);
        if (fault != null)
            Report(place, $"{scope.Subject}: {name}: {fault}");
        return fault == null;
    }

    /// <summary>Whether a value of the type is written inline as an element with fields, not as a name or a text.</summary>
    private static bool IsWritten(Type type)
    {
        if (ValueReader.CanRead(type) || AuthoredType.IsOfTree(type) || type.IsAbstract
            || type.IsAssignableTo(typeof(DataAsset))
            || type == typeof(LayerReference) || type == typeof(LayerMask) || type == typeof(TagReference)
            || type == typeof(SceneReference) || Nullable.GetUnderlyingType(type) != null)
            return false;
        return ContentFileCache.ReaderOf(type) == null;
    }

    private object? ReadDeclared(Type type, string text, out string? fault)
    {
        fault = null;
        if (type == typeof(TagReference))
        {
            fault = store.Tags.Contains(text) ? null : $"no tag \"{text}\"{Likeness.To(text, store.Tags)}";
            var tag = new TagReference();
            tag.Set(text);
            return tag;
        }
        if (type == typeof(SceneReference))
        {
            fault = store.Scenes.ContainsKey(text) ? null : $"no scene \"{text}\"{Likeness.To(text, store.Scenes.Keys)}";
            return new SceneReference { SceneName = text };
        }
        int mask = 0;
        var layer = new LayerReference();
        foreach (string word in type == typeof(LayerMask) ? ValueReader.Words(text) : [text])
        {
            if (type == typeof(LayerMask) && word == "All")
            {
                mask = LayerMask.All;
                continue;
            }
            // "All -Character" means all layers but that one.
            string name = type == typeof(LayerMask) ? word.TrimStart('-') : word;
            if (!store.Layers.TryGetValue(name, out int index))
                fault = $"no layer \"{name}\"{Likeness.To(name, store.Layers.Keys)}";
            mask = word == name ? mask | 1 << index : mask & ~(1 << index);
            layer.Set(index);
        }
        return type == typeof(LayerMask) ? new LayerMask(mask) : layer;
    }

    private object? ReadReference(Type type, string text, Scope scope, out string? fault)
    {
        fault = null;
        if (text.StartsWith('#'))
            return ReadPath(type, text, scope, out fault);
        // A clip is a part of a model or an asset of its own.
        if (ContentFileCache.ReaderOf(type) != null && (text.Contains('.') || !type.IsAssignableTo(typeof(DataAsset))))
            return ReadFile(() => store.ReadFile(type, text), text, out fault);
        if (scope.Outer != null && FindInner(scope.Outer, text, type) is { } inner)
            return inner;
        if (type == typeof(SceneObject))
            return ReadTemplate(text, out fault);
        object? found = store.Find(text, type);
        if (found == null)
            fault = $"no {type.Name} \"{text}\"{Likeness.To(text, store.Names(type))}";
        return found;
    }

    /// <summary>By name, or by the path of a model.</summary>
    private object? ReadTemplate(string name, out string? fault)
    {
        fault = null;
        if (name.Contains('.'))
            return ReadFile(() => store.Model(name), name, out fault);
        object? found = store.Find(name, typeof(SceneObject));
        if (found == null)
            fault = $"no template \"{name}\"{Likeness.To(name, store.Names(typeof(SceneObject)).Concat(templates.Keys))}";
        return found;
    }

    private object? ReadFile(Func<object> read, string path, out string? fault)
    {
        try
        {
            fault = null;
            return read();
        }
        catch (Exception unread)
        {
            fault = $"\"{path}\": {unread.Message}";
            if (unread is FileNotFoundException && store.Folder != null)
            {
                var known = Directory.EnumerateFiles(store.Folder, "*", SearchOption.AllDirectories)
                    .Select(file => Path.GetRelativePath(store.Folder, file).Replace('\\', '/'));
                fault = $"\"{path}\": no such file{Likeness.To(path, known)}";
            }
            return null;
        }
    }

    private static object? ReadPath(Type type, string text, Scope scope, out string? fault)
    {
        fault = null;
        if (scope.Tree == null)
        {
            fault = $"\"{text}\" is a path, which only objects in templates and scenes have";
            return null;
        }
        string path = text[1..];
        var node = scope.Tree.Find(path);
        if (node == null)
        {
            fault = $"no object \"{text}\"{Likeness.To(path, scope.Tree.Paths())}";
            return null;
        }
        // Every widget has a RectTransform, even if the file declares none.
        object? found = type == typeof(RectTransform) ? node.GetOrAdd<RectTransform>() : ContentStore.Find(node, type);
        if (found == null)
            fault = $"\"{text}\" has no {type.Name}";
        return found;
    }

    private DataAsset? FindInner(ContentElement outer, string name, Type type)
    {
        foreach (var element in outer.Children.SelectMany(list => list.Children))
        {
            if (innerAssets.TryGetValue(element, out var asset) && element.Attribute("name") == name
                && type.IsInstanceOfType(asset))
                return asset;
        }
        return null;
    }

    private object? ReadPlain(Type type, ContentAttribute attribute, string subject) =>
        TryRead(type, attribute.Name, attribute.Value, attribute.Place, new Scope(subject, null, null), out object? value)
            ? value
            : null;

    private int ReadLayer(ContentAttribute attribute, string subject) =>
        (LayerReference)(ReadPlain(typeof(LayerReference), attribute, subject) ?? default(LayerReference));

    /// <param name="Subject">Names what is being read, for error messages.</param>
    /// <param name="Tree">The tree in which paths are resolved; null for data assets.</param>
    /// <param name="Outer">The enclosing asset, whose inner assets can be referenced.</param>
    private sealed record Scope(string Subject, Tree? Tree, ContentElement? Outer);
}
