using System.Buffers.Binary;

namespace Vantrel.Engine.Audio;

/// <summary>
/// An undecoded WAV or Ogg Vorbis file; the audio output decodes it. Its length is known on every peer, since the game asks
/// whether a sound is still playing.
/// </summary>
public sealed class SoundClip : IContentFile<SoundClip>
{
    /// <summary>Relative to the content folder.</summary>
    public string Path { get; init; } = "";

    public ReadOnlyMemory<byte> File { get; init; }

    /// <summary>In seconds.</summary>
    public double Length { get; init; }

    public static SoundClip Read(ContentFile file)
    {
        byte[] bytes = file.ReadAll();
        double length = bytes.AsSpan().StartsWith("OggS"u8) ? LengthOfOgg(bytes) : LengthOfWave(bytes);
        return double.IsFinite(length) && length > 0
            ? new SoundClip { Path = file.Path, File = bytes, Length = length }
            : throw new InvalidDataException("it is neither a WAV nor an Ogg Vorbis sound");
    }

    private static double LengthOfWave(ReadOnlySpan<byte> file)
    {
        uint bytesPerSecond = 0;
        if (!file.StartsWith("RIFF"u8))
            return 0;
        for (long at = 12; at + 8 <= file.Length;)
        {
            var chunk = file[(int)at..];
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]);
            if (chunk.StartsWith("fmt "u8) && chunk.Length >= 20)
                bytesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(chunk[16..]);
            else if (chunk.StartsWith("data"u8))
                return (double)Math.Min(size, chunk.Length - 8) / bytesPerSecond;
            at += 8 + size + size % 2;
        }
        return 0;
    }

    /// <summary>The last page holds the sample count, the first the sample rate.</summary>
    private static double LengthOfOgg(ReadOnlySpan<byte> file)
    {
        int head = file.IndexOf("\u0001vorbis"u8);
        int last = file.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > file.Length || last + 14 > file.Length)
            return 0;
        uint samplesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(file[(head + 12)..]);
        return (double)BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]) / samplesPerSecond;
    }
}
