namespace Vantrel.Game.Core;

/// <summary>
/// A skill or item that the player aims with a marker or a preview before using it. Runs on the owning client.
/// </summary>
public interface ICustomAimController
{
    bool HasCustomAimControls { get; }

    /// <summary>Moves the marker and returns its position; null while there is nothing to aim.</summary>
    /// <param name="skillLevel">Of a skill: its reach may grow with it.</param>
    Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel);

    void FinishAimControls(bool isCancel);
}
