namespace Vantrel.Game.Presentation;

/// <summary>
/// Which of its models a character shows: its own or the one for a vehicle's seat, and for its own player also the arms of a
/// first-person view.
/// </summary>
public class CharacterModelManager : BaseGameEntityComponent<BaseCharacterEntity>
{
    // Who asks to hide the character; it is hidden as long as one of them does.
    public const byte HIDE_SETTER_ENTITY = 0;
    public const byte HIDE_SETTER_CONTROLLER = 1;

    [Authored] private BaseCharacterModel? mainModel;
    [Authored] private BaseCharacterModel? fpsModelTemplate;

    /// <summary>From the camera to the first-person model; the angles in degrees.</summary>
    [Authored] private Vector3 fpsModelPositionOffsets;
    [Authored] private Vector3 fpsModelRotationOffsets;
    [Authored] private List<VehicleCharacterModel> vehicleModels = [];

    private readonly HashSet<byte> hideRequests = [];
    private BaseCharacterModel? activeModel;
    private int dirtyVehicleDataId;
    private byte dirtySeatIndex;

    public BaseCharacterModel? MainModel => mainModel ??= SceneObject.Get<BaseCharacterModel>();

    /// <summary>The model in use; set on first access, so it doesn't depend on creation order.</summary>
    public BaseCharacterModel? ActiveModel
    {
        get
        {
            if (activeModel == null && MainModel is { } model)
                SwitchModel(model);
            return activeModel;
        }
    }

    /// <summary>Null until the owner has used the first-person view.</summary>
    public BaseCharacterModel? FpsModel { get; set; }

    /// <summary>The one whose hands are seen, with what they hold and cast.</summary>
    public BaseCharacterModel? HandsModel =>
        IsFps && FpsModel is { SceneObject.ActiveInHierarchy: true } ? FpsModel : ActiveModel;

    public bool IsHide => hideRequests.Count > 0;

    /// <summary>First-person view. Setting it doesn't update visibility: <see cref="SetIsFps"/> does.</summary>
    public bool IsFps { get; set; }

    /// <summary>By the vehicle type's data id; of two entries for one type the later counts.</summary>
    public Dictionary<int, VehicleCharacterModel> CacheVehicleModels => field ??= vehicleModels
        .Where(static entry => entry.vehicleType != null).GroupBy(static entry => entry.vehicleType!.DataId)
        .ToDictionary(static entries => entries.Key, static entries => entries.Last());

    public override void EntityAwake() => SetupMainModel();

    /// <summary>Takes the model on the same object when none is set.</summary>
    /// <returns>Whether that has given it one.</returns>
    public bool SetupMainModel()
    {
        if (mainModel != null)
            return false;
        if (MainModel == null)
            Log.Error(this, "Can't find main model");
        return mainModel != null;
    }

    public void SwitchModel(BaseCharacterModel nextModel)
    {
        if (activeModel == nextModel)
            return;
        var previousModel = activeModel;
        activeModel = nextModel;
        nextModel.SwitchModel(previousModel);
    }

    /// <summary>In every frame; a vehicle or seat without a model of its own is ridden with the main one.</summary>
    public void UpdatePassengingVehicle(VehicleType? vehicleType, byte seatIndex)
    {
        int vehicleDataId = vehicleType?.DataId ?? 0;
        if (vehicleType == null)
            seatIndex = 0;
        if ((vehicleDataId, seatIndex) == (dirtyVehicleDataId, dirtySeatIndex))
            return;
        (dirtyVehicleDataId, dirtySeatIndex) = (vehicleDataId, seatIndex);
        var seats = CacheVehicleModels.GetValueOrDefault(vehicleDataId)?.modelsForEachSeats;
        if ((seats?.ElementAtOrDefault(seatIndex) ?? MainModel) is { } model)
            SwitchModel(model);
    }

    public void SetIsHide(byte setter, bool isHide)
    {
        if (isHide)
            hideRequests.Add(setter);
        else
            hideRequests.Remove(setter);
        UpdateVisibleState();
    }

    public void SetIsFps(bool isFps)
    {
        if (IsFps == isFps)
            return;
        IsFps = isFps;
        UpdateVisibleState();
    }

    public void UpdateVisibleState()
    {
        MainModel?.SetVisibleState(IsHide ? EVisibleState.Invisible : IsFps ? EVisibleState.Fps : EVisibleState.Visible);
        if (FpsModel.IsAlive())
            FpsModel.SceneObject.SetActive(IsFps);
    }

    /// <summary>None without a template. It shows once the first-person view is on.</summary>
    public BaseCharacterModel? InstantiateFpsModel(Transform container)
    {
        if (fpsModelTemplate == null)
            return null;
        FpsModel = World.Instantiate(fpsModelTemplate, container.SceneObject);
        FpsModel.Transform.LocalPosition = fpsModelPositionOffsets;
        FpsModel.Transform.LocalRotation = MathEx.Euler(fpsModelRotationOffsets);
        FpsModel.SetEquipItems(MainModel?.EquipItems);
        FpsModel.SetEquipWeapons(MainModel?.EquipWeapons);
        return FpsModel;
    }
}

/// <summary>How the character sits in a kind of vehicle, by the number of the seat.</summary>
public sealed class VehicleCharacterModel
{
    public VehicleType? vehicleType;
    public List<BaseCharacterModel> modelsForEachSeats = [];
}
