namespace Vantrel.Game.Entities;

/// <summary>A stretch of the map in which things appear.</summary>
public abstract class GameArea : Component
{
    protected const float GROUND_DETECTION_DISTANCE = 100;
    private const float GROUND_DETECTION_Y_OFFSETS = 3;

    public GameAreaType type;
    public float randomRadius = 5;
    public float squareSizeX;
    public float squareSizeZ;

    private readonly RaycastHit[] findGroundRaycastHits = new RaycastHit[10];

    public virtual int GroundLayerMask => LayerMask.All;

    public Vector3 GetRandomPosition()
    {
        var (reachX, reachZ) = type == GameAreaType.Square
            ? (squareSizeX / 2, squareSizeZ / 2)
            : (randomRadius, randomRadius);
        float x = World.Random.Float(-reachX, reachX);
        float z = World.Random.Float(-reachZ, reachZ);
        if (GameInstance.Singleton.dimensionType == DimensionType.Dimension2D)
            return Transform.Position + new Vector3(x, z, 0);
        var above = Transform.Position + new Vector3(x, GROUND_DETECTION_Y_OFFSETS, z);
        return PhysicUtils.FindGroundedPosition(above, findGroundRaycastHits, GROUND_DETECTION_DISTANCE, GroundLayerMask);
    }
}

public enum GameAreaType
{
    Radius = 0,
    Square = 1,
}
