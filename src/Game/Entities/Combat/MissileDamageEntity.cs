namespace Vantrel.Game.Entities;

/// <summary>A missile that flies until it hits something or reaches its range, and may explode there.</summary>
public class MissileDamageEntity : BaseDamageEntity
{
    private const float LEAST_DURATION = 0.1f;

    /// <summary>Seconds for which it is still seen after its end.</summary>
    public float destroyDelay;
    public ContentEvent onExploded = new();
    public ContentEvent onDestroy = new();

    /// <summary>Explosion radius; at 0 only the direct target is damaged.</summary>
    public float explodeDistance;

    protected float missileSpeed;
    protected DamageableEntity? lockingTarget;
    protected bool isExploded;

    /// <summary>It has ended, and nothing can stop it any more.</summary>
    protected bool destroying;

    private double missileEnd;

    private Vector3 Direction =>
        GameInstance.Singleton.dimensionType == DimensionType.Dimension2D ? -Transform.Up : Transform.Forward;

    /// <param name="lockingTarget">It flies through all others.</param>
    public virtual void Setup(in Hit hit, float missileDistance, float missileSpeed, DamageableEntity? lockingTarget)
    {
        Setup(hit);
        this.missileSpeed = missileSpeed;
        this.lockingTarget = lockingTarget;
        (isExploded, destroying) = (false, false);
        if (missileDistance <= 0 && missileSpeed <= 0)
            End(explodes: true);
        else
            missileEnd = World.RealTime + missileDistance / missileSpeed + LEAST_DURATION;
    }

    protected override void OnFrame()
    {
        if (!destroying && World.RealTime >= missileEnd)
            End(explodes: true);
    }

    /// <summary>Raycasts along the step first, or it would tunnel through thin walls.</summary>
    protected override void OnPhysicsStep()
    {
        if (isExploded)
            return;
        var direction = Direction;
        float distance = missileSpeed * World.DeltaTime;
        var physics = Hit.Attacker.AttackPhysicFunctions;
        bool hadEnded = destroying;
        int count = hadEnded ? 0 : physics.Raycast(Transform.Position, direction, distance, -1);
        for (int i = 0; i < count && !destroying; i++)
            TriggerEnter(physics.GetRaycastColliderSceneObject(i), physics.GetRaycastPoint(i));
        // In the step of its hit it stays at the point of the hit.
        if (destroying == hadEnded)
            Transform.Position += direction * distance;
    }

    protected override void OnZoneEnter(Collider other) => TriggerEnter(other.SceneObject, Transform.Position);

    protected override void OnZoneEnter2D(Collider2D other) => TriggerEnter(other.SceneObject, Transform.Position);

    protected override void OnPushBack()
    {
        onDestroy.Invoke();
        base.OnPushBack();
    }

    protected virtual void TriggerEnter(SceneObject other, Vector3 point)
    {
        if (destroying
            || other.Layer is BuiltInLayers.TRANSPARENT_EFFECTS or BuiltInLayers.IGNORE_RAYCAST or BuiltInLayers.WATER
            || other == Hit.Attacker.SceneObject || Hit.Passes(other, point, Direction))
            return;
        bool isTarget = FindTargetHitBox(other, isShot: true, out var target);
        if (!isTarget && IsPassed(other.Layer))
            return;
        Transform.Position = point;
        if (isTarget && explodeDistance <= 0)
            ApplyDamageTo(target);
        End(explodes: explodeDistance > 0);
    }

    private static bool IsPassed(int layer)
    {
        var game = GameInstance.Singleton;
        return layer == game.characterLayer || game.IgnoreRaycastLayersValues.Contains(layer);
    }

    protected virtual bool FindTargetHitBox(SceneObject other, bool isShot, out DamageableHitBox? target) =>
        Hit.TryGetHitBox(other, out target, isShot) && (lockingTarget == null || target.Entity == lockingTarget);

    /// <param name="explodes">False: it flies on, harmless, until it is back in its pool.</param>
    private void End(bool explodes)
    {
        destroying = true;
        if (explodes)
            Explode();
        PushBack(destroyDelay);
    }

    /// <summary>Damages each hit box in range, so an entity with several takes more.</summary>
    protected virtual void Explode()
    {
        isExploded = true;
        if (explodeDistance <= 0)
            return;
        onExploded.Invoke();
        if (Hit.Attacker.IsServer)
            ExplodeApplyDamage();
    }

    protected virtual void ExplodeApplyDamage()
    {
        var physics = Hit.Attacker.AttackPhysicFunctions;
        int count = physics.OverlapObjects(Transform.Position, explodeDistance, -1);
        for (int i = 0; i < count; i++)
            FindAndApplyDamage(physics.GetOverlapObject(i));
    }

    protected virtual void FindAndApplyDamage(SceneObject other)
    {
        if (FindTargetHitBox(other, isShot: false, out var target))
            ApplyDamageTo(target);
    }
}
