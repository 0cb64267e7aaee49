namespace Vantrel.Game.Entities;

/// <summary>Spreads on the ground from where it is let go and hits whoever it reaches, each once.</summary>
public sealed class RingDamageEntity : BaseDamageEntity
{
    /// <summary>Seconds for which it is still seen when it has come as far as it goes.</summary>
    public float destroyDelay;

    private readonly HashSet<BaseGameEntity> struck = [];
    private float distance;
    private float speed;
    private double launchTime;
    private bool isDestroying;

    /// <param name="speed">Metres a second.</param>
    public void Setup(in Hit hit, float distance, float speed)
    {
        Setup(hit);
        (this.distance, this.speed, launchTime, isDestroying) = (distance, speed, World.RealTime, false);
        struck.Clear();
    }

    protected override void OnFrame()
    {
        if (isDestroying)
            return;
        float reach = Math.Min((float)(World.RealTime - launchTime) * speed, distance);
        var physics = Hit.Attacker.AttackPhysicFunctions;
        int count = physics.OverlapObjects(Transform.Position, reach, GameInstance.Singleton.GetDamageableLayerMask(), sort: true);
        for (int i = 0; i < count; i++)
        {
            if (Hit.TryGetHitBox(physics.GetOverlapObject(i), out var hitBox) && struck.Add(hitBox.Entity))
                ApplyDamageTo(hitBox);
        }
        if (reach < distance)
            return;
        isDestroying = true;
        PushBack(destroyDelay);
    }
}
