namespace Vantrel.Game.Control;

/// <summary>A controller that can zoom, and show a scope meanwhile.</summary>
public interface IZoomWeaponAbilityController : IShooterWeaponController, IWeaponAbilityController
{
    bool ShowZoomCrosshair { get; set; }

    /// <summary>Makes the scope image keep its aspect ratio and ignore the pointer.</summary>
    void InitialZoomCrosshair();

    void SetZoomCrosshairSprite(Sprite sprite);
}
