namespace Vantrel.Game.Control;

/// <summary>HUD warnings: the weapon is empty, or an attack was blocked or missed.</summary>
public sealed class Zerv_HUD_Warning : Component
{
    private const double POP_UP_DURATION = 2;

    // For the keyboard and for the gamepad.
    public SceneObject? reloadPanel_KB;
    public SceneObject? reloadPanel_GP;

    /// <summary>While a weapon is empty and there is nothing to reload it with.</summary>
    public SceneObject? noAmmoPanel;
    public SceneObject? icon_BlockDamage_HUD;
    public SceneObject? icon_MissDamage_HUD;

    /// <summary>The newest one; null when the HUD has none.</summary>
    public static Zerv_HUD_Warning? instance => World.Current.Singleton<Zerv_HUD_Warning>();

    public void ActivateReloadWarning() => ShowReloadWarning(true);

    public void DeactivateReloadWarning() => ShowReloadWarning(false);

    public void BlockDamage_HUD() => PopUp(this, icon_BlockDamage_HUD);

    public void MissDamage_HUD() => PopUp(this, icon_MissDamage_HUD);

    /// <summary>Each call starts its own hide timer; a later call doesn't extend an earlier one.</summary>
    internal static void PopUp(Component owner, SceneObject? icon)
    {
        icon?.SetActive(true);
        owner.World.CallLater(owner, POP_UP_DURATION, () => icon?.SetActive(false));
    }

    protected override void OnCreate() => World.TakeOverSingleton(this);

    private void ShowReloadWarning(bool isShown)
    {
        reloadPanel_KB?.SetActive(isShown);
        reloadPanel_GP?.SetActive(isShown);
    }
}
