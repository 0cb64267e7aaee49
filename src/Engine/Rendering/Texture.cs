using System.Buffers.Binary;

namespace Vantrel.Engine.Rendering;

/// <summary>An undecoded image file; the renderer decodes it. Its size is known on every peer, for layout.</summary>
public sealed class Texture : IContentFile<Texture>
{
    /// <summary>A small file could declare an image large enough to exhaust memory.</summary>
    private const int LARGEST_SIDE = 8192;

    /// <summary>An empty render target for a camera.</summary>
    public Texture(int width, int height)
    {
        (Width, Height) = (width, height);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Empty for a render target.</summary>
    public ReadOnlyMemory<byte> File { get; private init; }

    /// <summary>PNG, JPEG or GIF; null when the bytes aren't a valid image.</summary>
    public static Texture? Read(byte[] file)
    {
        var (width, height) = SizeOf(file);
        bool isValid = width is > 0 and <= LARGEST_SIDE && height is > 0 and <= LARGEST_SIDE;
        return isValid ? new Texture(width, height) { File = file } : null;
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

    /// <summary>The size is in the first "start of frame" segment, after any number of others.</summary>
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
