namespace Vantrel.Game.Control;

/// <summary>Whether a controller steers by clicks, by keys, or by both.</summary>
public enum PlayerCharacterControllerMode
{
    PointClick = 0,
    WASD = 1,
    Both = 2,
}
