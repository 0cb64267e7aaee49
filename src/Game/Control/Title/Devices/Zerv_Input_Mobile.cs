namespace Vantrel.Game.Control;

/// <summary>What buttons on a touch screen call.</summary>
public sealed class Zerv_Input_Mobile : Component
{
    public void ReloadWeapon() => Controller?.Interaction_ReloadAmmo();

    public void Sprint() => Controller?.Interaction_Sprint();

    private static BaseCursorCharacterController? Controller =>
        BasePlayerCharacterController.OwningCharacter == null ? null
        : BasePlayerCharacterController.Singleton as BaseCursorCharacterController;
}
