namespace Vantrel.Game.Control;

/// <summary>A controller that can zoom, and show a scope meanwhile.</summary>
public interface IZoomWeaponAbilityController : IShooterWeaponController, IWeaponAbilityController
{
    bool ShowZoomCrosshair { get; set; }

    /// <summary>The scope keeps its shape and catches no pointer.</summary>
    void InitialZoomCrosshair();

    void SetZoomCrosshairSprite(Sprite sprite);
}
