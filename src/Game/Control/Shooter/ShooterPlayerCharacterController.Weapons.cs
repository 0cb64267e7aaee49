namespace Vantrel.Game.Control;

// What the held weapons decide: the crosshair, the recoil and the weapon ability.
public partial class ShooterPlayerCharacterController
{
    /// <summary>Its size shows the spread.</summary>
    public RectTransform? crosshairRect;

    /// <summary>Shows the scope of a zoom.</summary>
    public Image? zoomCrosshairImage;

    // Factors of the weapon's recoil.
    public float recoilRateWhileMoving = 1.5f;
    public float recoilRateWhileSprinting = 2;
    public float recoilRateWhileCrouching = 0.5f;
    public float recoilRateWhileCrawling = 0.5f;
    public float recoilRateWhileSwimming = 0.5f;

    private IWeaponItem? rightHandWeapon;
    private IWeaponItem? leftHandWeapon;

    public CrosshairSetting CurrentCrosshairSetting { get; private set; }

    /// <summary>Before it is clamped to the weapon's spread.</summary>
    public Vector2 CurrentCrosshairSize { get; private set; }

    public bool HideCrosshair { get; set; }

    public BaseWeaponAbility? WeaponAbility { get; private set; }

    public WeaponAbilityState WeaponAbilityState { get; private set; }

    public bool ShowZoomCrosshair
    {
        get => zoomCrosshairImage?.SceneObject.IsActive == true;
        set => zoomCrosshairImage?.SceneObject.SetActive(value);
    }

    private bool IsWeaponAbilityOn => WeaponAbilityState is WeaponAbilityState.Activated or WeaponAbilityState.Activating;

    public void InitialZoomCrosshair()
    {
        zoomCrosshairImage?.keepAspect = true;
        zoomCrosshairImage?.pointerTarget = false;
    }

    public void SetZoomCrosshairSprite(Sprite sprite) => zoomCrosshairImage?.sprite = sprite;

    public void ActivateWeaponAbility()
    {
        if (WeaponAbility == null || IsWeaponAbilityOn)
            return;
        WeaponAbility.OnPreActivate();
        WeaponAbilityState = WeaponAbilityState.Activating;
    }

    public void DeactivateWeaponAbility()
    {
        if (WeaponAbility == null || !IsWeaponAbilityOn)
            return;
        WeaponAbility.OnPreDeactivate();
        WeaponAbilityState = WeaponAbilityState.Deactivating;
    }

    public void UpdateActivatedWeaponAbility(float deltaTime)
    {
        if (WeaponAbility != null && WeaponAbilityState is WeaponAbilityState.Activating or WeaponAbilityState.Deactivating)
            WeaponAbilityState = WeaponAbility.UpdateActivation(WeaponAbilityState, deltaTime);
    }

    /// <summary>
    /// Only a right-hand weapon that is held alone has its ability; another weapon with the same one keeps it on.
    /// </summary>
    protected void SetupEquipWeapons(EquipWeapons equipWeapons)
    {
        CurrentCrosshairSetting = Character.GetCrosshairSetting();
        UpdateCrosshair(CurrentCrosshairSetting, -CurrentCrosshairSetting.shrinkPerFrame);
        (rightHandWeapon, leftHandWeapon) = (equipWeapons.GetRightHandWeaponItem(), equipWeapons.GetLeftHandWeaponItem());
        var ability = leftHandWeapon == null ? rightHandWeapon?.WeaponAbility : null;
        if (ability == WeaponAbility)
            return;
        WeaponAbility?.Desetup();
        (WeaponAbility, WeaponAbilityState) = (ability, WeaponAbilityState.Deactivated);
        ability?.Setup(this, equipWeapons.rightHand);
    }

    private void SetupEquipWeapons(byte equipWeaponSet) => SetupEquipWeapons(Character.EquipWeapons);

    private void SetupEquipWeapons(SyncListOperation operation, int index) => SetupEquipWeapons(Character.EquipWeapons);

    private void ForceDeactivateWeaponAbility()
    {
        WeaponAbility?.ForceDeactivated();
        WeaponAbilityState = WeaponAbilityState.Deactivated;
    }

    private void UpdateCrosshair()
    {
        var setting = CurrentCrosshairSetting;
        if (isDoingAction)
            UpdateCrosshair(setting, setting.expandPerFrameWhileAttacking);
        else if ((movementState & (MovementState.Directions | MovementState.IsJump)) != 0)
            UpdateCrosshair(setting, setting.expandPerFrameWhileMoving);
        else
            UpdateCrosshair(setting, -setting.shrinkPerFrame);
    }

    private void UpdateCrosshair(CrosshairSetting setting, float power)
    {
        if (crosshairRect == null)
            return;
        bool isShown = !setting.hidden && !HideCrosshair || ConstructingBuildingEntity != null;
        crosshairRect.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        CurrentCrosshairSize = crosshairRect.sizeDelta + new Vector2(power);
        crosshairRect.sizeDelta = Vector2.Clamp(CurrentCrosshairSize, new(setting.minSpread), new(setting.maxSpread));
    }

    private void OnAttackRoutine(
        bool isLeftHand, CharacterItem? weapon, int hitIndex, DamageInfo damageInfo,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition, int randomSeed) => UpdateRecoil();

    /// <summary>Kicks the view upwards.</summary>
    private void UpdateRecoil()
    {
        bool isMoving = (movementState & MovementState.Directions) != 0;
        float rate = (isMoving, extraMovementState) switch
        {
            (false, ExtraMovementState.IsCrouching) => recoilRateWhileCrouching,
            (false, ExtraMovementState.IsCrawling) => recoilRateWhileCrawling,
            (false, _) => 1,
            _ when Character.MovementState.Has(MovementState.IsUnderWater) => recoilRateWhileSwimming,
            (true, ExtraMovementState.IsSprinting) => recoilRateWhileSprinting,
            _ => recoilRateWhileMoving,
        };
        CameraControls.XRotationVelocity += CurrentCrosshairSetting.recoil * rate;
    }
}
