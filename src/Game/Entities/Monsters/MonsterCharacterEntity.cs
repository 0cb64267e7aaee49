namespace Vantrel.Game.Entities;

/// <summary>A monster of the 3D world. It can write into the log what happens to it, as an example of an extension.</summary>
public class MonsterCharacterEntity : BaseMonsterCharacterEntity
{
    [Authored] private bool writeAddonLog;

    [DevExtMethods("OnCreate")]
    private void LogEvents()
    {
        if (!writeAddonLog)
            return;
        Write("OnCreate");
        onStart += () => Write("OnStart");
        onEnable += () => Write("OnEnable");
        onDisable += () => Write("OnDisable");
        onUpdate += () => Write("OnUpdate");
        onSetup += () => Write("OnSetup");
        onSetupNetElements += () => Write("OnSetupNetElements");
        onNetworkDestroy += reason => Write("OnNetworkDestroy", (int)reason);
        onReceiveDamage += (fromPosition, attacker, damageAmounts, weapon, skill, skillLevel) => Write(
            "OnReceiveDamage", fromPosition, attacker, GameDataHelpers.GetSumDamages(damageAmounts), Debuff(skill), skillLevel);
        onReceivedDamage += (fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel) => Write(
            "OnReceivedDamage", fromPosition, attacker, combatAmountType, damage, Debuff(skill), skillLevel);
    }

    [DevExtMethods("OnDestroyed")]
    private void LogEnd()
    {
        if (writeAddonLog)
            Write("OnDestroyed");
    }

    private static string Debuff(BaseSkill? skill) => skill?.Title ?? "No Debuff";

    private void Write(string step, params object?[] values) =>
        Log.Info(this, $"[{SceneObject.Name}] MonsterCharacterEntity.{step}({string.Join(", ", values)})");
}

/// <summary>A monster of the painted world.</summary>
public sealed class MonsterCharacterEntity2D : BaseMonsterCharacterEntity;
