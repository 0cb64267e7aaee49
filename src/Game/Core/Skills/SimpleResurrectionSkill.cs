using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Core;

/// <summary>Brings a dead player back where it lies.</summary>
public class SimpleResurrectionSkill : BaseSkill
{
    /// <summary>The fraction of maximum HP after revival; the other rates work alike.</summary>
    public float resurrectHpRate = 0.1f;
    public float resurrectMpRate = 0.1f;
    public float resurrectStaminaRate = 0.1f;
    public float resurrectFoodRate = 0.1f;
    public float resurrectWaterRate = 0.1f;

    /// <summary>How far the dead one may lie from the user.</summary>
    public IncrementalFloat buffDistance;

    /// <summary>Given to the revived one.</summary>
    public Buff buff = new();

    public override SkillType SkillType => SkillType.Active;

    public override bool IsAttack => false;

    public override bool IsBuff => true;

    public override bool IsDebuff => false;

    public override bool RequiredTarget => true;

    public override Buff GetBuff() => buff;

    public override bool CanAffect(BaseCharacterEntity target) => target is BasePlayerCharacterEntity && target.IsDead();

    public override float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        buffDistance.GetAmount(skillLevel) + skillUser.StoppingDistance;

    public override float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) => 360;

    public override void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition)
    {
        if (!skillUser.IsServer || !TryGetDeadTarget(skillUser, out var target))
            return;
        var caches = target.GetCaches();
        target.CurrentHp = GetShare(caches.MaxHp, resurrectHpRate);
        target.CurrentMp = GetShare(caches.MaxMp, resurrectMpRate);
        target.CurrentStamina = GetShare(caches.MaxStamina, resurrectStaminaRate);
        target.CurrentFood = GetShare(caches.MaxFood, resurrectFoodRate);
        target.CurrentWater = GetShare(caches.MaxWater, resurrectWaterRate);
        target.Revive(atRespawnPoint: false);
        target.ApplyBuff(DataId, BuffType.SkillBuff, skillLevel, skillUser);
    }

    public override bool CanUse(
        BaseCharacterEntity? character, short level, bool isLeftHand, out GameMessage.Type gameMessageType,
        bool isItem = false)
    {
        if (!base.CanUse(character, level, isLeftHand, out gameMessageType, isItem))
            return false;
        if (!TryGetDeadTarget(character!, out _))
            gameMessageType = GameMessage.Type.NoSkillTarget;
        return gameMessageType == GameMessage.Type.None;
    }

    private static bool TryGetDeadTarget(
        BaseCharacterEntity skillUser, [NotNullWhen(true)] out BasePlayerCharacterEntity? target) =>
        skillUser.TryGetTargetEntity(out target) && target.IsDead();

    private static int GetShare(int maximum, float rate) => (int)MathF.Ceiling(maximum * rate);
}
