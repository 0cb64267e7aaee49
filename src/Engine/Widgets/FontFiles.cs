using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Vantrel.Engine.Widgets;

/// <summary>Extracts font files from a package's assembly, which is read as data and never loaded.</summary>
internal static class FontFiles
{
    private const string RESOURCE = "!AvaloniaResources";
    private const int KNOWN_VERSION = 2;

    /// <param name="name">Without folder and extension.</param>
    public static byte[] Read(string library, string name)
    {
        using var reader = new BinaryReader(new MemoryStream(ReadResource(library)));

        // The index comes first: its length, version and count, then each file's name, offset and length.
        int files = sizeof(int) + reader.ReadInt32();
        int version = reader.ReadInt32();
        if (version != KNOWN_VERSION)
            throw new InvalidDataException($"{library}: its index has version {version}, known is {KNOWN_VERSION}.");
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            string path = reader.ReadString();
            int offset = reader.ReadInt32(), length = reader.ReadInt32();
            if (Path.GetFileNameWithoutExtension(path) != name)
                continue;
            reader.BaseStream.Position = files + offset;
            return reader.ReadBytes(length);
        }
        throw new InvalidDataException($"{library}: there is no font {name} in it.");
    }

    private static byte[] ReadResource(string library)
    {
        using var assembly = new PEReader(File.OpenRead(library));
        var metadata = assembly.GetMetadataReader();
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.GetString(resource.Name) != RESOURCE)
                continue;
            var section = assembly.GetSectionData(assembly.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
            int size = section.GetReader((int)resource.Offset, sizeof(int)).ReadInt32();
            return section.GetReader((int)resource.Offset + sizeof(int), size).ReadBytes(size);
        }
        throw new InvalidDataException($"{library}: it has no {RESOURCE}.");
    }
}
