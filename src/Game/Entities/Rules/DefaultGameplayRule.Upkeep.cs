namespace Vantrel.Game.Entities;

// What a character gains and loses by the second. Monsters neither starve nor lose anything.
public partial class DefaultGameplayRule
{
    public override float GetRecoveryUpdateDuration() => 1;

    public override void OnCharacterRespawn(BaseCharacterEntity character)
    {
        foreach (var gauge in BaseCharacterEntity.Gauges)
            character.SetGauge(gauge, character.GetGaugeLimit(gauge));
    }

    public override bool IsHungry(BaseCharacterEntity character) =>
        foodDecreasePerSeconds > 0 && character.CurrentFood < hungryWhenFoodLowerThan;

    public override bool IsThirsty(BaseCharacterEntity character) =>
        waterDecreasePerSeconds > 0 && character.CurrentWater < thirstyWhenWaterLowerThan;

    public override float GetRecoveryHpPerSeconds(BaseCharacterEntity character) =>
        IsHungry(character) ? 0 : hpRecoveryRatePerSeconds * character.GetCaches().MaxHp;

    public override float GetRecoveryMpPerSeconds(BaseCharacterEntity character) =>
        IsThirsty(character) ? 0 : mpRecoveryRatePerSeconds * character.GetCaches().MaxMp;

    public override float GetRecoveryStaminaPerSeconds(BaseCharacterEntity character) => staminaRecoveryPerSeconds;

    public override float GetDecreasingHpPerSeconds(BaseCharacterEntity character) => character.GetCaches().MaxHp
        * GetDecreaseRate(character, hpDecreaseRatePerSecondsWhenHungry, hpDecreaseRatePerSecondsWhenThirsty);

    public override float GetDecreasingMpPerSeconds(BaseCharacterEntity character) => character.GetCaches().MaxMp
        * GetDecreaseRate(character, mpDecreaseRatePerSecondsWhenHungry, mpDecreaseRatePerSecondsWhenThirsty);

    /// <summary>While sprinting over the ground.</summary>
    public override float GetDecreasingStaminaPerSeconds(BaseCharacterEntity character) =>
        character.ExtraMovementState.HasFlag(ExtraMovementState.IsSprinting)
        && character.MovementState.Has(MovementState.IsGrounded) && (character.MovementState & MovementState.Directions) != 0
            ? staminaDecreasePerSeconds
            : 0;

    public override float GetDecreasingFoodPerSeconds(BaseCharacterEntity character) =>
        character is BaseMonsterCharacterEntity ? 0 : foodDecreasePerSeconds;

    public override float GetDecreasingWaterPerSeconds(BaseCharacterEntity character) =>
        character is BaseMonsterCharacterEntity ? 0 : waterDecreasePerSeconds;

    private float GetDecreaseRate(BaseCharacterEntity character, float whenHungry, float whenThirsty) =>
        character is BaseMonsterCharacterEntity
            ? 0
            : (IsHungry(character) ? whenHungry : 0) + (IsThirsty(character) ? whenThirsty : 0);
}
