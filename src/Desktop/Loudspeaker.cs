using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop;

/// <summary>Plays a world's sounds with distance attenuation and stereo panning. Silent without a sound device.</summary>
internal sealed unsafe class Loudspeaker : WindowPart
{
    /// <summary>Clips longer than this many seconds are streamed.</summary>
    private const double STREAM_SECONDS = 10;

    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);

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
        // A large buffer keeps music playing through long frames.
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
        var listener = world.Rendering.MainCamera;
        foreach (var voice in world.Audio.Voices)
        {
            if (!playing.TryGetValue(voice, out var sound))
                playing.Add(voice, sound = Begin(voice));
            var (volume, pan) = world.Audio.IsPaused ? (0, 0.5f) : Place(voice, listener);
            sound.Update(Math.Clamp(volume * world.Audio.Volume, 0, 1), pan, voice);
        }
    }

    public override void Dispose()
    {
        foreach (var sound in playing.Values)
            sound.Dispose();
        foreach (var sound in sounds.Values)
            Raylib.UnloadSound(sound);
        // Without end when the system's sound server has gone meanwhile; the process's end closes it too.
        if (hasDevice)
            Task.Run(Raylib.CloseAudioDevice).Wait(LongestClosing);
    }

    /// <summary>How loud, and how far to the left, from 0 to 1.</summary>
    private static (float Volume, float Pan) Place(Voice voice, Camera? listener)
    {
        if (voice.Range <= 0)
            return (voice.Volume, 0.5f);
        // While a map loads there is nobody in it yet.
        if (listener == null)
            return (0, 0.5f);
        var offset = voice.Position - listener.HearingPosition;
        float nearness = Math.Clamp(1 - offset.Length() / voice.Range, 0, 1);
        // Near sounds are centred, and none is panned fully to one side.
        float side = Vector3.Dot(offset, listener.Transform.Right) / MathF.Max(offset.Length(), 3);
        return (voice.Volume * nearness * nearness, 0.5f - side * 0.35f);
    }

    private Playing Begin(Voice voice) =>
        voice.IsLooped || voice.Clip.Length > STREAM_SECONDS ? new Streamed(voice.Clip) : new Short(FindSound(voice.Clip));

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

    /// <summary>Stops ALSA from flooding the terminal on a machine without a sound device.</summary>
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

    /// <summary>Streamed playback, for music and gapless loops.</summary>
    private sealed class Streamed : Playing
    {
        /// <summary>Unmanaged, because raylib reads from it until the stream is unloaded.</summary>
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
