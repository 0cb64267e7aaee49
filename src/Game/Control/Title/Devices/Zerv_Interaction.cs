namespace Vantrel.Game.Control;

/// <summary>Shows the player that a key would do something here.</summary>
public abstract class Zerv_Interaction : Component
{
    public List<SceneObject> activateObjects = [];

    protected abstract bool CanActivate(PlayerCharacterController controller);

    protected override void OnAfterFrame()
    {
        bool canActivate = BasePlayerCharacterController.Singleton is PlayerCharacterController controller && CanActivate(controller);
        foreach (var shown in activateObjects)
            shown.SetActive(canActivate);
    }
}

public sealed class Zerv_Interaction_Activate : Zerv_Interaction
{
    protected override bool CanActivate(PlayerCharacterController controller) =>
        controller.ActivatableEntityDetector is { Players.Count: > 0 } or { Npcs.Count: > 0 } or { Buildings.Count: > 0 }
        || controller is { ActivatableEntityDetector.Vehicles.Count: > 0, PlayerCharacterEntity.IsRiding: false };
}

public sealed class Zerv_Interaction_Pickup : Zerv_Interaction
{
    protected override bool CanActivate(PlayerCharacterController controller) =>
        controller.ItemDropEntityDetector.ItemDrops.Count > 0;
}
