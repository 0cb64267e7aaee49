namespace Vantrel.Game.Entities;

/// <summary>
/// What a character is still to gain and to lose, in fractions of points. Only whole points are applied and shown; the
/// rest waits.
/// </summary>
public sealed class CharacterRecoveryData
{
    private readonly float[] recovering = new float[BaseCharacterEntity.Gauges.Length];
    private readonly float[] decreasing = new float[BaseCharacterEntity.Gauges.Length];

    public void Recover(CharacterGauge gauge, float amount) => recovering[(int)gauge] += amount;

    public void Decrease(CharacterGauge gauge, float amount) => decreasing[(int)gauge] += amount;

    /// <param name="causer">The attacker credited with HP loss and a resulting death.</param>
    public void Apply(BaseCharacterEntity character, IGameEntity? causer)
    {
        foreach (var gauge in BaseCharacterEntity.Gauges)
        {
            ApplyRecovery(character, gauge);
            ApplyDecrease(character, gauge, causer);
        }
    }

    private void ApplyRecovery(BaseCharacterEntity character, CharacterGauge gauge)
    {
        ref float waiting = ref recovering[(int)gauge];
        int current = character.GetGauge(gauge);
        if (current >= character.GetGaugeLimit(gauge))
        {
            // Recovery doesn't accumulate while the gauge is full.
            waiting = 0;
        }
        else if (waiting >= 1)
        {
            int amount = (int)waiting;
            waiting -= amount;
            character.SetGauge(gauge, current + amount);
            character.CallAllAppendCombatAmount(GetRecoveryType(gauge), amount);
        }
    }

    private void ApplyDecrease(BaseCharacterEntity character, CharacterGauge gauge, IGameEntity? causer)
    {
        ref float waiting = ref decreasing[(int)gauge];
        int current = character.GetGauge(gauge);
        if (current < 1)
        {
            waiting = 0;
        }
        else if (waiting >= 1)
        {
            int amount = (int)waiting;
            waiting -= amount;
            character.SetGauge(gauge, Math.Max(0, current - amount));
            // HP loss counts as damage; other gauges only show a combat number.
            if (gauge == CharacterGauge.Hp)
            {
                character.ReceivedDamage(
                    character.Transform.Position, causer, CombatAmountType.NormalDamage, amount,
                    weapon: null, skill: null, skillLevel: 0);
            }
            else
                character.CallAllAppendCombatAmount(GetRecoveryType(gauge), amount);
        }
    }

    private static CombatAmountType GetRecoveryType(CharacterGauge gauge) =>
        (CombatAmountType)((int)CombatAmountType.HpRecovery + (int)gauge);
}
