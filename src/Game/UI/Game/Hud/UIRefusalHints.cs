namespace Vantrel.Game.UI;

/// <summary>Explains what the rules refuse without a game message, while the player is about to try it.</summary>
public sealed class UIRefusalHints : Component
{
    /// <summary>Seconds that a hint stays after its cause has gone, so that it can be read.</summary>
    private const double LINGER = 3;

    /// <summary>While the preview of a building follows the pointer.</summary>
    public SceneObject? placingSign;

    /// <summary>For a LAN guest at a portal or a ferry to another map: only the host changes it.</summary>
    public SceneObject? guestSign;
    public UINpcDialog? npcDialog;

    /// <summary>While an attack keeps the player from changing its equipment, by key or in one of these panels.</summary>
    public SceneObject? busySign;
    public List<SceneObject> equipPanels = [];

    private double guestUntil;
    private double busyUntil;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.Singleton is not { PlayerCharacterEntity: { } player } controller)
            return;
        placingSign?.SetActive(controller.ConstructingBuildingEntity != null && UICharacterHotkeys.UsingHotkey != null);
        if (!player.IsServer && BaseGameNetworkManager.Singleton is LanRpgNetworkManager && WantsToTravel(controller))
            guestUntil = World.Time + LINGER;
        if (player.IsAttackingOrUsingSkill
            && (InputManager.GetButtonDown("SwitchEquipWeaponSet") || equipPanels.Exists(static panel => panel.IsActive)))
            busyUntil = World.Time + LINGER;
        busyUntil = Math.Max(busyUntil, controller.GearRefusalTime + LINGER);
        guestSign?.SetActive(World.Time < guestUntil);
        busySign?.SetActive(World.Time < busyUntil);
    }

    private bool WantsToTravel(BasePlayerCharacterController controller) =>
        controller.PortalsInReach.Exists(static portal => portal.LeadsToAnotherMap)
        || npcDialog is { Data: NpcDialog { type: NpcDialogType.Warp } page } && npcDialog.IsVisible()
            && page.warpMap != BaseGameNetworkManager.Singleton.CurrentMapInfo;
}
