namespace Vantrel.Engine.Tests.Audio;

public class AudioTests
{
    [Test]
    public void ASoundEndsByItselfUnlessItIsLooped()
    {
        using var world = new World();
        using var entry = world.Enter();
        var source = new SceneObject("Bell").Add<AudioSource>();
        source.clip = new SoundClip { Length = 1 };
        source.loop = true;
        Assert.That(source.IsPlaying, Is.False, "it had no sound when it was made");
        source.Play();
        world.Frame(2.5);
        Assert.That((source.IsPlaying, world.Audio.Voices.Count), Is.EqualTo((true, 1)));
        source.loop = false;
        world.Frame(0.4);
        Assert.That(source.IsPlaying, Is.True);
        world.Frame(0.2);
        Assert.That((source.IsPlaying, world.Audio.Voices.Count), Is.EqualTo((false, 0)));
        source.SceneObject.SetActive(false);
        source.SceneObject.SetActive(true);
        Assert.That(source.IsPlaying, Is.True);
        source.Play();
        Assert.That(world.Audio.Voices, Has.Count.EqualTo(1), "what was stopped isn't heard again");
    }

    [Test]
    public void EvenTheShortestSoundIsHeardWhateverTheFrameRate()
    {
        using var world = new World();
        using var entry = world.Enter();
        new SceneObject("Button").Add<Clicking>();
        world.Frame(0.5);
        Assert.That(world.Audio.Voices, Has.Count.EqualTo(1));
        world.Frame(0.5);
        Assert.That(world.Audio.Voices, Is.Empty);
    }

    /// <summary>Ten muskets that hit in one frame would be ten times as loud.</summary>
    [Test]
    public void EqualSoundsOfOneMomentAndPlaceAreOne()
    {
        using var world = new World();
        using var entry = world.Enter();
        SoundClip shot = new() { Length = 1 }, hit = new() { Length = 1 };
        foreach (var (clip, x) in ((SoundClip, float)[])[(shot, 0), (shot, 0.5f), (hit, 0), (shot, 3)])
            world.Audio.PlayAt(clip, new Vector3(x, 0, 0), 1);
        Assert.That(world.Audio.Voices, Has.Count.EqualTo(3));
        world.Frame(0.1);
        world.Audio.PlayAt(shot, Vector3.Zero, 1);
        Assert.That(world.Audio.Voices, Has.Count.EqualTo(4));
    }

    [Test]
    public void TheLengthOfAFileIsKnown()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            byte[] wave =
            [
                .. "RIFF\0\0\0\0WAVEfmt \u0010\0\0\0\u0001\0\u0001\0\0\u0001\0\0\0\u0002\0\0\u0002\0\u0010\0"u8,
                .. "data\0\u0004\0\0"u8,
                .. new byte[1024],
            ];
            File.WriteAllBytes(Path.Combine(folder, "a.wav"), wave);
            Assert.That(SoundClip.Read(new ContentFile(folder, "a.wav", "")).Length, Is.EqualTo(2));
            File.WriteAllBytes(Path.Combine(folder, "a.wav"), wave[..30]);
            Assert.Throws<InvalidDataException>(() => SoundClip.Read(new ContentFile(folder, "a.wav", "")));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    private sealed class Clicking : Component
    {
        protected internal override void OnBegin() =>
            World.Audio.PlayAt(new SoundClip { Length = 0.1 }, Vector3.Zero, 1);
    }
}
