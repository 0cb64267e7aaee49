using System.Collections.Concurrent;
using System.Reflection;

namespace Vantrel.Engine.Content;

/// <summary>Reads each file once, however many worlds a process runs.</summary>
internal static class ContentFileCache
{
    private static readonly ConcurrentDictionary<(Type, ContentFile), Lazy<object>> Known = new();
    private static readonly ConcurrentDictionary<Type, Func<ContentFile, object>?> Readers = new();

    /// <summary>Null when the type isn't read from files.</summary>
    public static Func<ContentFile, object>? ReaderOf(Type type) => Readers.GetOrAdd(type, static type =>
        type.IsClass && type.GetInterfaces().Any(face => face.IsGenericType
            && face.GetGenericTypeDefinition() == typeof(IContentFile<>) && face.GetGenericArguments()[0] == type)
            ? typeof(ContentFileCache).GetMethod(nameof(Read), BindingFlags.Static | BindingFlags.Public)!
                .MakeGenericMethod(type).CreateDelegate<Func<ContentFile, object>>()
            : null);

    public static T Read<T>(ContentFile file) where T : class, IContentFile<T> =>
        (T)Known.GetOrAdd((typeof(T), file), static key => new Lazy<object>(() => ReadNow<T>(key.Item2))).Value;

    private static T ReadNow<T>(ContentFile file) where T : class, IContentFile<T> => File.Exists(file.FullPath)
        ? T.Read(file)
        : throw new FileNotFoundException($"There is no file {file.FullPath}.");
}
