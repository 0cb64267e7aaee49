namespace Vantrel.Game.Control;

/// <summary>
/// Lets a gamepad press the controller's buttons. The actions for the keyboard are there for whoever binds them instead of the
/// key settings; bound both ways, each key would count twice.
/// </summary>
public sealed class Zerv_Master_CharController : Component
{
    public int playerId;
    public PlayerCharacterController? externalPlayerController;

    private UsedDevice used;

    public void Interaction_Cursor_Toggle()
    {
        var mouse = World.Input.Player(playerId).Mouse;
        mouse.IsEnabled = !mouse.IsEnabled;
    }

    protected override void OnFrame()
    {
        var player = World.Input.Player(playerId);
        used.Update(player, countsSticks: false);
        if (externalPlayerController is not { PlayerCharacterEntity: { } character } controller || !character.IsAlive())
            return;
        string kind = used.IsGamepad ? "" : "KB_";
        bool isOverScreen = controller.CacheUISceneGameplay?.IsPointerOverUIObject() == true;
        if (player.WentDown(kind + "SwitchWeapon"))
            controller.Interaction_SwitchWeapon();
        if (player.WentDown(kind + "Attack") && !isOverScreen)
            controller.UpdateWASDAttack();
        if (player.WentDown(kind + "Reload"))
            controller.Interaction_ReloadAmmo();
        if (player.WentDown(kind + "Activate"))
            controller.Interaction_Activate();
        if (player.WentDown(kind + "PickUpItem") && !(used.IsGamepad && isOverScreen))
            controller.Interaction_PickUpItem();
        if (player.WentDown(kind + "Sprint"))
            controller.Interaction_Sprint();
        if (used.IsGamepad && player.WentDown("FindEnemy"))
            controller.Interaction_FindEnemy();
        if (!used.IsGamepad || player.WentDown("Cursor"))
            Zerv_CursorController.instance?.ActivateCursor();
        else
            Zerv_CursorController.instance?.DeactivateCursor();
    }
}
