namespace Vantrel.Game.Control;

/// <summary>The key bindings of named buttons; a singleton that persists across scenes.</summary>
public sealed class InputSettingManager : Component
{
    public List<InputSetting> settings = [];

    public static InputSettingManager? Singleton => World.Current.Singleton<InputSettingManager>();

    public Dictionary<string, HashSet<KeyCode>> Settings { get; } = [];

    /// <summary>The keys of a button, to be changed; an empty set is made when it has none yet.</summary>
    public HashSet<KeyCode> GetKeys(string keyName) => Settings.GetValueOrDefault(keyName) ?? (Settings[keyName] = []);

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        foreach (var setting in settings)
            GetKeys(setting.keyName).Add(setting.keyCode);
    }
}

/// <summary>Several may name the same button: any of their keys presses it.</summary>
public struct InputSetting
{
    public string keyName;
    public KeyCode keyCode;
}
