namespace Vantrel.Game.UI;

// The slot only hands over what is bound to it: the player's controller makes a skill, a meal or a change of clothes of it.
public partial class UICharacterHotkey
{
    /// <summary>Level 0 is used at once, so that the player hears why it doesn't work.</summary>
    private ICustomAimController? AimControls => usingItem is { HasCustomAimControls: true } ? usingItem
        : usingSkill is { IsActive: true, HasCustomAimControls: true } && usingSkillLevel > 0 ? usingSkill : null;

    /// <summary>What has to be aimed is used when the aiming ends; a second click stops it.</summary>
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

    /// <param name="axes">Of a stick; with a pointer they aren't needed.</param>
    public Vector3? UpdateAimControls(Vector2 axes) => AimControls?.UpdateAimControls(axes, usingSkillLevel);

    public void FinishAimControls(bool isCancel)
    {
        usingItem?.FinishAimControls(isCancel);
        usingSkill?.FinishAimControls(isCancel);
    }
}
