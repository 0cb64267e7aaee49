namespace Vantrel.Game.Control;

// The action buttons. Once an action runs in a frame, the remaining buttons are skipped.
public partial class ShooterPlayerCharacterController
{
    // This frame's fire buttons.
    private bool tempPressAttackRight;
    private bool tempPressAttackLeft;
    private bool tempPressWeaponAbility;

    private bool isLeftHandAttacking;

    /// <summary>An attack or a skill was accepted in this frame.</summary>
    private bool isDoingAction;

    /// <summary>The fire button counts again only after it has been released.</summary>
    private bool mustReleaseFireKey;

    /// <summary>What a tap or a hold of the activate button acts on in this frame.</summary>
    private BaseGameEntity? activationTarget;

    private bool IsPressingAttack => tempPressAttackRight || tempPressAttackLeft;

    public bool GetPrimaryAttackButton() => InputManager.GetButton("Fire1") || InputManager.GetButton("Attack");

    public bool GetPrimaryAttackButtonDown() => InputManager.GetButtonDown("Fire1") || InputManager.GetButtonDown("Attack");

    public bool GetPrimaryAttackButtonUp() => InputManager.GetButtonUp("Fire1") || InputManager.GetButtonUp("Attack");

    public bool GetSecondaryAttackButton() => InputManager.GetButton("Fire2");

    public bool GetSecondaryAttackButtonDown() => InputManager.GetButtonDown("Fire2");

    public bool GetSecondaryAttackButtonUp() => InputManager.GetButtonUp("Fire2");

    /// <summary>The player aims a hotkey with the mouse, whose click then belongs to that hotkey.</summary>
    public bool IsUsingHotkey() => !InputManager.useMobileInputOnNonMobile && UICharacterHotkeys.UsingHotkey != null;

    /// <summary>A queued skill comes first.</summary>
    public void Attack(bool isLeftHand) =>
        isDoingAction = QueueUsingSkill == null && Character.CallServerAttack(isLeftHand);

    /// <summary>Uses the queued skill; a refused one is dropped.</summary>
    public void UseSkill(bool isLeftHand)
    {
        if (QueueUsingSkill is { } queued)
            isDoingAction = RequestUseSkill(queued, isLeftHand);
        ClearQueueUsingSkill();
    }

    /// <summary>While a window or a building preview takes the other buttons.</summary>
    private void UseSkillMeanwhile()
    {
        if (DueSkill != null)
            UseSkill(isLeftHandAttacking);
    }

    public void Activate() => Activate(activationTarget);

    /// <summary>Opens the options of a building.</summary>
    public void HoldActivate()
    {
        if (activationTarget is not BuildingEntity building)
            return;
        TargetEntity = building;
        ShowCurrentBuildingDialog();
    }

    public void ReloadAmmo()
    {
        if (WeaponAbility is { ShouldDeactivateWhenReload: true })
            ForceDeactivateWeaponAbility();
        Interaction_ReloadAmmo();
    }

    private void ReadFireButtons()
    {
        bool isFree = !IsUsingHotkey();
        mustReleaseFireKey |= !isFree;
        tempPressAttackRight = isFree && GetPrimaryAttackButton();
        tempPressAttackLeft = isFree && WeaponAbility == null && leftHandWeapon != null && GetSecondaryAttackButton();
        tempPressWeaponAbility = isFree && WeaponAbility != null && GetSecondaryAttackButtonDown();
        if (IsPressingAttack && !Character.IsAttackingOrUsingSkill)
            isLeftHandAttacking = !tempPressAttackRight;
    }

    private void UpdateInputs_BattleMode()
    {
        if (mustReleaseFireKey)
        {
            tempPressAttackRight = tempPressAttackLeft = false;
            mustReleaseFireKey = IsUsingHotkey() || (isLeftHandAttacking
                ? GetSecondaryAttackButton() && !GetSecondaryAttackButtonUp()
                : GetPrimaryAttackButton() && !GetPrimaryAttackButtonUp());
        }
        activationTarget = IsPressingAttack ? null : FindActivationTarget();
        if (!TryAct())
        {
            SetTargetLookDirectionWhileMoving();
            UpdateOtherButtons();
        }
        mustReleaseFireKey |= tempPressAttackRight && rightHandWeapon?.FireType == FireType.SingleFire
            || tempPressAttackLeft && leftHandWeapon?.FireType == FireType.SingleFire;
        // Not without ammunition: each failed reload request would end the zoom.
        if (!IsPressingAttack && !reloadInput.IsPress && Character.CanReloadEmptyWeapon)
            ReloadAmmo();
    }

    private BaseGameEntity? FindActivationTarget()
    {
        if (activateInput.IsHold)
            return SelectedEntity as BuildingEntity;
        if (!activateInput.IsRelease)
            return null;
        return SelectedEntity switch
        {
            null => warpPortalEntityDetector.warpPortals.FirstOrDefault(),
            BasePlayerCharacterEntity or NpcEntity or BuildingEntity or VehicleEntity or WarpPortalEntity => SelectedEntity,
            _ => null,
        };
    }

    /// <returns>Whether the character acts in this frame, or still does.</returns>
    private bool TryAct()
    {
        bool isActing = Character.IsPlayingAttackOrUseSkillAnimation();
        bool usesSkill = DueSkill != null;
        if (!isActing && !usesSkill && !IsPressingAttack && activationTarget == null)
            return false;
        SetTargetLookDirectionWhileDoingAction();
        if (isActing)
            return true;
        // Before the request, so that the server has turned the character when it arrives.
        UpdateLookAtTarget();
        if (usesSkill)
            UseSkill(isLeftHandAttacking);
        else if (IsPressingAttack)
            Attack(isLeftHandAttacking);
        else if (activateInput.IsHold)
            HoldActivate();
        else
            Activate();
        return true;
    }

    private void UpdateOtherButtons()
    {
        if (tempPressWeaponAbility && IsWeaponAbilityOn)
            DeactivateWeaponAbility();
        else if (tempPressWeaponAbility)
            ActivateWeaponAbility();
        if (pickupItemInput.IsPress && SelectedEntity is ItemDropEntity itemDrop)
        {
            Character.CallServerPickupItem(itemDrop.ObjectId);
            return;
        }
        if (reloadInput.IsPress)
            ReloadAmmo();
        if (exitVehicleInput.IsPress)
            Character.CallServerExitVehicle();
        if (switchEquipWeaponSetInput.IsPress)
            Interaction_SwitchWeapon();
    }
}
