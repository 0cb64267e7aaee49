namespace Vantrel.Game.Control;

/// <summary>
/// What controllers share whose cursor moves freely over the picture: using what is near, attacking with either hand, and
/// putting up structures under the cursor.
/// </summary>
public abstract partial class BaseCursorCharacterController : BasePlayerCharacterController
{
    private const int ALLOC_SIZE = 512;

    public NearbyEntityDetector ActivatableEntityDetector { get; private set; } = null!;

    public NearbyEntityDetector ItemDropEntityDetector { get; private set; } = null!;

    public NearbyEntityDetector EnemyEntityDetector { get; private set; } = null!;

    protected IPhysicFunctions PhysicFunctions { get; private set; } = null!;

    /// <summary>The hand of the next attack or skill: both take turns.</summary>
    protected bool IsLeftHandAttacking { get; set; }

    /// <summary>How the character moves until the same key is pressed again.</summary>
    protected ExtraMovementState Stance { get; private set; }

    /// <summary>The nearest player, person, structure, vehicle or portal, whichever of these comes first.</summary>
    public void Interaction_Activate()
    {
        var near = ActivatableEntityDetector;
        if (near.Players.FirstOrDefault() is { } player)
        {
            SelectedEntity = player;
            CacheUISceneGameplay?.SetActivePlayerCharacter(player);
        }
        else if (near.Npcs.FirstOrDefault() is { } npc)
        {
            SelectedEntity = npc;
            PlayerCharacterEntity!.CallServerNpcActivate(npc.ObjectId);
        }
        else if (near.Buildings.FirstOrDefault() is { } building)
        {
            SelectedEntity = building;
            ActivateBuilding(building);
        }
        else if (near.Vehicles.FirstOrDefault() is { } vehicle)
            PlayerCharacterEntity!.CallServerEnterVehicle(vehicle.ObjectId);
        else if (near.WarpPortals.FirstOrDefault() is { } warpPortal)
            PlayerCharacterEntity!.CallServerEnterWarp(warpPortal.ObjectId);
    }

    public void Interaction_PickUpItem()
    {
        if (ItemDropEntityDetector.ItemDrops.FirstOrDefault() is { } itemDrop)
            PlayerCharacterEntity!.CallServerPickupItem(itemDrop.ObjectId);
    }

    /// <summary>The right hand first.</summary>
    public void Interaction_ReloadAmmo()
    {
        var weapons = PlayerCharacterEntity!.EquipWeapons;
        if (!weapons.rightHand.IsAmmoFull())
            PlayerCharacterEntity.CallServerReload(isLeftHand: false);
        else if (!weapons.leftHand.IsAmmoFull())
            PlayerCharacterEntity.CallServerReload(isLeftHand: true);
    }

    public void Interaction_SwitchWeapon() =>
        PlayerCharacterEntity!.CallServerSwitchEquipWeaponSet((byte)(PlayerCharacterEntity.EquipWeaponSet + 1));

    public void Interaction_Sprint() => Toggle(ExtraMovementState.IsSprinting);

    /// <summary>Where the player wants to go, as seen through the camera; never longer than 1.</summary>
    public Vector3 GetMoveDirection(float horizontalInput, float verticalInput) =>
        Is2D ? new Vector3(horizontalInput, verticalInput, 0)
        : CacheGameplayCameraControls is { } camera
            ? GameplayUtils.GetDirectionByAxes(camera.CacheCameraTransform, horizontalInput, verticalInput)
        : Vector3.Zero;

    public void TurnCharacterToEntity(BaseGameEntity? entity)
    {
        if (entity.IsAlive())
            TurnCharacterToPosition(entity.Transform.Position);
    }

    public void TurnCharacterToPosition(Vector3 position)
    {
        var direction = MathEx.Normalize(position - PlayerCharacterEntity!.Transform.Position);
        if (direction != Vector3.Zero)
            PlayerCharacterEntity.SetLookRotation(MathEx.LookRotation(direction));
    }

    /// <summary>Lets the character look at the cursor, as seen from the middle of the screen.</summary>
    public void UpdateLookInput()
    {
        var pointer = InputManager.MousePosition;
        var direction = MathEx.Normalize(new Vector3(pointer.X - World.ScreenSize.X / 2, pointer.Y - World.ScreenSize.Y / 2, 0));
        if (direction == Vector3.Zero)
            return;
        if (Is2D)
            PlayerCharacterEntity!.SetLookRotation(MathEx.LookRotation(direction));
        else if (CacheGameplayCameraControls is { } camera)
        {
            float yaw = MathEx.ToEuler(MathEx.LookRotation(new Vector3(direction.X, 0, direction.Y))).Y;
            PlayerCharacterEntity!.SetLookRotation(MathEx.Euler(0, yaw + camera.CacheCameraTransform.EulerAngles.Y, 0));
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        PhysicFunctions = Is2D ? new PhysicFunctions2D(ALLOC_SIZE) : new PhysicFunctions(ALLOC_SIZE);

        var near = ActivatableEntityDetector = MakeDetector("_ActivatingEntityDetector", CurrentGameInstance.conversationDistance);
        near.findPlayer = near.findOnlyAlivePlayers = near.findNpc = near.findVehicle = near.findWarpPortal = true;
        near.findBuilding = near.findOnlyAliveBuildings = near.findOnlyActivatableBuildings = true;

        ItemDropEntityDetector = MakeDetector("_ItemDropEntityDetector", CurrentGameInstance.pickUpItemDistance);
        ItemDropEntityDetector.findItemDrop = true;

        var enemies = EnemyEntityDetector = MakeDetector("_EnemyEntityDetector", 0);
        enemies.findPlayer = enemies.findOnlyAlivePlayers = enemies.findPlayerToAttack = true;
        enemies.findMonster = enemies.findOnlyAliveMonsters = enemies.findMonsterToAttack = true;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        World.Destroy(ActivatableEntityDetector.SceneObject);
        World.Destroy(ItemDropEntityDetector.SceneObject);
        World.Destroy(EnemyEntityDetector.SceneObject);
    }

    /// <returns>Whether the attack was asked for; a busy character refuses.</returns>
    protected bool RequestAttack()
    {
        if (!PlayerCharacterEntity!.CallServerAttack(IsLeftHandAttacking))
            return false;
        IsLeftHandAttacking = !IsLeftHandAttacking;
        return true;
    }

    /// <summary>Under a low roof it stays as low as it is.</summary>
    protected void TakeStance()
    {
        var character = PlayerCharacterEntity!;
        var adjustment = character.SceneObject.Get<MovementColliderAdjustment>();
        character.SetExtraMovement(adjustment?.HasRoomFor(Stance) == false ? character.ExtraMovementState : Stance);
    }

    protected void Toggle(ExtraMovementState state) => Stance = Stance == state ? ExtraMovementState.None : state;

    private static NearbyEntityDetector MakeDetector(string name, float radius)
    {
        var detector = new SceneObject(name).Add<NearbyEntityDetector>();
        detector.detectingRadius = radius;
        return detector;
    }
}
