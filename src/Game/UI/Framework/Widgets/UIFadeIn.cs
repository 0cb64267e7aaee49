namespace Vantrel.Game.UI;

/// <summary>Fades a panel in after a delay each time it is shown. While it can't be seen, it can't be pressed.</summary>
public sealed class UIFadeIn : Component
{
    // In seconds.
    public float delay;
    public float duration = 0.5f;

    private float age;

    protected override void OnActivated() => Show(0);

    protected override void OnFrame()
    {
        if (age < delay + duration)
            Show(age + World.DeltaTime);
    }

    private void Show(float at)
    {
        age = at;
        SceneObject.GetOrAdd<OpacityGroup>().alpha = (age - delay) / duration;
        SceneObject.GetOrAdd<Canvas>().IsEnabled = age > delay;
    }
}
