using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Vantrel.Engine.Content;

/// <summary>
/// Copies the authored values of one instance to another of its class. Compiled once per class, since UI lists and pools
/// copy templates at run time.
/// </summary>
internal static class FieldCopier
{
    private static readonly ConcurrentDictionary<Type, Action<object, object>> Known = new();

    public static void Copy(object from, object to) => Known.GetOrAdd(from.GetType(), Compile)(from, to);

    private static Action<object, object> Compile(Type type)
    {
        var (from, to) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var (source, target) = (Expression.Variable(type), Expression.Variable(type));
        var steps = new List<Expression>
        {
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        };
        foreach (var member in AuthoredType.Of(type).Members)
        {
            var (read, write) = (Access(source, member), Access(target, member));
            steps.Add(member.Type.IsAssignableTo(typeof(ContentEventBase))
                ? Expression.Call(typeof(ContentEventBase), nameof(ContentEventBase.CopyBindings), null, read, write)
                : Expression.Assign(write, Copied(read)));
        }
        return Expression.Lambda<Action<object, object>>(Expression.Block([source, target], steps), from, to).Compile();
    }

    /// <summary>A deep copy, or the value itself where assignment suffices.</summary>
    internal static Expression Copied(Expression value) => ValueCopier.IsPlain(value.Type)
        ? value
        : Expression.Call(typeof(ValueCopier<>).MakeGenericType(value.Type), nameof(ValueCopier<int>.Copy), null, value);

    internal static Expression Access(Expression owner, AuthoredMember member) => member.Member is FieldInfo field
        ? Expression.Field(owner, field)
        : Expression.Property(owner, (PropertyInfo)member.Member);
}

/// <summary>Deep-copies one value; references into the tree being copied are remapped to the copy.</summary>
internal static class ValueCopier<T>
{
    private static readonly Func<T, T> copy = (Func<T, T>)ValueCopier.Make(typeof(T));

    public static T Copy(T value) => copy(value);
}

internal static class ValueCopier
{
    private static readonly ConcurrentDictionary<Type, bool> Plain = new();

    /// <summary>
    /// Whether assignment suffices to copy the type: it holds no references that need copying or remapping.
    /// </summary>
    public static bool IsPlain(Type type) => Plain.GetOrAdd(type, static type =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type.IsAssignableTo(typeof(IShared))
        || (type.IsValueType && AuthoredType.Of(type).Members.All(member => IsPlain(member.Type))));

    public static Delegate Make(Type type)
    {
        if (type.IsValueType)
            return MakeForStruct(type);
        var (name, arguments) = type switch
        {
            { IsArray: true } => (nameof(CopyArray), new[] { type.GetElementType()! }),
            { IsGenericType: true } when type.GetGenericTypeDefinition() == typeof(List<>) =>
                (nameof(CopyList), type.GetGenericArguments()),
            _ => (nameof(CopyReference), [type]),
        };
        return typeof(ValueCopier).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(arguments).CreateDelegate(typeof(Func<,>).MakeGenericType(type, type));
    }

    private static Delegate MakeForStruct(Type type)
    {
        var value = Expression.Parameter(type);
        var steps = AuthoredType.Of(type).Members.Where(member => !IsPlain(member.Type))
            .Select(member => FieldCopier.Access(value, member))
            .Select(Expression (access) => Expression.Assign(access, FieldCopier.Copied(access)));
        return Expression.Lambda(Expression.Block([.. steps, value]), value).Compile();
    }

    private static T[]? CopyArray<T>(T[]? source)
    {
        if (source == null)
            return null;
        var copy = (T[])source.Clone();
        CopyEntries(copy.AsSpan());
        return copy;
    }

    private static List<T>? CopyList<T>(List<T>? source)
    {
        if (source == null)
            return null;
        var copy = new List<T>(source);
        CopyEntries(CollectionsMarshal.AsSpan(copy));
        return copy;
    }

    private static void CopyEntries<T>(Span<T> entries)
    {
        if (IsPlain(typeof(T)))
            return;
        foreach (ref var entry in entries)
            entry = ValueCopier<T>.Copy(entry);
    }

    private static T? CopyReference<T>(T? source) where T : class
    {
        object? copy = source switch
        {
            null or IShared => source,
            Component component => component.Counterpart ?? component,
            SceneObject sceneObject => sceneObject.Counterpart ?? sceneObject,
            Transform transform => transform.SceneObject.Counterpart?.Transform ?? transform,
            _ when AuthoredType.IsRecord(source.GetType()) => CopyRecord(source),
            _ => source,
        };
        return (T?)copy;
    }

    private static object CopyRecord(object source)
    {
        object copy = Activator.CreateInstance(source.GetType(), nonPublic: true)!;
        FieldCopier.Copy(source, copy);
        return copy;
    }
}
