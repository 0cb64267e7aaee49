namespace Vantrel.Game.Core;

/// <summary>One quality of the picture among others, by the toggle beside it. The choice is kept.</summary>
public sealed class PictureQualityToggle : Component
{
    public PictureQuality quality;

    private Toggle? Toggle => SceneObject.Get<Toggle>();

    protected override void OnCreate() => Toggle?.onValueChanged.Add(isOn =>
    {
        if (isOn)
            World.Rendering.Quality = quality;
    });

    protected override void OnActivated() => Toggle?.SetQuietly(World.Rendering.Quality == quality);
}
