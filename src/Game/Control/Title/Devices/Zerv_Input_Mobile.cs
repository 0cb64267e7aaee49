namespace Vantrel.Game.Control;

/// <summary>What buttons on a touch screen call.</summary>
public sealed class Zerv_Input_Mobile : Component
{
    // Not read here, for extensions.
    public Vector2 movementInput;
    public Vector2 lookDirection;

    public BaseCursorCharacterController? playerCharacterController =>
        BasePlayerCharacterController.OwningCharacter == null ? null
        : BasePlayerCharacterController.Singleton as BaseCursorCharacterController;

    public void ReloadWeapon() => playerCharacterController?.Interaction_ReloadAmmo();

    public void Sprint() => playerCharacterController?.Interaction_Sprint();
}
