namespace Vantrel.Game.Entities;

/// <summary>The entities inside an area, each once, and the interval timer. Uses real time.</summary>
internal sealed class AreaReceivers<T> where T : class, IGameEntity
{
    private readonly Dictionary<uint, T> receivers = [];
    private float applyDuration;
    private double lastAppliedTime;

    /// <param name="applyDuration">Seconds from one time to the next, and to the first.</param>
    public void Start(World world, float applyDuration) =>
        (this.applyDuration, lastAppliedTime) = (applyDuration, world.RealTime);

    public void Enter(T? receiver)
    {
        if (receiver != null)
            receivers.TryAdd(receiver.GetObjectId(), receiver);
    }

    public void Exit(IGameEntity? receiver) => receivers.Remove(receiver.GetObjectId());

    public void Update(World world, Action<T> apply)
    {
        if (world.RealTime - lastAppliedTime < applyDuration)
            return;
        lastAppliedTime = world.RealTime;
        foreach (var receiver in receivers.Values)
        {
            if (receiver.IsAlive())
                apply(receiver);
        }
    }

    /// <summary>Before the area is reused from its pool.</summary>
    public void Clear() => receivers.Clear();
}
