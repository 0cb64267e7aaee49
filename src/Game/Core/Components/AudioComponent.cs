namespace Vantrel.Game.Core;

/// <summary>Belongs to one of the channels of the <see cref="AudioManager"/>.</summary>
public abstract class AudioComponent : Component
{
    public AudioComponentSettingType type;

    /// <summary>The channel id when the type is Other.</summary>
    public string otherSettingId = "";

    public string SettingId => type switch
    {
        AudioComponentSettingType.Master => AudioManager.Singleton!.masterVolumeSetting.id,
        AudioComponentSettingType.Bgm => AudioManager.Singleton!.bgmVolumeSetting.id,
        AudioComponentSettingType.Sfx => AudioManager.Singleton!.sfxVolumeSetting.id,
        AudioComponentSettingType.Ambient => AudioManager.Singleton!.ambientVolumeSetting.id,
        _ => otherSettingId,
    };
}

public enum AudioComponentSettingType
{
    Master = 0,
    Bgm = 1,
    Sfx = 2,
    Ambient = 3,
    Other = 4,
}

/// <summary>Switches a channel on and off with the toggle on its object.</summary>
public sealed class AudioToggle : AudioComponent
{
    private Toggle? Toggle => SceneObject.Get<Toggle>();

    protected override void OnCreate() =>
        Toggle?.onValueChanged.Add(isOn => AudioManager.Singleton?.SetVolumeIsOn(SettingId, isOn));

    protected override void OnActivated() => Toggle?.isOn = AudioManager.Singleton?.GetVolumeIsOn(SettingId) ?? false;
}

/// <summary>Sets a channel's volume with the slider on its object.</summary>
public sealed class AudioSlider : AudioComponent
{
    private Slider? Slider => SceneObject.Get<Slider>();

    protected override void OnCreate()
    {
        Slider?.min = 0;
        Slider?.max = 1;
        Slider?.onValueChanged.Add(level => AudioManager.Singleton?.SetVolumeLevelSetting(SettingId, level));
    }

    protected override void OnActivated() => Slider?.value = AudioManager.Singleton?.GetVolumeLevelSetting(SettingId) ?? 0;
}
