namespace Vantrel.Game.Entities;

/// <summary>Heals, tires and starves a character by the rates of the gameplay rule. Works on the server.</summary>
public class CharacterRecoveryComponent : BaseGameEntityComponent<BaseCharacterEntity>
{
    private readonly CharacterRecoveryData recoveryData = new();
    private float updatingTime;

    public override void EntityUpdate()
    {
        var character = CacheEntity;
        if (!IsServer || character.IsRecaching || character.IsDead())
            return;
        updatingTime += World.RealDelta;
        var rule = CurrentGameplayRule;
        if (updatingTime < rule.GetRecoveryUpdateDuration())
            return;
        Change(CharacterGauge.Hp, rule.GetRecoveryHpPerSeconds(character), rule.GetDecreasingHpPerSeconds(character));
        Change(CharacterGauge.Mp, rule.GetRecoveryMpPerSeconds(character), rule.GetDecreasingMpPerSeconds(character));
        Change(
            CharacterGauge.Stamina, rule.GetRecoveryStaminaPerSeconds(character),
            rule.GetDecreasingStaminaPerSeconds(character));
        Change(CharacterGauge.Food, 0, rule.GetDecreasingFoodPerSeconds(character));
        Change(CharacterGauge.Water, 0, rule.GetDecreasingWaterPerSeconds(character));
        updatingTime = 0;
        recoveryData.Apply(character, character);
        character.ValidateRecovery();
    }

    private void Change(CharacterGauge gauge, float recoveryPerSecond, float decreasePerSecond)
    {
        recoveryData.Recover(gauge, updatingTime * recoveryPerSecond);
        recoveryData.Decrease(gauge, updatingTime * decreasePerSecond);
    }
}
