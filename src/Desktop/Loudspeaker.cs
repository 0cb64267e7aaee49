using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop;

/// <summary>
/// Plays what is to be heard of a world: nearer sounds louder, those to the right more on the right. A machine without a
/// sound device stays silent.
/// </summary>
internal sealed unsafe class Loudspeaker : WindowPart
{
    /// <summary>From here on a sound is decoded while it plays.</summary>
    private const double LONG = 10;

    private readonly Dictionary<SoundClip, Sound> sounds = [];
    private readonly Dictionary<Voice, Playing> playing = [];
    private readonly bool hasDevice;

    public Loudspeaker()
    {
        SilenceDriver();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        hasDevice = Raylib.IsAudioDeviceReady();
        // A frame may take long, and music must go on meanwhile.
        if (hasDevice)
            Raylib.SetAudioStreamBufferSizeDefault(16384);
        else
            Log.Info(nameof(Loudspeaker), "There is no sound device: the game is silent.");
    }

    public override void Follow(World world)
    {
        if (!hasDevice)
            return;
        foreach (var (voice, sound) in playing)
        {
            if (voice.HasEnded)
            {
                sound.Dispose();
                playing.Remove(voice);
            }
        }
        var ears = world.Rendering.MainCamera?.Transform;
        foreach (var voice in world.Audio.Voices)
        {
            if (!playing.TryGetValue(voice, out var sound))
                playing.Add(voice, sound = Begin(voice));
            var (volume, pan) = world.Audio.IsPaused ? (0, 0.5f) : Place(voice, ears);
            sound.Update(Math.Clamp(volume * world.Audio.Volume, 0, 1), pan, voice);
        }
    }

    public override void Dispose()
    {
        foreach (var sound in playing.Values)
            sound.Dispose();
        foreach (var sound in sounds.Values)
            Raylib.UnloadSound(sound);
        if (hasDevice)
            Raylib.CloseAudioDevice();
    }

    /// <summary>How loud, and how far to the left, from 0 to 1.</summary>
    private static (float Volume, float Pan) Place(Voice voice, Engine.Objects.Transform? ears)
    {
        if (voice.Range <= 0 || ears == null)
            return (voice.Volume, 0.5f);
        var way = voice.Position - ears.Position;
        float nearness = Math.Clamp(1 - way.Length() / voice.Range, 0, 1);
        // Both ears hear what is near; nothing is ever heard by one alone.
        float side = Vector3.Dot(way, ears.Right) / MathF.Max(way.Length(), 3);
        return (voice.Volume * nearness * nearness, 0.5f - side * 0.35f);
    }

    private Playing Begin(Voice voice) =>
        voice.IsLooped || voice.Clip.Length > LONG ? new Streamed(voice.Clip) : new Short(FindSound(voice.Clip));

    private Sound FindSound(SoundClip clip)
    {
        if (!sounds.TryGetValue(clip, out var sound))
        {
            var wave = Raylib.LoadWaveFromMemory(Path.GetExtension(clip.Path), clip.File.ToArray());
            sounds.Add(clip, sound = Raylib.LoadSoundFromWave(wave));
            Raylib.UnloadWave(wave);
        }
        return sound;
    }

    /// <summary>Else its library fills the terminal of a machine without a sound device.</summary>
    private static void SilenceDriver()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly]
    private static void Ignore() { }

    private abstract class Playing : IDisposable
    {
        public abstract void Update(float volume, float pan, Voice voice);

        public abstract void Dispose();
    }

    /// <summary>Any number of these share one decoded sound.</summary>
    private sealed class Short : Playing
    {
        private readonly Sound sound;
        private bool hasBegun;

        public Short(Sound source)
        {
            sound = Raylib.LoadSoundAlias(source);
        }

        public override void Update(float volume, float pan, Voice voice)
        {
            Raylib.SetSoundVolume(sound, volume);
            Raylib.SetSoundPan(sound, pan);
            Raylib.SetSoundPitch(sound, voice.Pitch);
            if (!hasBegun)
                Raylib.PlaySound(sound);
            hasBegun = true;
        }

        public override void Dispose()
        {
            Raylib.StopSound(sound);
            Raylib.UnloadSoundAlias(sound);
        }
    }

    /// <summary>Decoded piece by piece: music, and whatever must go round without a gap.</summary>
    private sealed class Streamed : Playing
    {
        /// <summary>The library reads from here until the end.</summary>
        private readonly byte* file;
        private Music music;

        public Streamed(SoundClip clip)
        {
            file = (byte*)NativeMemory.Alloc((nuint)clip.File.Length);
            clip.File.Span.CopyTo(new Span<byte>(file, clip.File.Length));
            using var kind = Path.GetExtension(clip.Path).ToAnsiBuffer();
            music = Raylib.LoadMusicStreamFromMemory(kind.AsPointer(), file, clip.File.Length);
            Raylib.PlayMusicStream(music);
        }

        public override void Update(float volume, float pan, Voice voice)
        {
            music.Looping = voice.IsLooped;
            Raylib.SetMusicVolume(music, volume);
            Raylib.SetMusicPan(music, pan);
            Raylib.SetMusicPitch(music, voice.Pitch);
            Raylib.UpdateMusicStream(music);
        }

        public override void Dispose()
        {
            Raylib.UnloadMusicStream(music);
            NativeMemory.Free(file);
        }
    }
}
