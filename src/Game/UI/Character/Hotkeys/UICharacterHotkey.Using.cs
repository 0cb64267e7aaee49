namespace Vantrel.Game.UI;

// The slot only passes its binding to the player's controller, which uses the skill or uses or equips the item.
public partial class UICharacterHotkey
{
    /// <summary>A level 0 skill isn't aimed but used at once, so that the player gets the refusal message.</summary>
    private ICustomAimController? AimControls => usingItem is { HasCustomAimControls: true } ? usingItem
        : usingSkill is { IsActive: true, HasCustomAimControls: true } && usingSkillLevel > 0 ? usingSkill : null;

    /// <summary>A hotkey with aim controls is used when aiming ends; a second click cancels the aiming.</summary>
    public void OnClickUse()
    {
        bool wasAimed = UICharacterHotkeys.UsingHotkey == this;
        if (UICharacterHotkeys.UsingHotkey != null)
            UICharacterHotkeys.SetUsingHotkey(null);
        if (wasAimed)
            return;
        if (HasCustomAimControls())
            UICharacterHotkeys.SetUsingHotkey(this);
        else
            Use(null);
    }

    public void Use(Vector3? aimPosition)
    {
        if (Data != null)
            BasePlayerCharacterController.Singleton?.UseHotkey(Data.type, Data.relateId, aimPosition);
    }

    public bool HasCustomAimControls() => AimControls != null;

    /// <param name="axes">The joystick's axes; not needed when aiming with a pointer.</param>
    public Vector3? UpdateAimControls(Vector2 axes) => AimControls?.UpdateAimControls(axes, usingSkillLevel);

    public void FinishAimControls(bool isCancel)
    {
        usingItem?.FinishAimControls(isCancel);
        usingSkill?.FinishAimControls(isCancel);
    }
}
