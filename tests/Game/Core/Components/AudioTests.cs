namespace Vantrel.Game.Tests.Core;

public class AudioTests : GameTest
{
    private AudioManager manager = null!;

    protected override bool HasGraphics => true;

    [SetUp]
    public void MakeManager() => manager = Make("Sounds", """
        <AudioManager><otherVolumeSettings><item id="UI" maxVolumeRate="0.5"/></otherVolumeSettings></AudioManager>
        """).Get<AudioManager>()!;

    [TestCase("type='Bgm'", "BGM", 1)]
    [TestCase("type='Sfx'", "SFX", 1)]
    [TestCase("type='Ambient'", "AMBIENT", 1)]
    [TestCase("type='Other' otherSettingId='UI'", "UI", 0.5f)]
    public void ToggleAndSliderSetTheirChannelAndItsPreferences(string channel, string id, float maxVolume)
    {
        var first = Make("Line",
            $"<Toggle/><Slider/><AudioToggle {channel}/><AudioSlider {channel}/><AudioSourceSetter {channel}/>");
        var (toggle, slider, source) = (first.Get<Toggle>()!, first.Get<Slider>()!, first.Get<AudioSource>()!);
        Assert.That((toggle.isOn, slider.value), Is.EqualTo((true, 1f)), "a fresh install");
        slider.value = 0.25f;
        World.Frame(0.1);
        Assert.That(source.volume, Is.EqualTo(0.25f * maxVolume));
        toggle.isOn = false;
        World.Frame(0.1);
        Assert.That(source.volume, Is.Zero);
        Assert.That(World.Preferences.GetInt($"SETTING_VOLUME_ON_{id}", 1), Is.Zero);
        Assert.That(World.Preferences.GetFloat($"SETTING_VOLUME_LEVEL_{id}", 1), Is.EqualTo(0.25f));
        var second = World.Instantiate(World.Asset<SceneObject>("Line"));
        Assert.That((second.Get<Toggle>()!.isOn, second.Get<Slider>()!.value), Is.EqualTo((false, 0.25f)));
    }

    /// <summary>At the output, which all sounds pass.</summary>
    [Test]
    public void TheMasterLevelCountsOnce()
    {
        var source = Make("Gong", "<AudioSourceSetter type='Master'/>").Get<AudioSource>()!;
        manager.SetVolumeLevelSetting("MASTER", 0.5f);
        World.Frame(0.1);
        Assert.That((source.volume, World.Audio.Volume), Is.EqualTo((1f, 0.5f)));
    }

    [Test]
    public void AnUnknownChannelIsOffForGood()
    {
        manager.SetVolumeIsOn("VOICE", true);
        manager.SetVolumeLevelSetting("VOICE", 1);
        Assert.That((manager.GetVolumeIsOn("VOICE"), manager.GetVolumeLevel("VOICE")), Is.EqualTo((false, 0f)));
    }

    /// <summary>Whether its own source plays after the first and the second activation, and how many sounds began.</summary>
    [TestCase("", ExpectedResult = "True False 1")]
    [TestCase("playOnAwake='false'", ExpectedResult = "False False 0")]
    [TestCase("playOnEnable='true'", ExpectedResult = "True True 2")]
    [TestCase("playMode='PlayClipAtPoint'", ExpectedResult = "False False 1")]
    public string ASetterPlaysWhenItIsSetTo(string settings)
    {
        World.ReadContent($"<content><template name='Bell'><AudioSourceSetter type='Sfx' {settings}/></template></content>");
        World.Asset<AudioSourceSetter>("Bell").randomClips = [new SoundClip { Length = 60 }];
        var bell = World.Instantiate(World.Asset<SceneObject>("Bell"));
        bool playsFirst = bell.Get<AudioSource>() is { IsPlaying: true };
        var voices = World.Audio.Voices.ToList();
        bell.SetActive(false);
        bell.SetActive(true);
        return $"{playsFirst} {bell.Get<AudioSource>() is { IsPlaying: true }} {voices.Union(World.Audio.Voices).Count()}";
    }

    private SceneObject Make(string name, string inside)
    {
        World.ReadContent($"<content><template name='{name}'>{inside}</template></content>");
        return World.Instantiate(World.Asset<SceneObject>(name));
    }
}
