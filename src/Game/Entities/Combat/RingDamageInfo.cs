namespace Vantrel.Game.Entities;

/// <summary>Lets a ring go that spreads round the attacker, as a swung censer does with its smoke.</summary>
public sealed class RingDamageInfo : BaseCustomDamageInfo
{
    public float hitDistance;

    /// <summary>Metres a second.</summary>
    public float speed = 7;
    public RingDamageEntity? ringDamageEntity;

    public override void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel, Vector3 aimPosition,
        Vector3 stagger) =>
        PoolSystem.GetInstance(ringDamageEntity, attacker.Transform.Position, attacker.Transform.Rotation)
            ?.Setup(new Hit(attacker, weapon, damageAmounts, skill, skillLevel), hitDistance, speed);

    public override Transform GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand) => attacker.MeleeDamageTransform;

    public override Transform GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand) =>
        attacker.MeleeDamageTransform;

    public override float GetDistance() => hitDistance;

    public override float GetFov() => 360;

    public override void PrepareRelatesData() => GameInstance.AddPoolingObjects([ringDamageEntity]);
}
