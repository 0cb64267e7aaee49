using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vantrel.Engine.Content;

/// <summary>What content may set in a class, and what copies of a template inherit.</summary>
internal sealed class AuthoredType
{
    private const BindingFlags OWN =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredType> Known = new();

    private readonly Dictionary<string, AuthoredMember> byName = [];

    private AuthoredType(Type type)
    {
        var members = new List<AuthoredMember>();
        foreach (var level in Levels(type))
        {
            // In declaration order, since a setter may depend on earlier members.
            foreach (var member in level.GetMembers(OWN).Where(IsAuthored).OrderBy(member => member.MetadataToken))
            {
                var authored = new AuthoredMember(member);
                // An overridden property is one member; a private field of a base class is another of the same name.
                if (member is PropertyInfo)
                    members.RemoveAll(other => other.Name == member.Name && other.Member is PropertyInfo);
                members.Add(authored);
                byName[member.Name] = authored;
            }
        }
        Members = members;
    }

    /// <summary>Those of base classes first.</summary>
    public IReadOnlyList<AuthoredMember> Members { get; }

    public IEnumerable<string> Names => byName.Keys;

    public static AuthoredType Of(Type type) => Known.GetOrAdd(type, static type => new AuthoredType(type));

    public AuthoredMember? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>A plain data class, which is read and copied member by member.</summary>
    public static bool IsRecord(Type type) =>
        type is { IsClass: true, IsAbstract: false } && type != typeof(object) && type != typeof(string)
        && !type.IsAssignableTo(typeof(Delegate)) && !type.IsAssignableTo(typeof(IEnumerable))
        && !type.IsAssignableTo(typeof(IShared)) && !IsOfTree(type) && !type.IsAssignableTo(typeof(ContentEventBase))
        && type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) != null;

    /// <summary>Whether the type is part of an object tree, so that references to it are remapped in a copy.</summary>
    public static bool IsOfTree(Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || type.IsAssignableTo(typeof(Component));

    /// <summary>The type of a list's or an array's entries.</summary>
    public static Type? EntryOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    private static IEnumerable<Type> Levels(Type type)
    {
        var levels = new Stack<Type>();
        for (var level = type;
            level != null && level != typeof(object) && level != typeof(ValueType);
            level = level.BaseType)
            levels.Push(level);
        return levels;
    }

    private static bool IsAuthored(MemberInfo member) => member switch
    {
        FieldInfo field => !field.IsInitOnly && CanHold(field.FieldType)
            && (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute))),
        PropertyInfo property =>
            property.IsDefined(typeof(AuthoredAttribute)) && property is { CanRead: true, CanWrite: true },
        _ => false,
    };

    /// <summary>Excludes types that only code can fill, such as delegates and dictionaries.</summary>
    private static bool CanHold(Type type)
    {
        if (EntryOf(type) is { } entry)
            return CanHold(entry);
        return type.IsValueType || type == typeof(string) || IsOfTree(type) || type.IsAssignableTo(typeof(IShared))
            || type.IsAssignableTo(typeof(ContentEventBase)) || IsRecord(type)
            || (type.IsAbstract && !type.IsAssignableTo(typeof(IEnumerable)) && !type.IsAssignableTo(typeof(Delegate)));
    }
}

/// <summary>An authored field or property.</summary>
internal sealed class AuthoredMember(MemberInfo member)
{
    public MemberInfo Member => member;

    public string Name => member.Name;

    public Type Type { get; } = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    public object? Get(object owner) =>
        member is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(owner, value);
        else
            ((PropertyInfo)member).SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}
