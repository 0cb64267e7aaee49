namespace Vantrel.Game.Entities;

/// <summary>An expanding circle or arc that hits each entity once.</summary>
public sealed class WaveDamageEntity : BaseDamageEntity
{
    /// <summary>Seconds for which it is still seen when it has come as far as it goes.</summary>
    public float destroyDelay;

    private readonly HashSet<BaseGameEntity> struck = [];

    /// <summary>The wave is seen on the ground, but reaches as far from here as the attacker has walked up to.</summary>
    private Vector3 origin;
    private float distance;
    private float fov;
    private float speed;
    private double launchTime;
    private bool isDestroying;

    /// <param name="fov">Degrees round the attacker's front.</param>
    /// <param name="speed">Metres a second.</param>
    public void Setup(in Hit hit, float distance, float fov, float speed)
    {
        Setup(hit);
        (this.distance, this.fov, this.speed, launchTime, isDestroying) = (distance, fov, speed, World.RealTime, false);
        origin = hit.Attacker.MeleeDamageTransform.Position;
        struck.Clear();
    }

    protected override void OnFrame()
    {
        if (isDestroying)
            return;
        float reach = Math.Min((float)(World.RealTime - launchTime) * speed, distance);
        var physics = Hit.Attacker.AttackPhysicFunctions;
        int count = physics.OverlapObjects(origin, reach, GameInstance.Singleton.GetDamageableLayerMask(), sort: true);
        for (int i = 0; i < count; i++)
        {
            if (Hit.TryGetHitBox(physics.GetOverlapObject(i), out var hitBox)
                && Hit.Attacker.IsPositionInFov(fov, hitBox.Entity.Transform.Position)
                && struck.Add(hitBox.Entity))
                ApplyDamageTo(hitBox);
        }
        if (reach < distance)
            return;
        isDestroying = true;
        PushBack(destroyDelay);
    }
}
