namespace Vantrel.Game.Presentation;

/// <summary>Looks up a model's animation sets by weapon type and skill.</summary>
public abstract class BaseCharacterModelWithCacheAnims<TWeaponAnims, TSkillAnims> : BaseCharacterModel
    where TWeaponAnims : class, IWeaponAnims where TSkillAnims : class, ISkillAnims
{
    /// <summary>Built on first use.</summary>
    public CacheAnimations<TWeaponAnims, TSkillAnims> CacheAnims => field ??= new(GetWeaponAnims(), GetSkillAnims());

    public CacheAnimations<TWeaponAnims, TSkillAnims> GetAnims() => CacheAnims;

    public override bool GetRandomRightHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing) =>
        ChooseAttack(AnimActionType.AttackRightHand, dataId, out animationIndex, out timing);

    public override bool GetRandomLeftHandAttackAnimation(int dataId, out int animationIndex, out ActionTiming timing) =>
        ChooseAttack(AnimActionType.AttackLeftHand, dataId, out animationIndex, out timing);

    public override bool GetRightHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing) =>
        TryGetTiming(AnimActionType.AttackRightHand, dataId, animationIndex, out timing);

    public override bool GetLeftHandAttackAnimation(int dataId, int animationIndex, out ActionTiming timing) =>
        TryGetTiming(AnimActionType.AttackLeftHand, dataId, animationIndex, out timing);

    public override bool GetSkillActivateAnimation(int dataId, out ActionTiming timing) =>
        TryGetTiming(AnimActionType.SkillRightHand, dataId, 0, out timing);

    public override bool GetRightHandReloadAnimation(int dataId, out ActionTiming timing) =>
        TryGetTiming(AnimActionType.ReloadRightHand, dataId, 0, out timing);

    public override bool GetLeftHandReloadAnimation(int dataId, out ActionTiming timing) =>
        TryGetTiming(AnimActionType.ReloadLeftHand, dataId, 0, out timing);

    protected abstract IEnumerable<TWeaponAnims> GetWeaponAnims();

    protected abstract IEnumerable<TSkillAnims> GetSkillAnims();

    /// <summary>The number of attack animation variants.</summary>
    protected abstract int CountAttacks(AnimActionType animActionType, int dataId);

    /// <summary>None where the model has nothing to play.</summary>
    protected abstract ActionTiming? FindTiming(AnimActionType animActionType, int dataId, int index);

    protected TWeaponAnims? FindWeaponAnims(int dataId) => CacheAnims.CacheWeaponAnimations.GetValueOrDefault(dataId);

    protected TSkillAnims? FindSkillAnims(int dataId) => CacheAnims.CacheSkillAnimations.GetValueOrDefault(dataId);

    private bool ChooseAttack(AnimActionType animActionType, int dataId, out int animationIndex, out ActionTiming timing)
    {
        animationIndex = World.Random.Int(0, CountAttacks(animActionType, dataId));
        return TryGetTiming(animActionType, dataId, animationIndex, out timing);
    }

    private bool TryGetTiming(AnimActionType animActionType, int dataId, int index, out ActionTiming timing)
    {
        var found = FindTiming(animActionType, dataId, index);
        timing = found ?? ActionTiming.Immediate;
        return found != null;
    }
}
