namespace Vantrel.Game.Entities;

/// <summary>Copies of templates that come back for reuse.</summary>
public static class PoolSystem
{
    /// <summary>Ready and active at its place.</summary>
    public static T? GetInstance<T>(T? template, Vector3 position, Quaternion rotation) where T : class, IPoolDescriptor =>
        null; // not built yet
}
