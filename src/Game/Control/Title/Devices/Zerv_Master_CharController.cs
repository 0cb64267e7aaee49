namespace Vantrel.Game.Control;

/// <summary>
/// Shows the game's own cursor to whoever uses a mouse, and lets a gamepad press the buttons of a point-and-click
/// controller; those that read the gamepad themselves are left unset. The keyboard actions are an alternative to the key
/// settings; a key that is bound in both would count twice.
/// </summary>
public sealed class Zerv_Master_CharController : Component
{
    public int playerId;
    public PlayerCharacterController? externalPlayerController;

    private UsedDevice used;

    public bool inputGamepad => used.IsGamepad;

    public bool inputKeyboard => !used.IsGamepad;

    public void Interaction_Cursor_Toggle()
    {
        var mouse = World.Input.Player(playerId).Mouse;
        mouse.IsEnabled = !mouse.IsEnabled;
    }

    protected override void OnFrame()
    {
        var player = World.Input.Player(playerId);
        used.Update(player, countsSticks: false);
        if (BasePlayerCharacterController.OwningCharacter == null)
            return;
        // As with the keys: while a building is being placed, the same buttons rotate it.
        if (externalPlayerController is { ConstructingBuildingEntity: null } controller && !GenericUtils.IsFocusInputField())
            PressButtons(player, controller);
        if (!used.IsGamepad || player.WentDown("Cursor"))
            Zerv_CursorController.instance?.ActivateCursor();
        else
            Zerv_CursorController.instance?.DeactivateCursor();
    }

    /// <summary>The cursor's UI persists after gameplay ends.</summary>
    protected override void OnDeactivated() => Zerv_CursorController.instance?.DeactivateCursor();

    private void PressButtons(InputPlayer player, PlayerCharacterController controller)
    {
        bool isPadOverScreen = used.IsGamepad && controller.CacheUISceneGameplay?.IsPointerOverUIObject() == true;
        if (used.WentDown(player, "SwitchWeapon", "KB_SwitchWeapon"))
            controller.Interaction_SwitchWeapon();
        if (used.WentDown(player, "Attack", "KB_Attack") && !isPadOverScreen)
            controller.UpdateWASDAttack();
        if (used.WentDown(player, "Reload", "KB_Reload"))
            controller.Interaction_ReloadAmmo();
        if (used.WentDown(player, "Activate", "KB_Activate"))
            controller.Interaction_Activate();
        if (used.WentDown(player, "PickUpItem", "KB_PickUpItem") && !isPadOverScreen)
            controller.Interaction_PickUpItem();
        if (used.WentDown(player, "Sprint", "KB_Sprint"))
            controller.Interaction_Sprint();
        if (used.IsGamepad && player.WentDown("FindEnemy"))
            controller.Interaction_FindEnemy();
    }
}
