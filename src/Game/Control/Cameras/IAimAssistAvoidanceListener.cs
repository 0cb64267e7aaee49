namespace Vantrel.Game.Control;

/// <summary>Filters the hits of a camera's aim assist.</summary>
public interface IAimAssistAvoidanceListener
{
    /// <summary>Whether the camera must not turn towards this.</summary>
    bool AvoidAimAssist(RaycastHit hitInfo);
}
