namespace Vantrel.Game.UI;

// Some skills and items are aimed before use: with the pointer until a click, or with a joystick over the slot until it
// is released. Controllers ignore input meanwhile.
public partial class UICharacterHotkeys
{
    /// <summary>Copied over each slot that is aimed by touch.</summary>
    public MobileMovementJoystick? hotkeyAimJoyStickTemplate;

    /// <summary>Releasing a joystick here cancels the use. Shown while one is dragged.</summary>
    public RectTransform? hotkeyCancelArea;

    /// <summary>The hotkey that is being aimed.</summary>
    public static UICharacterHotkey? UsingHotkey
    {
        get => Aim.Slot;
        set => Aim.Slot = value;
    }

    public static Vector3? HotkeyAimPosition
    {
        get => Aim.Position;
        set => Aim.Position = value;
    }

    /// <summary>The hidden slot for skills and items that aren't on a bar. Recreated after its scene is unloaded.</summary>
    public static UICharacterHotkey OtherHotkey
    {
        get
        {
            if (!Aim.OtherHotkey.IsAlive())
            {
                Aim.OtherHotkey = new SceneObject("_OtherHotkey").Add<UICharacterHotkey>();
                Aim.OtherHotkey.Transform.LocalScale = Vector3.Zero;
            }
            return Aim.OtherHotkey;
        }
    }

    private static HotkeyAim Aim => World.Current.Get<HotkeyAim>();

    /// <summary>Cancels what was aimed before. Nothing happens while a stick is held.</summary>
    public static void SetUsingHotkey(UICharacterHotkey? hotkey)
    {
        if (IsAnyHotkeyJoyStickDragging())
            return;
        FinishHotkeyAimControls(isCancel: true);
        Aim.Slot = hotkey;
    }

    public static void FinishHotkeyAimControls(bool isCancel)
    {
        if (Aim.Slot is { } slot)
        {
            slot.FinishAimControls(isCancel);
            if (!isCancel)
                slot.Use(Aim.Position);
        }
        (Aim.Slot, Aim.Position) = (null, null);
    }

    /// <summary>Destroyed joysticks are removed automatically.</summary>
    public static void RegisterHotkeyJoystick(IHotkeyJoystickEventHandler hotkeyJoystick)
    {
        if (!Aim.Joysticks.Contains(hotkeyJoystick))
            Aim.Joysticks.Add(hotkeyJoystick);
    }

    public static bool IsAnyHotkeyJoyStickDragging() => Aim.Joysticks.Exists(static joystick => joystick.IsDragging);

    /// <summary>Uses a skill or item that isn't on a bar as if it were.</summary>
    public static void SetupAndUseOtherHotkey(HotkeyType type, string relateId)
    {
        // A second use of the same cancels. Another takes effect, once the slot's present one has been cancelled.
        if (UsingHotkey == OtherHotkey && (OtherHotkey.Data?.type, OtherHotkey.Data?.relateId) != (type, relateId))
            SetUsingHotkey(null);
        OtherHotkey.Data = new CharacterHotkey { type = type, relateId = relateId };
        OtherHotkey.OnClickUse();
    }

    public void UpdateHotkeyInputs() => AimAtPointer(Vector2.Zero);

    public void UpdateHotkeyMobileInputs()
    {
        var joysticks = Aim.Joysticks;
        joysticks.RemoveAll(static joystick => joystick is Component component && !component.IsAlive());
        for (int i = 0; i < joysticks.Count; i++)
        {
            joysticks[i].UpdateEvent();
            if (Aim.Slot != null && Aim.Slot == joysticks[i].UICharacterHotkey)
                Aim.Position = joysticks[i].AimPosition;
        }
        bool isDragging = IsAnyHotkeyJoyStickDragging();
        hotkeyCancelArea?.SceneObject.SetActive(isDragging);
        // Items used from the inventory have no joystick: the tap's offset from the screen's centre serves as the axes.
        if (!isDragging)
            AimAtPointer((World.Input.Pointer - World.ScreenSize / 2) / (World.ScreenSize.Y / 2));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        hotkeyAimJoyStickTemplate?.SceneObject.SetActive(false);
    }

    /// <summary>Runs after the controllers, or the click that ends the aiming would also move the character.</summary>
    protected override void OnAfterFrame()
    {
        if (InputManager.useMobileInputOnNonMobile)
            UpdateHotkeyMobileInputs();
        else
            UpdateHotkeyInputs();
    }

    private void AimAtPointer(Vector2 axes)
    {
        if (Aim.Slot is not { } slot)
            return;
        Aim.Position = slot.UpdateAimControls(axes);
        if (World.Input.WentDown(KeyCode.Mouse0) && !IsPointerOverScreen())
            FinishHotkeyAimControls(isCancel: false);
    }

    /// <summary>A click on a window isn't meant for the world behind it. A locked cursor points at the crosshair.</summary>
    private bool IsPointerOverScreen() =>
        !World.Input.IsCursorLocked && BaseUISceneGameplay.Singleton?.IsPointerOverUIObject() == true;
}
