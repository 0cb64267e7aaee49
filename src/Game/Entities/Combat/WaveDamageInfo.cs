namespace Vantrel.Game.Entities;

/// <summary>Launches a wave from the attacker, such as smoke or a breath attack.</summary>
public sealed class WaveDamageInfo : BaseCustomDamageInfo
{
    public float hitDistance;

    /// <summary>Degrees.</summary>
    public float hitFov = 360;

    /// <summary>Metres a second.</summary>
    public float speed = 7;
    public WaveDamageEntity? waveDamageEntity;

    public override void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel, Vector3 aimPosition,
        Vector3 stagger) =>
        PoolSystem.GetInstance(waveDamageEntity, attacker.Transform.Position, attacker.Transform.Rotation)
            ?.Setup(new Hit(attacker, weapon, damageAmounts, skill, skillLevel), hitDistance, hitFov, speed);

    public override Transform GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand) =>
        attacker.MeleeDamageTransform;

    public override Transform GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand) =>
        attacker.MeleeDamageTransform;

    public override float GetDistance() => hitDistance;

    public override float GetFov() => hitFov;

    public override void PrepareRelatesData() => GameInstance.AddPoolingObjects([waveDamageEntity]);
}
