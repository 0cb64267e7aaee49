namespace Vantrel.Game.Core;

/// <summary>The player's volume settings for each audio channel. It persists across scenes.</summary>
public sealed class AudioManager : Component
{
    public AudioSetting masterVolumeSetting = new() { id = "MASTER" };
    public AudioSetting bgmVolumeSetting = new() { id = "BGM" };
    public AudioSetting sfxVolumeSetting = new() { id = "SFX" };
    public AudioSetting ambientVolumeSetting = new() { id = "AMBIENT" };

    /// <summary>Further channels, by ids of their own.</summary>
    public List<AudioSetting> otherVolumeSettings = [];

    /// <summary>All of them, by id.</summary>
    private readonly Dictionary<string, AudioSetting> volumeSettings = [];

    public static AudioManager? Singleton => World.Current.Singleton<AudioManager>();

    /// <summary>The volume of sound effects.</summary>
    public static float SfxLevel => Singleton?.sfxVolumeSetting.Level ?? 1;

    public IReadOnlyDictionary<string, AudioSetting> VolumeSettings => volumeSettings;

    /// <summary>Plays a clip once at the sound effect volume; does nothing for null.</summary>
    public static void PlaySfxAt(SoundClip? clip, Vector3 position)
    {
        if (clip != null)
            World.Current.Audio.PlayAt(clip, position, SfxLevel);
    }

    // An id that names no channel is off, and can't be changed.

    public void SetVolumeIsOn(string id, bool isOn) => volumeSettings.GetValueOrDefault(id)?.IsOn = isOn;

    public bool GetVolumeIsOn(string id) => volumeSettings.GetValueOrDefault(id)?.IsOn ?? false;

    /// <summary>What a source's own volume is multiplied by.</summary>
    public float GetVolumeLevel(string id) => World.HasGraphics ? volumeSettings.GetValueOrDefault(id)?.Level ?? 0 : 0;

    /// <summary>As the player set it, also while the channel is off.</summary>
    public void SetVolumeLevelSetting(string id, float level) => volumeSettings.GetValueOrDefault(id)?.LevelSetting = level;

    public float GetVolumeLevelSetting(string id) => volumeSettings.GetValueOrDefault(id)?.LevelSetting ?? 0;

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        World.Audio.IsPaused = !World.HasGraphics;
        foreach (var setting in (AudioSetting[])
            [masterVolumeSetting, bgmVolumeSetting, sfxVolumeSetting, ambientVolumeSetting, .. otherVolumeSettings])
            volumeSettings[setting.id] = setting;
    }

    /// <summary>The master volume scales the output, so that it affects all other channels.</summary>
    protected override void OnFrame() => World.Audio.Volume = masterVolumeSetting.Level;
}

/// <summary>One audio channel; its settings are stored in the preferences.</summary>
public sealed class AudioSetting
{
    public const string KEY_VOLUME_ON_PREFIX = "SETTING_VOLUME_ON_";
    public const string KEY_VOLUME_LEVEL_PREFIX = "SETTING_VOLUME_LEVEL_";

    public string id = "";

    /// <summary>The volume at the player's maximum setting.</summary>
    public float maxVolumeRate = 1;

    public bool IsOn
    {
        get => Preferences.GetInt(OnKey, 1) != 0;
        set
        {
            Preferences.SetInt(OnKey, value ? 1 : 0);
            Preferences.Flush();
        }
    }

    public float LevelSetting
    {
        get => Preferences.GetFloat(LevelKey, 1);
        set
        {
            Preferences.SetFloat(LevelKey, value);
            Preferences.Flush();
        }
    }

    /// <summary>0 while it is off.</summary>
    public float Level => IsOn ? LevelSetting * maxVolumeRate : 0;

    // Cached, since every sound reads its volume in every frame.
    private string OnKey => field ??= KEY_VOLUME_ON_PREFIX + id;

    private string LevelKey => field ??= KEY_VOLUME_LEVEL_PREFIX + id;

    private static Preferences Preferences => World.Current.Preferences;
}
