namespace Vantrel.Game.Core;

/// <summary>Applies a buff to characters in its area.</summary>
public class SimpleAreaBuffSkill : BaseAreaSkill
{
    public AreaBuffEntity? areaBuffEntity;
    public Buff buff = new();

    public override bool IsAttack => false;

    public override bool IsBuff => true;

    public override bool IsDebuff => false;

    public override Buff GetBuff() => buff;

    public override void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition) =>
        PoolSystem.GetInstance(areaBuffEntity, aimPosition, skillUser.GetSummonRotation())?.Setup(
            skillUser, this, skillLevel, areaDuration.GetAmount(skillLevel), applyDuration.GetAmount(skillLevel));

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddPoolingObjects([areaBuffEntity]);
    }
}
