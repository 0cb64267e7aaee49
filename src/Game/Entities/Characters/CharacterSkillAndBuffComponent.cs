using System.Runtime.CompilerServices;

namespace Vantrel.Game.Entities;

/// <summary>
/// Counts down what a character has for a while: summons, cool-downs, locked items and buffs, and lets the buffs work.
/// On the server.
/// </summary>
public class CharacterSkillAndBuffComponent : BaseGameEntityComponent<BaseCharacterEntity>
{
    private const float SKILL_BUFF_UPDATE_DURATION = 0.5f;

    /// <summary>Fractional amounts per buff applier, released with the applier.</summary>
    private readonly ConditionalWeakTable<IGameEntity, CharacterRecoveryData> recoveryBuffs = [];
    private readonly CharacterRecoveryData nonApplierRecoveryBuff = new();
    private float updatingTime;

    public override void EntityUpdate()
    {
        if (!IsServer || CacheEntity.IsRecaching || CacheEntity.IsDead())
            return;
        updatingTime += World.RealDelta;
        if (updatingTime < SKILL_BUFF_UPDATE_DURATION)
            return;
        float deltaTime = updatingTime;
        updatingTime = 0;
        UpdateSummons(deltaTime);
        UpdateSkillUsages(deltaTime);
        UpdateItemLocks(deltaTime);
        UpdateBuffs(deltaTime);
    }

    private void UpdateSummons(float deltaTime)
    {
        var summons = CacheEntity.Summons;
        for (int i = summons.Count - 1; i >= 0; i--)
        {
            var summon = summons[i];
            if (summon.ShouldRemove())
            {
                summons.RemoveAt(i);
                summon.UnSummon(CacheEntity);
                continue;
            }
            summon.OnFrame(deltaTime);
            summons[i] = summon;
        }
    }

    private void UpdateSkillUsages(float deltaTime)
    {
        var skillUsages = CacheEntity.SkillUsages;
        for (int i = skillUsages.Count - 1; i >= 0; i--)
        {
            var skillUsage = skillUsages[i];
            skillUsage.OnFrame(deltaTime);
            // At once: a record that has run out would hide that of the next use.
            if (skillUsage.ShouldRemove())
                skillUsages.RemoveAt(i);
            else
                skillUsages[i] = skillUsage;
        }
    }

    private void UpdateItemLocks(float deltaTime)
    {
        var items = CacheEntity.NonEquipItems;
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var item = items[i];
            if (!item.IsLock())
                continue;
            item.OnFrame(deltaTime);
            items[i] = item;
        }
    }

    /// <summary>
    /// A buff also applies in its last tick. Death may clear the list during the loop, even with auto respawn.
    /// </summary>
    private void UpdateBuffs(float deltaTime)
    {
        var buffs = CacheEntity.Buffs;
        for (int i = buffs.Count - 1; i >= 0 && i < buffs.Count; i--)
        {
            var buff = buffs[i];
            if (buff.ShouldRemove())
                buffs.RemoveAt(i);
            else
            {
                buff.OnFrame(deltaTime);
                buffs[i] = buff;
            }
            // One without a duration has done its work when it was applied.
            if (buff.GetDuration() > 0)
                ApplyBuff(buff, deltaTime / buff.GetDuration());
        }
    }

    /// <param name="share">The fraction of the buff's total effect to apply.</param>
    private void ApplyBuff(CharacterBuff buff, float share)
    {
        var recoveryData = buff.BuffApplier == null
            ? nonApplierRecoveryBuff
            : recoveryBuffs.GetValue(buff.BuffApplier, static _ => new CharacterRecoveryData());
        foreach (var (element, amount) in buff.GetDamageOverTimes())
            recoveryData.Decrease(CharacterGauge.Hp, CacheEntity.RollDamage(element, amount) * share);
        foreach (var gauge in BaseCharacterEntity.Gauges)
        {
            float recovery = buff.GetRecovery(gauge) * share;
            recoveryData.Recover(gauge, Math.Max(0, recovery));
            recoveryData.Decrease(gauge, Math.Max(0, -recovery));
        }
        recoveryData.Apply(CacheEntity, buff.BuffApplier);
        CacheEntity.ValidateRecovery(buff.BuffApplier);
    }
}
