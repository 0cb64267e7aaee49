namespace Vantrel.Game.Network;

/// <summary>Divides the map into cells, so that players hear only of what is near them.</summary>
public sealed class GridManager : Component // not built yet
{
    public EAxisMode axisMode;

    /// <summary>The plane on which the game is played.</summary>
    public enum EAxisMode
    {
        XZ = 0,
        XY = 1,
    }
}
