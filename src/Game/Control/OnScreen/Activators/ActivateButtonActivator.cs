namespace Vantrel.Game.Control;

/// <summary>
/// Shows its objects while the local player can activate a player, an NPC or a building. Vehicles don't count.
/// </summary>
public class ActivateButtonActivator : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.Singleton switch
    {
        BaseCursorCharacterController cursor => DetectsActivatable(cursor),
        ShooterPlayerCharacterController shooter =>
            shooter.SelectedEntity is BasePlayerCharacterEntity or NpcEntity or BuildingEntity,
        _ => false,
    };

    internal static bool DetectsActivatable(BaseCursorCharacterController controller) =>
        controller.ActivatableEntityDetector is { players.Count: > 0 } or { npcs.Count: > 0 } or { buildings.Count: > 0 };
}
