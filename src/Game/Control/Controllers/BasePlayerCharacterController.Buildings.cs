namespace Vantrel.Game.Control;

// Placing and using buildings. Only the server checks passwords.
public abstract partial class BasePlayerCharacterController
{
    private const int PASSWORD_LENGTH = 6;

    /// <summary>Degrees by which each press turns the preview.</summary>
    public float buildRotateAngle = 45;

    private BuildingEntity? constructingTemplate;

    /// <summary>Raised for every kind of building.</summary>
    public event Action<BuildingEntity>? onActivateBuilding;

    /// <summary>The local preview of the building being placed.</summary>
    public BuildingEntity? ConstructingBuildingEntity
    {
        get => field.IsAlive() ? field : null;
        protected set;
    }

    public BuildingEntity? TargetBuildingEntity => TargetEntity as BuildingEntity;

    /// <summary>Metres over the ground at which it places structures. The server reads it on the template.</summary>
    public virtual float BuildHeight => 0;

    /// <summary>The id of the item to build from; its inventory index may change before the player confirms.</summary>
    protected string BuildingItemId { get; set; } = "";

    /// <summary>What the player has been asked about is still in the bag.</summary>
    internal bool HasBuildingItem => PlayerCharacterEntity?.IndexOfNonEquipItem(BuildingItemId) >= 0;

    /// <summary>Degrees by which the player has turned the preview.</summary>
    protected float BuildYRotate { get; private set; }

    /// <summary>Moves and turns the preview, every frame while the player aims.</summary>
    /// <returns>The preview's position.</returns>
    public abstract Vector3? UpdateBuildAimControls(Vector2 aimAxes, BuildingEntity? template);

    public virtual void FinishBuildAimControls(bool isCancel)
    {
        if (isCancel)
            CancelBuild();
    }

    /// <summary>An invalid position cancels without a message: the preview already showed that it is invalid.</summary>
    public virtual void ConfirmBuild()
    {
        if (ConstructingBuildingEntity is { } building && building.CanBuild()
            && PlayerCharacterEntity!.IndexOfNonEquipItem(BuildingItemId) is >= 0 and var itemIndex)
        {
            PlayerCharacterEntity!.CallServerConstructBuilding(
                (short)itemIndex, building.Position, building.Rotation, building.BuildingArea?.GetEntityObjectId() ?? 0);
        }
        DestroyConstructingBuilding();
    }

    public virtual void CancelBuild() => DestroyConstructingBuilding();

    public virtual void DeselectBuilding() => TargetEntity = null;

    public virtual void DestroyBuilding() => Ask(static (player, building) => player.CallServerDestroyBuilding(building));

    public virtual void LockBuilding() => Ask(static (player, building) => player.CallServerLockBuilding(building));

    public virtual void UnlockBuilding() => Ask(static (player, building) => player.CallServerUnlockBuilding(building));

    public virtual void SetBuildingPassword()
    {
        if (TargetBuildingEntity is not { } building)
            return;
        uint objectId = building.ObjectId;
        AskForPassword(
            building, UITextKeys.UI_SET_BUILDING_PASSWORD, UITextKeys.UI_SET_BUILDING_PASSWORD_DESCRIPTION,
            password => OwningCharacter?.CallServerSetBuildingPassword(objectId, password));
        DeselectBuilding();
    }

    public void ActivateBuilding()
    {
        if (TargetBuildingEntity is not { } building)
            return;
        ActivateBuilding(building);
        DeselectBuilding();
    }

    public void ActivateBuilding(BuildingEntity buildingEntity)
    {
        uint objectId = buildingEntity.ObjectId;
        switch (buildingEntity)
        {
            case DoorEntity { IsOpen: true }:
                OwningCharacter?.CallServerCloseDoor(objectId);
                break;
            case DoorEntity:
                Unlock(buildingEntity, password => OwningCharacter?.CallServerOpenDoor(objectId, password));
                break;
            case StorageEntity:
                Unlock(buildingEntity, password => OwningCharacter?.CallServerOpenStorage(objectId, password));
                break;
            case WorkbenchEntity workbench:
                CacheUISceneGameplay?.ShowWorkbenchDialog(workbench);
                break;
        }
        onActivateBuilding?.Invoke(buildingEntity);
    }

    // Dialogs of the gameplay UI.
    public void ShowConstructBuildingDialog() =>
        CacheUISceneGameplay?.ShowConstructBuildingDialog(ConstructingBuildingEntity);

    public void HideConstructBuildingDialog() => CacheUISceneGameplay?.HideConstructBuildingDialog();

    public void ShowCurrentBuildingDialog() => CacheUISceneGameplay?.ShowCurrentBuildingDialog(TargetBuildingEntity);

    public void HideCurrentBuildingDialog() => CacheUISceneGameplay?.HideCurrentBuildingDialog();

    public void HideNpcDialog() => CacheUISceneGameplay?.HideNpcDialog();

    protected virtual BuildingEntity InstantiateConstructingBuilding(BuildingEntity template)
    {
        ConstructingBuildingEntity = World.Instantiate(template);
        ConstructingBuildingEntity.SetupAsBuildMode(PlayerCharacterEntity);
        return ConstructingBuildingEntity;
    }

    protected virtual void DestroyConstructingBuilding()
    {
        if (ConstructingBuildingEntity is { } building)
            World.Destroy(building.SceneObject);
        ConstructingBuildingEntity = null;
    }

    /// <summary>Reads the buttons that turn the preview, also while the player is asked whether to build there.</summary>
    internal virtual void TurnBuilding(BuildingEntity building)
    {
        // Keys pressed while typing belong to the text field.
        if (GenericUtils.IsFocusInputField())
            return;
        float turn = InputManager.GetButtonDown("RotateLeft") ? -buildRotateAngle
            : InputManager.GetButtonDown("RotateRight") ? buildRotateAngle : 0;
        BuildYRotate += turn;
        building.Rotation *= MathEx.Euler(0, turn, 0);
    }

    /// <summary>Makes the preview when there is none of that template, and turns it.</summary>
    protected BuildingEntity UpdateConstructingBuilding(BuildingEntity template)
    {
        if (constructingTemplate != template)
            DestroyConstructingBuilding();
        if (ConstructingBuildingEntity is not { } building)
            (building, constructingTemplate, BuildYRotate) = (InstantiateConstructingBuilding(template), template, 0);
        if (BuildingItemId.Length > 0)
        {
            // The player has been asked about another place, or even another structure.
            BuildingItemId = "";
            HideConstructBuildingDialog();
        }
        TurnBuilding(building);
        return building;
    }

    private void Ask(Action<BasePlayerCharacterEntity, uint> request)
    {
        if (TargetBuildingEntity is not { } building)
            return;
        request(PlayerCharacterEntity!, building.ObjectId);
        DeselectBuilding();
    }

    private static void Unlock(BuildingEntity building, Action<string> open)
    {
        if (building.Lockable && building.IsLocked)
        {
            AskForPassword(
                building, UITextKeys.UI_ENTER_BUILDING_PASSWORD, UITextKeys.UI_ENTER_BUILDING_PASSWORD_DESCRIPTION, open);
        }
        else
            open("");
    }

    private static void AskForPassword(
        BuildingEntity building, UITextKeys title, UITextKeys description, Action<string> onConfirm)
    {
        if (UISceneGlobal.Singleton is not { uiPasswordDialog: { } dialog })
            return;
        dialog.Show(
            LanguageManager.GetText(title), LanguageManager.GetText(description), onConfirm,
            contentType: ContentType.Pin, characterLimit: PASSWORD_LENGTH);
        dialog.CloseUnless(() => building.IsAlive() && !building.IsDead());
    }
}
