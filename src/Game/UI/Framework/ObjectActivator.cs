namespace Vantrel.Game.UI;

/// <summary>Keeps buttons, prompts or other objects active exactly while a condition holds.</summary>
public abstract class ObjectActivator : Component
{
    /// <summary>Must not include the activator's own object, which couldn't reactivate itself.</summary>
    public List<SceneObject?> activateObjects = [];

    /// <summary>Null leaves the objects as they are.</summary>
    protected abstract bool? ShouldActivate { get; }

    protected override void OnAfterFrame()
    {
        if (ShouldActivate is { } isActive)
            activateObjects.SetActive(isActive);
    }
}
