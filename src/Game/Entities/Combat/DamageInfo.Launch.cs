namespace Vantrel.Game.Entities;

// Launching a hit. Every peer does it with the same arguments and finds the same targets.
public sealed partial class DamageInfo
{
    /// <summary>
    /// Metres. A monster stops as soon as its victim's nearest side is in range, but the ray goes to the middle and meets
    /// him later, most of all when he stands on a wall.
    /// </summary>
    private const float RAY_MARGIN = 0.5f;

    /// <param name="stagger">Degrees by which the shot goes astray.</param>
    public void LaunchDamageEntity(
        BaseCharacterEntity attacker,
        bool isLeftHand,
        CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        BaseSkill? skill,
        short skillLevel,
        Vector3 aimPosition,
        Vector3 stagger)
    {
        int pierceCount = pierceThroughEntities;
        LaunchDamageEntity(
            new Hit(attacker, weapon, damageAmounts, skill, skillLevel), isLeftHand, aimPosition, stagger, ref pierceCount);
    }

    /// <param name="pierceCount">How many rays may still go through, where several shots share that.</param>
    public void LaunchDamageEntity(
        in Hit hit, bool isLeftHand, Vector3 aimPosition, Vector3 stagger, ref int pierceCount)
    {
        var attacker = hit.Attacker;
        if (damageType == DamageType.Custom)
        {
            customDamageInfo?.LaunchDamageEntity(
                attacker, isLeftHand, hit.Weapon, hit.DamageAmounts, hit.Skill, hit.SkillLevel, aimPosition, stagger);
            return;
        }
        if (damageType == DamageType.Melee)
        {
            LaunchBlow(hit);
            return;
        }
        GetDamagePositionAndRotation(
            attacker, isLeftHand, true, aimPosition, stagger, out var seenAt, out _, out var seenRotation);
        GetDamagePositionAndRotation(
            attacker, isLeftHand, false, aimPosition, stagger, out var position, out var direction, out var rotation);
        if (damageType == DamageType.Missile)
        {
            var lockingTarget = hitOnlySelectedTarget ? attacker.GetTargetEntity() as DamageableEntity : null;
            const int MASK = ~(1 << BuiltInLayers.IGNORE_RAYCAST);
            var physics = attacker.AttackPhysicFunctions;
            float reach = Vector3.Distance(position, seenAt);
            // A bow may reach through a wall, into the ground or past a foe. Twice as far, since small foes are beneath it.
            if (physics.Raycast(position, seenAt - position, reach, MASK & ~GameInstance.Singleton.characterLayer.Mask) > 0
                || physics.Raycast(position, direction, 2 * reach, MASK) > 0)
                (seenAt, seenRotation) = (position, rotation);
            PoolSystem.GetInstance(missileDamageEntity, seenAt, seenRotation)
                ?.Setup(hit, missileDistance, missileSpeed, lockingTarget);
            return;
        }
        if (LaunchRay(hit, position, direction, ref pierceCount) is { } distance && attacker.IsClient)
            PoolSystem.GetInstance(projectileEffect, seenAt, seenRotation)?.Setup(distance, missileSpeed);
    }

    /// <param name="forEffect">Where it is seen instead of where it hits.</param>
    public void GetDamagePositionAndRotation(
        BaseCharacterEntity attacker,
        bool isLeftHand,
        bool forEffect,
        Vector3 aimPosition,
        Vector3 stagger,
        out Vector3 position,
        out Vector3 direction,
        out Quaternion rotation)
    {
        var start = forEffect ? GetDamageEffectTransform(attacker, isLeftHand) : GetDamageTransform(attacker, isLeftHand);
        position = (start ?? attacker.Transform).Position;
        if (GameInstance.Singleton.dimensionType == DimensionType.Dimension2D)
        {
            // 2D missiles fly along their local down axis.
            direction = new Vector3(attacker.Direction2D, 0);
            rotation = MathEx.Euler(0, 0, float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X)) + 90);
            return;
        }
        rotation = MathEx.Euler(MathEx.ToEuler(MathEx.LookRotation(aimPosition - position)) + stagger);
        direction = Vector3.Transform(Vector3.UnitZ, rotation);
    }

    /// <summary>Hits all targets in the arc, or only the selected one; if that is out of reach, the farthest.</summary>
    private void LaunchBlow(in Hit hit)
    {
        var attacker = hit.Attacker;
        var physics = attacker.AttackPhysicFunctions;
        var struck = StruckEntities;
        var selected = hitOnlySelectedTarget ? attacker.GetTargetEntity() : null;
        DamageableHitBox? only = null;
        int count = physics.OverlapObjects(
            attacker.MeleeDamageTransform.Position, hitDistance,
            GameInstance.Singleton.GetDamageableLayerMask(), sort: true);
        for (int i = 0; i < count && (only == null || only.Entity != selected); i++)
        {
            if (!hit.TryGetHitBox(physics.GetOverlapObject(i), out var hitBox) || !struck.Add(hitBox.Entity)
                || !attacker.IsPositionInFov(hitFov, hitBox.Entity.Transform.Position))
                continue;
            if (hitOnlySelectedTarget)
                only = hitBox;
            else
                hit.Strike(hitBox, attacker.Transform.Position);
        }
        if (only != null)
            hit.Strike(only, attacker.Transform.Position);
    }

    /// <returns>How far the shot is seen to fly; none when water or the like swallows it.</returns>
    private float? LaunchRay(in Hit hit, Vector3 position, Vector3 direction, ref int pierceCount)
    {
        var physics = hit.Attacker.AttackPhysicFunctions;
        var struck = StruckEntities;
        float distance = missileDistance;
        int count = physics.Raycast(
            position, direction, missileDistance + RAY_MARGIN, ~(1 << BuiltInLayers.IGNORE_RAYCAST));
        for (int i = 0; i < count; i++)
        {
            var found = physics.GetRaycastColliderSceneObject(i);
            if (found.Layer is BuiltInLayers.TRANSPARENT_EFFECTS or BuiltInLayers.WATER)
                return null;
            if (hit.Passes(found, physics.GetRaycastPoint(i), direction))
                continue;
            distance = Math.Min(distance, physics.GetRaycastDistance(i));
            if (found.Get<DamageableHitBox>() == null && !GameInstance.Singleton.IsDamageableLayer(found.Layer))
                break;
            if (!hit.TryGetHitBox(found, out var hitBox, isShot: true))
            {
                // A wall stops the shots that can't harm it, too.
                if (found.Layer == GameInstance.Singleton.buildingLayer)
                    break;
                continue;
            }
            if (!struck.Add(hitBox.Entity))
                continue;
            hit.Strike(hitBox, hit.Attacker.Transform.Position);
            if (hit.Attacker.IsClient)
                ShowImpact(found.Tag, physics.GetRaycastPoint(i), physics.GetRaycastNormal(i));
            if (pierceCount == 0)
                break;
            pierceCount--;
        }
        return distance;
    }

    private void ShowImpact(string tag, Vector3 point, Vector3 normal) =>
        PoolSystem.GetInstance(impactEffects?.TryGetEffect(tag), point, MathEx.LookRotation(Vector3.UnitY, normal));

    /// <summary>Each entity is hit once, however many of its hit boxes are found.</summary>
    private static HashSet<BaseGameEntity> StruckEntities
    {
        get
        {
            var struck = World.Current.Get<SearchBuffers>().Struck;
            struck.Clear();
            return struck;
        }
    }
}
