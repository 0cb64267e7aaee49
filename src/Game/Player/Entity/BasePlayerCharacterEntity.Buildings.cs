namespace Vantrel.Game.Player;

// Constructing, destroying, opening and locking buildings.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>More than anybody types. It keeps programs from guessing a lock's password.</summary>
    private const int PASSWORDS_A_SECOND = 4;

    private Allowance passwords = new(PASSWORDS_A_SECOND);

    /// <param name="itemIndex">Of the carried thing that becomes the structure.</param>
    /// <param name="parentObjectId">Of the structure on which it stands; 0 for none.</param>
    public bool CallServerConstructBuilding(short itemIndex, Vector3 position, Quaternion rotation, uint parentObjectId) =>
        CanDoActions() && MayNameIndex()
            && Call(ServerConstructBuilding, itemIndex, position, rotation, parentObjectId);

    /// <summary>A refused place costs nothing.</summary>
    [ToServer]
    protected virtual void ServerConstructBuilding(
        short itemIndex, Vector3 position, Quaternion rotation, uint parentObjectId)
    {
        if (!CanDoActions() || !HasSlot(itemIndex)
            || NonEquipItems[itemIndex].GetBuildingItem()?.BuildingEntity is not { } template
            || !GameInstance.BuildingEntities.ContainsKey(template.Identity.TemplateId))
            return;
        // A structure turns only about the upright.
        float yaw = CurrentGameInstance.dimensionType == DimensionType.Dimension2D ? 0 : MathEx.ToEuler(rotation).Y;
        var preview = World.Instantiate(template, position, MathEx.Euler(0, yaw, 0));
        preview.SetupAsBuildMode(this);
        var controller = IsOwnerClient
            ? BasePlayerCharacterController.Singleton
            : ControllerTemplate ?? CurrentGameInstance.defaultControllerTemplate;
        var fault = preview.FindFaultForBuilder(parentObjectId, controller?.BuildHeight ?? 0);
        World.Destroy(preview.SceneObject);
        if (fault != GameMessage.Type.None)
        {
            Notify(fault);
            return;
        }
        if (!this.DecreaseItemsByIndex(itemIndex, 1))
            return;
        this.FillEmptySlots();
        var saveData = new BuildingSaveData
        {
            Id = GenericUtils.GetUniqueId(),
            ParentId = preview.BuildingArea?.entity?.Id ?? "",
            EntityId = template.Identity.TemplateId,
            CurrentHp = template.MaxHp,
            RemainsLifeTime = template.LifeTime,
            Position = preview.Position,
            Rotation = preview.Rotation,
            CreatorId = Id,
            CreatorName = CharacterName,
        };
        CurrentGameManager.CreateBuildingEntity(saveData, initialize: false);
    }

    public bool CallServerDestroyBuilding(uint objectId) => CanDoActions() && Call(ServerDestroyBuilding, objectId);

    [ToServer]
    protected virtual void ServerDestroyBuilding(uint objectId)
    {
        if (CanDoActions() && TryReach<BuildingEntity>(objectId, out var building) && building.CanBeDestroyedBy(this))
            CurrentGameManager.DestroyBuildingEntity(building.Id);
    }

    /// <summary>Locks it too.</summary>
    public bool CallServerSetBuildingPassword(uint objectId, string password) =>
        Call(ServerSetBuildingPassword, objectId, password);

    [ToServer]
    protected virtual void ServerSetBuildingPassword(uint objectId, string password)
    {
        if (FindOwnLock(objectId) is not { } building || !passwords.Take(World.RealTime))
            return;
        if (password.Length == 0)
        {
            Notify(GameMessage.Type.LockNeedsPassword);
            return;
        }
        building.LockPassword = LockPasswords.Hash(password);
        Lock(building);
    }

    public bool CallServerLockBuilding(uint objectId) => Call(ServerLockBuilding, objectId);

    [ToServer]
    protected virtual void ServerLockBuilding(uint objectId)
    {
        if (FindOwnLock(objectId) is { } building)
            Lock(building);
    }

    public bool CallServerUnlockBuilding(uint objectId) => Call(ServerUnlockBuilding, objectId);

    [ToServer]
    protected virtual void ServerUnlockBuilding(uint objectId)
    {
        if (FindOwnLock(objectId) is { } building)
            building.IsLocked = false;
    }

    /// <param name="password">Counts only where the door is locked.</param>
    public bool CallServerOpenDoor(uint objectId, string password) => Call(ServerOpenDoor, objectId, password);

    [ToServer]
    protected virtual void ServerOpenDoor(uint objectId, string password)
    {
        if (CanDoActions() && TryReach<DoorEntity>(objectId, out var door) && CanOpen(door, password))
            door.IsOpen = true;
    }

    /// <summary>Anybody may.</summary>
    public bool CallServerCloseDoor(uint objectId) => Call(ServerCloseDoor, objectId);

    [ToServer]
    protected virtual void ServerCloseDoor(uint objectId)
    {
        if (CanDoActions() && TryReach<DoorEntity>(objectId, out var door))
            door.IsOpen = false;
    }

    public bool CallServerTurnOnCampFire(uint objectId) => Call(ServerTurnOnCampFire, objectId);

    [ToServer]
    protected virtual void ServerTurnOnCampFire(uint objectId)
    {
        if (CanDoActions() && TryReach<CampFireEntity>(objectId, out var campFire))
            campFire.TurnOn();
    }

    public bool CallServerTurnOffCampFire(uint objectId) => Call(ServerTurnOffCampFire, objectId);

    [ToServer]
    protected virtual void ServerTurnOffCampFire(uint objectId)
    {
        if (CanDoActions() && TryReach<CampFireEntity>(objectId, out var campFire))
            campFire.TurnOff();
    }

    private BuildingEntity? FindOwnLock(uint objectId) =>
        CanDoActions() && TryReach<BuildingEntity>(objectId, out var building)
            && building.Lockable && building.IsCreator(this)
            ? building
            : null;

    /// <summary>Whoever else has it open needs the password from now on.</summary>
    private void Lock(BuildingEntity building)
    {
        building.IsLocked = true;
        foreach (var player in CurrentGameManager.GetPlayerCharacters())
        {
            if (player != this && player.CurrentStorageId == new StorageId(StorageType.Building, building.Id))
                player.CloseStorage();
        }
    }

    /// <summary>An unlocked building opens without a password check.</summary>
    private bool CanOpen(BuildingEntity building, string password) =>
        !building.Lockable || !building.IsLocked
        || passwords.Take(World.RealTime) && LockPasswords.Matches(password, building.LockPassword);
}
