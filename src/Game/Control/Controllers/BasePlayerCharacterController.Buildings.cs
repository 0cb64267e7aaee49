namespace Vantrel.Game.Control;

// Putting up structures, and using those that stand. Whether a password is right the server alone knows.
public abstract partial class BasePlayerCharacterController
{
    private const int PASSWORD_LENGTH = 6;

    /// <summary>Raised for every kind of structure.</summary>
    public event Action<BuildingEntity>? onActivateBuilding;

    /// <summary>The preview of what is being put up; nobody else sees it.</summary>
    public BuildingEntity? ConstructingBuildingEntity
    {
        get => field.IsAlive() ? field : null;
        protected set;
    }

    public BuildingEntity? TargetBuildingEntity => TargetEntity as BuildingEntity;

    /// <summary>The record that becomes the structure. Its place in the bag may change while the player thinks.</summary>
    protected string BuildingItemId { get; set; } = "";

    /// <summary>Moves and turns the preview, every frame while the player aims.</summary>
    /// <returns>Where it stands.</returns>
    public abstract Vector3? UpdateBuildAimControls(Vector2 aimAxes, BuildingEntity? template);

    public abstract void FinishBuildAimControls(bool isCancel);

    /// <summary>A place that won't do is dropped without a word: the preview showed it.</summary>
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

    public virtual void SetBuildingPassword() => Ask((player, building) => AskForPassword(
        UITextKeys.UI_SET_BUILDING_PASSWORD,
        UITextKeys.UI_SET_BUILDING_PASSWORD_DESCRIPTION,
        password => player.CallServerSetBuildingPassword(building, password)));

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

    // What the screens offer.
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
            AskForPassword(UITextKeys.UI_ENTER_BUILDING_PASSWORD, UITextKeys.UI_ENTER_BUILDING_PASSWORD_DESCRIPTION, open);
        else
            open("");
    }

    private static void AskForPassword(UITextKeys title, UITextKeys description, Action<string> onConfirm) =>
        UISceneGlobal.Singleton?.ShowPasswordDialog(
            LanguageManager.GetText(title), LanguageManager.GetText(description), onConfirm,
            contentType: ContentType.Pin, characterLimit: PASSWORD_LENGTH);
}
