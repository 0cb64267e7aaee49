namespace Vantrel.Game.UI;

// Some skills and things are aimed before they are used: with the pointer, until a click, or with a stick over the slot, until it
// is let go. Controllers keep still meanwhile.
public partial class UICharacterHotkeys
{
    /// <summary>Copied over each slot that is aimed by touch.</summary>
    public MobileMovementJoystick? hotkeyAimJoyStickTemplate;

    /// <summary>Letting a stick go here uses nothing. Seen while one is held.</summary>
    public RectTransform? hotkeyCancelArea;

    /// <summary>The one that the player aims at present.</summary>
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

    /// <summary>The hidden slot that uses what isn't on any bar. Made anew when its scene has gone.</summary>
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

    /// <summary>What was destroyed is forgotten by itself.</summary>
    public static void RegisterHotkeyJoystick(IHotkeyJoystickEventHandler hotkeyJoystick)
    {
        if (!Aim.Joysticks.Contains(hotkeyJoystick))
            Aim.Joysticks.Add(hotkeyJoystick);
    }

    public static bool IsAnyHotkeyJoyStickDragging() => Aim.Joysticks.Exists(static joystick => joystick.IsDragging);

    /// <summary>Uses what isn't on any bar just as if it were.</summary>
    public static void SetupAndUseOtherHotkey(HotkeyType type, string relateId)
    {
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
        // What is used from the bag has no stick. A tap aims it, as far from the character as it is from the screen's
        // middle.
        if (!isDragging)
            AimAtPointer((World.Input.Pointer - World.ScreenSize / 2) / (World.ScreenSize.Y / 2));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        hotkeyAimJoyStickTemplate?.SceneObject.SetActive(false);
    }

    /// <summary>After the controllers, or the click that ends the aiming would also send the character there.</summary>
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
        if (World.Input.WentDown(KeyCode.Mouse0))
            FinishHotkeyAimControls(isCancel: false);
    }
}
