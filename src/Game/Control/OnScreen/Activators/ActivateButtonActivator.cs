namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player could talk to, open or use something. Vehicles and portals don't count.</summary>
public class ActivateButtonActivator : BaseActionActivator
{
    internal static bool DetectsActivatable =>
        (BasePlayerCharacterController.Singleton as BaseCursorCharacterController)?.ActivatableEntityDetector
            is { Players.Count: > 0 } or { Npcs.Count: > 0 } or { Buildings.Count: > 0 };

    protected override bool IsPossible => DetectsActivatable;
}
