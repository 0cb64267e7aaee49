namespace Vantrel.Game.Tests.Entities;

/// <summary>A minimal player entity for combat tests. Its client can forge requests.</summary>
public sealed class Duellist : BarePlayer
{
    public int Deaths { get; private set; }

    public IGameEntity? Killer { get; private set; }

    /// <summary>Starts at level 1 with all gauges at 100.</summary>
    public void Begin(string kind, string weapon, short loaded = 0)
    {
        (DataId, Level) = (BaseGameData.MakeDataId(kind), 1);
        foreach (var gauge in Gauges)
            SetGauge(gauge, 100);
        var item = CharacterItem.Create(BaseGameData.MakeDataId(weapon));
        item.ammo = loaded;
        EquipWeapons = new EquipWeapons { rightHand = item };
    }

    public bool ForgeAttack(bool isLeftHand = false) => Call(ServerAttack, isLeftHand);

    public bool ForgeReload(bool isLeftHand = false) => Call(ServerReload, isLeftHand);

    public bool ForgeSkill(int dataId) => Call(ServerUseSkill, dataId, false);

    public bool ForgeSkill(int dataId, Vector3 aimPosition) =>
        Call(ServerUseSkillWithAimPosition, dataId, false, aimPosition);

    protected override void Killed(IGameEntity? lastAttacker)
    {
        base.Killed(lastAttacker);
        Deaths++;
        Killer = lastAttacker;
    }
}

/// <summary>A model with one timing for all actions, which records the animations it is asked to play.</summary>
public class Puppet : BaseCharacterModel
{
    public float length = 1;
    public List<float> hits = [0.5f];
    public float speedRate = 1;

    public List<string> Shown { get; } = [];

    private ActionTiming Timing => new(speedRate, hits, length);

    public override void PlayMoveAnimation() { }

    public override void PlayActionAnimation(
        AnimActionType animActionType, int dataId, int index, float playSpeedMultiplier) =>
        Shown.Add($"{animActionType} at {playSpeedMultiplier}");

    public override void PlaySkillCastClip(int dataId, float duration) => Shown.Add($"cast for {duration}");

    public override void StopActionAnimation() => Shown.Add("stop");

    public override void StopSkillCastAnimation() { }

    public override void PlayHitAnimation() => Shown.Add("hit");

    public override bool GetRandomRightHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing) =>
        GetRightHandAttackAnimation(dataId, animationIndex = 0, out timing);

    public override bool GetRandomLeftHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing) =>
        GetRightHandAttackAnimation(dataId, animationIndex = 0, out timing);

    public override bool GetRightHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing) =>
        GetSkillActivateAnimation(dataId, out timing);

    public override bool GetLeftHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing) =>
        GetSkillActivateAnimation(dataId, out timing);

    public override bool GetSkillActivateAnimation(int dataId, out ActionTiming timing)
    {
        timing = Timing;
        return true;
    }

    public override bool GetRightHandReloadAnimation(int dataId, out ActionTiming timing) =>
        GetSkillActivateAnimation(dataId, out timing);

    public override bool GetLeftHandReloadAnimation(int dataId, out ActionTiming timing) =>
        GetSkillActivateAnimation(dataId, out timing);

    public override SkillActivateAnimationType UseSkillActivateAnimationType(int dataId) =>
        SkillActivateAnimationType.UseActivateAnimation;
}

/// <summary>For characters whose looks don't matter: their actions take no time.</summary>
public sealed class InstantModel : Puppet
{
    public InstantModel() => (length, hits) = (0, [0]);
}

/// <summary>No misses, critical hits or blocks; no HP or MP recovery, hunger or thirst.</summary>
public class SureRule : DefaultGameplayRule
{
    public SureRule() =>
        hpRecoveryRatePerSeconds = mpRecoveryRatePerSeconds = foodDecreasePerSeconds = waterDecreasePerSeconds = 0;

    public override bool RandomAttackHitOccurs(
        BaseCharacterEntity? attacker, BaseCharacterEntity damageReceiver, out bool isCritical, out bool isBlocked) =>
        !(isCritical = isBlocked = false);
}

/// <summary>Records the aim and stagger of each shot on its peer.</summary>
public sealed class ShotBook : BaseCustomDamageInfo
{
    public List<(Vector3 Aim, Vector3 Stagger)> Shots { get; } = [];

    public override void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel,
        Vector3 aimPosition, Vector3 stagger) =>
        Shots.Add((aimPosition, stagger));

    public override Transform GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand) => attacker.Transform;

    public override Transform GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand) => attacker.Transform;

    public override float GetDistance() => 5;

    public override float GetFov() => 90;
}
