namespace Vantrel.Game.Control;

/// <summary>Shows buttons or prompts exactly while the local player can do what they stand for.</summary>
public abstract class BaseActionActivator : Component
{
    public List<SceneObject> activateObjects = [];

    protected abstract bool IsPossible { get; }

    protected override void OnAfterFrame()
    {
        bool isPossible = IsPossible;
        foreach (var shown in activateObjects)
            shown.SetActive(isPossible);
    }
}
