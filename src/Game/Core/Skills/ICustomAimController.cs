namespace Vantrel.Game.Core;

/// <summary>
/// What the player aims with a marker or a preview of its own before it is used. Runs on the owning client.
/// </summary>
public interface ICustomAimController
{
    bool HasCustomAimControls { get; }

    /// <summary>Moves the marker and answers where it is; none while there is nothing to aim.</summary>
    /// <param name="skillLevel">Of a skill: its reach may grow with it.</param>
    Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel);

    void FinishAimControls(bool isCancel);
}
