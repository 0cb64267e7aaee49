namespace Vantrel.Game.Presentation;

/// <summary>Which of its models a character shows: its own, the one for a vehicle's seat, or a first-person one too.</summary>
public sealed class CharacterModelManager : BaseGameEntityComponent<BaseCharacterEntity> // not built yet
{
    // Who asks to hide the character; it is hidden as long as one of them does.
    public const byte HIDE_SETTER_ENTITY = 0;
    public const byte HIDE_SETTER_CONTROLLER = 1;

    [Authored] private BaseCharacterModel? mainModel;

    public BaseCharacterModel? MainModel => mainModel ??= SceneObject.Get<BaseCharacterModel>();

    public BaseCharacterModel? ActiveModel => MainModel;

    public BaseCharacterModel? FpsModel { get; set; }

    /// <summary>Its own player looks out of its eyes.</summary>
    public bool IsFps { get; set; }

    public void UpdatePassengingVehicle(VehicleType? vehicleType, byte seatIndex) { }

    public void SetIsHide(byte setter, bool isHide) { }
}
