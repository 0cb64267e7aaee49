namespace Vantrel.Game.UI;

/// <summary>Makes its widget invisible while an open panel lies over a part of it, or the rest would stick out.</summary>
public sealed class HiddenByPanels : Component
{
    private RectTransform rect = null!;
    private OpacityGroup opacity = null!;
    private bool isHidden;

    protected override void OnCreate() =>
        (rect, opacity) = (SceneObject.GetOrAdd<RectTransform>(), SceneObject.GetOrAdd<OpacityGroup>());

    protected override void OnFrame()
    {
        if (SharedPlace.AnyCovers(rect) == isHidden)
            return;
        isHidden = !isHidden;
        opacity.alpha = isHidden ? 0 : 1;
    }
}
