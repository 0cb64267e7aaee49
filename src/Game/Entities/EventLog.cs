namespace Vantrel.Game.Entities;

/// <summary>Writes into the log what happens to an entity, as an example of an extension that listens to one.</summary>
internal static class EventLog
{
    /// <summary>From its creation on.</summary>
    public static void Follow(DamageableEntity entity)
    {
        Write(entity, "OnCreate");
        entity.onStart += () => Write(entity, "OnStart");
        entity.onEnable += () => Write(entity, "OnEnable");
        entity.onDisable += () => Write(entity, "OnDisable");
        entity.onUpdate += () => Write(entity, "OnUpdate");
        entity.onSetup += () => Write(entity, "OnSetup");
        entity.onSetupNetElements += () => Write(entity, "OnSetupNetElements");
        entity.onNetworkDestroy += reason => Write(entity, "OnNetworkDestroy", (int)reason);
        entity.onReceiveDamage += (fromPosition, attacker, damageAmounts, weapon, skill, skillLevel) => Write(
            entity, "OnReceiveDamage", fromPosition, attacker,
            GameDataHelpers.GetSumDamages(damageAmounts), Debuff(skill), skillLevel);
        entity.onReceivedDamage += (fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel) => Write(
            entity, "OnReceivedDamage", fromPosition, attacker, combatAmountType, damage, Debuff(skill), skillLevel);
    }

    public static void Write(DamageableEntity entity, string step, params object?[] values) =>
        Log.Info(entity, $"[{entity.SceneObject.Name}] {entity.GetType().Name}.{step}({string.Join(", ", values)})");

    private static string Debuff(BaseSkill? skill) => skill?.Title ?? "No Debuff";
}
