namespace Vantrel.Game.Control;

/// <summary>
/// Adds keys to the key settings while it is active. With it a controller that reads only named buttons gets a gamepad;
/// bound for all controllers, each press would count twice for those that read the gamepad's actions too.
/// </summary>
public sealed class ExtraInputSettings : Component
{
    public List<InputSetting> settings = [];

    private readonly List<(HashSet<KeyCode> Keys, KeyCode Key)> added = [];

    protected override void OnActivated()
    {
        if (InputSettingManager.Singleton is not { } manager)
            return;
        foreach (var setting in settings)
        {
            var keys = manager.GetKeys(setting.keyName);
            if (keys.Add(setting.keyCode))
                added.Add((keys, setting.keyCode));
        }
    }

    protected override void OnDeactivated()
    {
        foreach (var (keys, key) in added)
            keys.Remove(key);
        added.Clear();
    }
}
