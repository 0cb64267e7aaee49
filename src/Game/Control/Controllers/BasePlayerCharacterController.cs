namespace Vantrel.Game.Control;

/// <summary>
/// Turns the local player's input into requests of its character. It creates the cameras and the gameplay UI and destroys
/// them with itself. One exists while this process owns a character; the newest is the singleton.
/// </summary>
/// <remarks>It updates before entities, so that a key moves the character in the frame in which it is pressed.</remarks>
[Order(-10)]
public abstract partial class BasePlayerCharacterController : Component
{
    public FollowCameraControls? gameplayCameraTemplate;
    public FollowCameraControls? minimapCameraTemplate;

    private bool wasWalking;

    public event Action<BasePlayerCharacterController>? onSetup;
    public event Action<BasePlayerCharacterController>? onDesetup;

    public static BasePlayerCharacterController? Singleton => World.Current.Singleton<BasePlayerCharacterController>();

    /// <summary>The local player's character, or null.</summary>
    public static BasePlayerCharacterEntity? OwningCharacter =>
        Singleton?.PlayerCharacterEntity is { } character && character.IsAlive() ? character : null;

    /// <summary>Setting a character that this client doesn't own is ignored.</summary>
    public BasePlayerCharacterEntity? PlayerCharacterEntity
    {
        get;
        set
        {
            if (!value.IsAlive() || !value.IsOwnerClient)
                return;
            Desetup(field);
            field = value;
            Setup(value);
        }
    }

    /// <summary>Null when the game has no gameplay UI.</summary>
    public BaseUISceneGameplay? CacheUISceneGameplay
    {
        get => field.IsAlive() ? field : null;
        protected set;
    }

    public FollowCameraControls? CacheGameplayCameraControls { get; private set; }

    public FollowCameraControls? CacheMinimapCameraControls { get; private set; }

    public Camera? CacheGameplayCamera => CacheGameplayCameraControls?.CacheCamera;

    public Camera? CacheMiniMapCamera => CacheMinimapCameraControls?.CacheCamera;

    public Transform? CacheGameplayCameraTransform => CacheGameplayCameraControls?.CacheCameraTransform;

    public Transform? CacheMiniMapCameraTransform => CacheMinimapCameraControls?.CacheCameraTransform;

    // Of the controlled character; valid only while there is one.
    public Transform CameraTargetTransform => PlayerCharacterEntity!.CameraTargetTransform;

    public Transform CacheTransform => PlayerCharacterEntity!.Transform;

    public Transform MovementTransform => PlayerCharacterEntity!.MovementTransform;

    public float StoppingDistance => PlayerCharacterEntity!.StoppingDistance;

    /// <summary>The entity that the player selected; the HUD shows it.</summary>
    public BaseGameEntity? SelectedEntity
    {
        get => field.IsAlive() ? field : null;
        set;
    }

    /// <summary>What the character acts on.</summary>
    public BaseGameEntity? TargetEntity
    {
        get => field.IsAlive() ? field : null;
        set;
    }

    /// <summary>In the middle of the screen, instead of at the cursor.</summary>
    public virtual bool AimsAtCrosshair => false;

    public virtual List<WarpPortalEntity> PortalsInReach => [];

    protected GameInstance CurrentGameInstance => GameInstance.Singleton;

    protected bool Is2D => CurrentGameInstance.dimensionType == DimensionType.Dimension2D;

    protected bool HasCharacter => PlayerCharacterEntity.IsAlive() && PlayerCharacterEntity.IsOwnerClient;

    /// <summary>Reloads the right weapon, or the left one when the right is full or the bag holds nothing for it.</summary>
    public void Interaction_ReloadAmmo()
    {
        var character = PlayerCharacterEntity!;
        var weapons = character.EquipWeapons;
        character.CallServerReload(
            isLeftHand: !character.CanLoad(weapons.rightHand) && character.CanLoad(weapons.leftHand));
    }

    public void Interaction_SwitchWeapon() =>
        PlayerCharacterEntity!.CallServerSwitchEquipWeaponSet((byte)(PlayerCharacterEntity.EquipWeaponSet + 1));

    protected override void OnCreate()
    {
        World.ClaimSingleton(this, replace: true);
        CacheGameplayCameraControls = Make(gameplayCameraTemplate);
        CacheMinimapCameraControls = Make(minimapCameraTemplate);
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnCreate");
    }

    /// <summary>Called each time a character is assigned.</summary>
    protected virtual void Setup(BasePlayerCharacterEntity characterEntity)
    {
        if (CurrentGameInstance.UISceneGameplayTemplate is { } template)
            CacheUISceneGameplay = World.Instantiate(template);
        CacheUISceneGameplay?.OnControllerSetup(characterEntity);
        characterEntity.onDead.Add(ForgetPlans);
        onSetup?.Invoke(this);
    }

    /// <param name="characterEntity">The previous character; null at the first assignment.</param>
    protected virtual void Desetup(BasePlayerCharacterEntity? characterEntity)
    {
        characterEntity?.onDead.Remove(ForgetPlans);
        if (CacheUISceneGameplay is { } screen)
            World.Destroy(screen.SceneObject);
        Follow(null);
        onDesetup?.Invoke(this);
    }

    protected override void OnDestroyed()
    {
        Desetup(PlayerCharacterEntity);
        DestroyConstructingBuilding();
        if (CacheGameplayCameraControls != null)
            World.Destroy(CacheGameplayCameraControls.SceneObject);
        if (CacheMinimapCameraControls != null)
            World.Destroy(CacheMinimapCameraControls.SceneObject);
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnDestroyed");
    }

    /// <summary>Both cameras stay where they are without a target.</summary>
    protected void Follow(Transform? target)
    {
        CacheGameplayCameraControls?.target = target;
        CacheMinimapCameraControls?.target = target;
    }

    /// <summary>
    /// Setting off ends a talk, and so does another key on the way; what is still held from before doesn't. To be called
    /// before the buttons are read, or a talk that begins in the same frame would end with it.
    /// </summary>
    protected void EndTalkOnSettingOff(Vector3 direction)
    {
        bool isWalking = direction != Vector3.Zero;
        if (isWalking
            && (!wasWalking || World.Input.WentDownOnAxis("Horizontal") || World.Input.WentDownOnAxis("Vertical")))
            HideNpcDialog();
        wasWalking = isWalking;
    }

    /// <summary>
    /// Drops the queued skill, the item that waits and the building preview, or they would be finished after the respawn.
    /// Called on death, since some maps respawn in the same frame, and in each frame while the character is dead.
    /// </summary>
    protected void ForgetPlans()
    {
        ClearQueueUsingSkill();
        itemPresses++;
        UICharacterHotkeys.FinishHotkeyAimControls(isCancel: true);
        if (ConstructingBuildingEntity == null)
            return;
        CancelBuild();
        HideConstructBuildingDialog();
    }

    /// <summary>What the activate button does with an entity of each kind.</summary>
    protected void Activate(BaseGameEntity? entity)
    {
        if (entity is BasePlayerCharacterEntity player)
            CacheUISceneGameplay?.SetActivePlayerCharacter(player);
        else if (entity is NpcEntity)
            PlayerCharacterEntity!.CallServerNpcActivate(entity.ObjectId);
        else if (entity is BuildingEntity building)
            ActivateBuilding(building);
        else if (entity is VehicleEntity)
        {
            // Or the character would go on to attack from its seat, perhaps the vehicle itself.
            (SelectedEntity, TargetEntity) = (null, null);
            PlayerCharacterEntity!.SetTargetEntity(null);
            PlayerCharacterEntity.CallServerEnterVehicle(entity.ObjectId);
        }
        else if (entity is WarpPortalEntity)
            PlayerCharacterEntity!.CallServerEnterWarp(entity.ObjectId);
    }

    /// <summary>Creates a detector that follows the local character; the caller must destroy it.</summary>
    protected static NearbyEntityDetector MakeDetector(string name, float radius)
    {
        var detector = new SceneObject(name).Add<NearbyEntityDetector>();
        detector.detectingRadius = radius;
        return detector;
    }

    private FollowCameraControls? Make(FollowCameraControls? template) =>
        template == null ? null : World.Instantiate(template);
}
