namespace Vantrel.Game.Core;

/// <summary>Selects one picture quality with the toggle on its object. The choice is saved.</summary>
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
