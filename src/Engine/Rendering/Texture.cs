using System.Buffers.Binary;

namespace Vantrel.Engine.Rendering;

/// <summary>
/// A picture as its file holds it; the program that draws decodes it. Its size is known everywhere, for layout.
/// </summary>
public sealed class Texture : IContentFile<Texture>
{
    /// <summary>A small file may claim a picture that fills the memory.</summary>
    private const int LARGEST_SIDE = 8192;

    /// <summary>An empty one for a camera to draw into.</summary>
    public Texture(int width, int height)
    {
        (Width, Height) = (width, height);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Empty for what a camera draws.</summary>
    public ReadOnlyMemory<byte> File { get; private init; }

    /// <summary>PNG, JPEG or GIF; none when a download turns out to be no picture.</summary>
    public static Texture? Read(byte[] file)
    {
        var (width, height) = SizeOf(file);
        bool isSound = width is > 0 and <= LARGEST_SIDE && height is > 0 and <= LARGEST_SIDE;
        return isSound ? new Texture(width, height) { File = file } : null;
    }

    public static Texture Read(ContentFile file) =>
        Read(file.ReadAll()) ?? throw new InvalidDataException("it is no picture");

    private static (int Width, int Height) SizeOf(ReadOnlySpan<byte> file)
    {
        if (file.Length >= 24 && file[0] == 0x89 && file[1..].StartsWith("PNG\r\n"u8))
            return (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]));
        if (file.Length >= 10 && file.StartsWith("GIF8"u8))
            return (BinaryPrimitives.ReadUInt16LittleEndian(file[6..]), BinaryPrimitives.ReadUInt16LittleEndian(file[8..]));
        return file.StartsWith((ReadOnlySpan<byte>)[0xFF, 0xD8]) ? SizeOfJpeg(file) : default;
    }

    /// <summary>Its size stands in the first "start of frame", after any number of other segments.</summary>
    private static (int Width, int Height) SizeOfJpeg(ReadOnlySpan<byte> file)
    {
        for (int at = 2; at + 9 <= file.Length && file[at] == 0xFF;)
        {
            byte kind = file[at + 1];
            if (kind is >= 0xC0 and <= 0xCF and not 0xC4 and not 0xC8 and not 0xCC)
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]),
                    BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
            at += 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }
        return default;
    }
}
