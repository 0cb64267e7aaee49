namespace Vantrel.Game.Control;

/// <summary>Colours the crosshair while it rests on something that can be hurt.</summary>
public sealed class SetCrosshairColorWhileHitDamageable : Component
{
    public Color notHitColor = new(0, 1, 0, 1);
    public Color hitColor = new(1, 0, 0, 1);
    public List<Image> crosshairImages = [];

    protected override void OnAfterFrame()
    {
        var color = BasePlayerCharacterController.Singleton?.SelectedEntity is IDamageableEntity ? hitColor : notHitColor;
        foreach (var image in crosshairImages)
            image.color = color;
    }
}
