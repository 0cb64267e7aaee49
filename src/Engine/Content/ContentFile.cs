namespace Vantrel.Engine.Content;

/// <summary>
/// Shared by reference among the copies of a template, so it must not be modified. All other authored values are
/// deep-copied.
/// </summary>
public interface IShared;

/// <summary>
/// An asset that content names by path, such as a texture. Fields of this type take "icons/tallow.png" or, for a part of a
/// file, "models/human.glb:Run". All worlds of a process share the instance, so it must not be modified.
/// </summary>
public interface IContentFile<TSelf> : IShared where TSelf : class, IContentFile<TSelf>
{
    /// <summary>
    /// Whatever this throws becomes an error of the content file that names the path, so say what is wrong in a few words.
    /// </summary>
    static abstract TSelf Read(ContentFile file);
}

/// <summary>A file below the content folder, or a part of one.</summary>
/// <param name="Path">With forward slashes, from the content folder.</param>
/// <param name="Part">What follows the colon; empty without one.</param>
public sealed record ContentFile(string Folder, string Path, string Part)
{
    public string FullPath => System.IO.Path.Combine(Folder, Path);

    public byte[] ReadAll() => File.ReadAllBytes(FullPath);

    /// <summary>The whole file as another type, cached for all its parts: a clip uses it to get its model.</summary>
    public T Whole<T>() where T : class, IContentFile<T> => ContentFileCache.Read<T>(this with { Part = "" });

    /// <summary>The one that <see cref="Part"/> names.</summary>
    public T Pick<T>(IEnumerable<T> parts, Func<T, string> nameOf) => parts.FirstOrDefault(part => nameOf(part) == Part)
        ?? throw new InvalidDataException($"nothing in it is named \"{Part}\"{Likeness.To(Part, parts.Select(nameOf))}");
}
