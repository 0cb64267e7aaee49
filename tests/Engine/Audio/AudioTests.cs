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
}
