namespace Vantrel.Game.Control;

/// <summary>From where a shooter's player sees the world.</summary>
public enum ShooterControllerViewMode
{
    /// <summary>Third person, over the shoulder.</summary>
    Tps = 0,

    /// <summary>First person.</summary>
    Fps = 1,
}
