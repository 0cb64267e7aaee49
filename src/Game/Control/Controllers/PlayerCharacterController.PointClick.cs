namespace Vantrel.Game.Control;

// Clicks into the world. A press on the UI, a drag and a long hold don't count as clicks.
public partial class PlayerCharacterController
{
    /// <summary>A movement of up to 10 pixels still counts as a click.</summary>
    private const float DETECT_MOUSE_DRAG_DISTANCE_SQUARED = 100;

    /// <summary>Seconds.</summary>
    private const float DETECT_MOUSE_HOLD_DURATION = 1;

    /// <summary>Seconds from the first press of a double click to the second one.</summary>
    private const double DOUBLE_CLICK_DURATION = 0.4;

    /// <summary>Destinations nearer than this start no movement.</summary>
    protected const float MIN_START_MOVE_DISTANCE = 0.01f;

    private const float PICK_DISTANCE = 100;

    private Vector3 mouseDownPosition;
    private double mouseDownTime;

    /// <summary>The building under the last press. While the button is held, the camera may move on to another.</summary>
    private BuildingEntity? pressedBuilding;

    /// <summary>
    /// The button went down on the world and may still become a click or a hold. What began on the UI stays there: a thumb
    /// that slides off its button means nothing in the world.
    /// </summary>
    private bool isPressingWorld;

    private bool IsPointerAtLastPress =>
        Vector3.DistanceSquared(InputManager.MousePosition, mouseDownPosition) <= DETECT_MOUSE_DRAG_DISTANCE_SQUARED;

    protected virtual void UpdatePointClickInput()
    {
        // A tap moves what is to be placed, in every mode.
        if (!UsesPointer && ConstructingBuildingEntity == null)
            return;
        bool isReleased = World.Input.WentUp(KeyCode.Mouse0);
        // The first of two quick clicks has chosen the target. The camera has moved since, so something else lies there.
        bool isRepeated = TargetEntity.IsAlive() && World.RealTime < mouseDownTime + DOUBLE_CLICK_DURATION
            && IsPointerAtLastPress;
        if (World.Input.HoldBegan(KeyCode.Mouse0) && !isRepeated)
        {
            (isPressingWorld, mouseDownTime, mouseDownPosition) = (true, World.RealTime, InputManager.MousePosition);
            pressedBuilding = FindBuilding();
            PreviousPointClickPosition = null;
        }
        isPressingWorld &= (isReleased || World.Input.IsHeld(KeyCode.Mouse0))
            && !IsPointerOverScreen && UICharacterHotkeys.UsingHotkey == null && IsPointerAtLastPress;
        bool isLong = World.RealTime - mouseDownTime > DETECT_MOUSE_HOLD_DURATION;
        if (!isPressingWorld || !isLong && !isReleased)
            return;
        // Each press chooses once.
        isPressingWorld = false;
        if (ConstructingBuildingEntity != null)
        {
            MoveBuildingByTap();
            return;
        }
        if (isLong)
            ShowOptionsOfBuilding();
        else
            Click();
    }

    protected virtual void OnPointClickOnGround(Vector3 targetPosition)
    {
        var character = PlayerCharacterEntity!;
        var position = character.MovementTransform.Position;
        // A click on a wall or a roof leads to the nearest reachable point, and the marker has to show that point.
        if (!Is2D && !World.Navigation.NearestReachable(
                position, targetPosition, BaseWalkingMovement.CLICK_DISTANCE, out targetPosition)
            || Vector3.Distance(position, targetPosition) <= MIN_START_MOVE_DISTANCE)
            return;
        Destination = targetPosition;
        character.PointClickMovement(targetPosition);
    }

    /// <summary>How many colliders lie under the pointer.</summary>
    /// <param name="worldPosition">The pointer's place in a 2D world.</param>
    public int FindClickObjects(out Vector3 worldPosition)
    {
        worldPosition = default;
        return CacheGameplayCamera is not { } camera ? 0 : PhysicFunctions.RaycastPickObjects(
            camera, InputManager.MousePosition, CurrentGameInstance.GetTargetLayerMask(), PICK_DISTANCE, out worldPosition);
    }

    private BuildingEntity? FindBuilding()
    {
        int count = FindClickObjects(out _);
        for (int i = 0; i < count; i++)
        {
            if (GetEntity(i) is BuildingEntity { SceneObject.IsForcedOff: false } building && !building.IsDead())
                return building;
        }
        return null;
    }

    private void ShowOptionsOfBuilding()
    {
        if (!pressedBuilding.IsAlive() || pressedBuilding.IsDead())
            return;
        didActionOnTarget = false;
        Pursue(pressedBuilding, TargetActionType.ViewOptions);
    }

    private void Click()
    {
        ClearTarget(exceptSelectedTarget: true);
        didActionOnTarget = false;
        if (TryChoose(FindPersonBySign()))
            return;
        int count = FindClickObjects(out var worldPosition);
        bool isOnItself = false;
        for (int i = 0; i < count; i++)
        {
            var entity = GetEntity(i);
            // A host has every entity of the map, but hides the distant ones. The own vehicle is round its riders.
            if (entity != null
                && (entity.SceneObject.IsForcedOff || entity == PlayerCharacterEntity!.PassengingVehicleEntity))
                continue;
            if (entity == PlayerCharacterEntity)
            {
                // The own character may cover its opponents, so entities behind it have priority.
                isOnItself = true;
                continue;
            }
            if (TryChoose(entity))
                return;
            // The light of an arch is there to be stepped into: the ground behind it may be reached round the arch.
            if (PhysicFunctions.GetRaycastIsTrigger(i) && entity is not WarpPortalEntity { WarpsOnEntering: true })
                continue;
            if (isOnItself)
                break;
            SelectedEntity = null;
            WalkTo(PhysicFunctions.GetRaycastPoint(i));
            return;
        }
        if (isOnItself)
            TryChoose(PlayerCharacterEntity);
        else if (Is2D)
        {
            ClearTarget();
            WalkTo(worldPosition with { Z = 0 });
        }
    }

    /// <summary>
    /// The NPC or friend whose name or quest mark is under the pointer; the nearest lies in front. Signs keep their size on
    /// the screen, as no collider does.
    /// </summary>
    private BaseGameEntity? FindPersonBySign()
    {
        var (found, depth) = (default(BaseGameEntity), float.MaxValue);
        foreach (var canvas in World.Ui.SceneCanvases)
        {
            var person = canvas.SceneObject.GetInParents<BaseGameEntity>();
            bool isFriend = person is BasePlayerCharacterEntity player && player != PlayerCharacterEntity
                && player.IsAlly(PlayerCharacterEntity);
            if (!canvas.isOverlay || !isFriend && person is not NpcEntity
                || CacheGameplayCamera?.WorldToScreenPoint(canvas.Transform.Position) is not { Z: > 0 } place
                || place.Z > depth)
                continue;
            var point = (InputManager.MousePosition - place).AsVector2();
            if (World.Ui.DrawList(canvas).Any(item => item.Area.Contains(point)))
                (found, depth) = (person, place.Z);
        }
        return found;
    }

    private bool TryChoose(BaseGameEntity? entity)
    {
        if (GetClickAction(entity) is not { } action)
            return false;
        // A click ends the walk up to a skill's target, as a step does. An attack skill goes to a clicked foe instead.
        if (DueSkill is { } queued
            && (queued.Skill.IsAttack ? entity is not BaseCharacterEntity foe || !CanAttack(foe) : queued.Target != entity))
            ClearQueueUsingSkill();
        SetTarget(entity, action);
        IsFollowingTarget = true;
        return true;
    }

    /// <summary>Null for entities that can't be selected.</summary>
    private TargetActionType? GetClickAction(BaseGameEntity? entity) => entity switch
    {
        BasePlayerCharacterEntity player => player.IsHideOrDead() || player.IsAlly(PlayerCharacterEntity)
            ? TargetActionType.Activate
            : TargetActionType.Attack,
        BaseMonsterCharacterEntity monster when !monster.IsHideOrDead() => TargetActionType.Attack,
        NpcEntity or ItemDropEntity => TargetActionType.Activate,
        HarvestableEntity harvestable when !harvestable.IsDead() => TargetActionType.Attack,
        BuildingEntity { Activatable: true } building when !building.IsDead() => TargetActionType.Activate,
        VehicleEntity vehicle => vehicle.ShouldBeAttackTarget ? TargetActionType.Attack : TargetActionType.Activate,
        _ => null,
    };

    private void WalkTo(Vector3 position)
    {
        HideNpcDialog();
        ClearQueueUsingSkill();
        IsFollowingTarget = false;
        if (!PlayerCharacterEntity!.IsPlayingActionAnimation())
            OnPointClickOnGround(position);
        else if (pointClickInterruptCastingSkill)
            PlayerCharacterEntity.CallServerSkillCastingInterrupt();
    }
}
