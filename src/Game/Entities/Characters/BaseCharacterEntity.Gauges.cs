namespace Vantrel.Game.Entities;

// HP, MP, stamina, food and water.
public abstract partial class BaseCharacterEntity
{
    /// <summary>In the order in which they are worked out.</summary>
    public static ReadOnlySpan<CharacterGauge> Gauges =>
        [CharacterGauge.Hp, CharacterGauge.Mp, CharacterGauge.Stamina, CharacterGauge.Food, CharacterGauge.Water];

    public override int MaxHp => this.GetCaches().MaxHp;

    public int MaxMp => this.GetCaches().MaxMp;

    public int MaxStamina => this.GetCaches().MaxStamina;

    public int MaxFood => this.GetCaches().MaxFood;

    public int MaxWater => this.GetCaches().MaxWater;

    public int GetGauge(CharacterGauge gauge) => gauge switch
    {
        CharacterGauge.Hp => CurrentHp,
        CharacterGauge.Mp => CurrentMp,
        CharacterGauge.Stamina => CurrentStamina,
        CharacterGauge.Food => CurrentFood,
        _ => CurrentWater,
    };

    public int GetGaugeLimit(CharacterGauge gauge) => gauge switch
    {
        CharacterGauge.Hp => MaxHp,
        CharacterGauge.Mp => MaxMp,
        CharacterGauge.Stamina => MaxStamina,
        CharacterGauge.Food => MaxFood,
        _ => MaxWater,
    };

    public void SetGauge(CharacterGauge gauge, int value)
    {
        switch (gauge)
        {
            case CharacterGauge.Hp:
                CurrentHp = value;
                break;
            case CharacterGauge.Mp:
                CurrentMp = value;
                break;
            case CharacterGauge.Stamina:
                CurrentStamina = value;
                break;
            case CharacterGauge.Food:
                CurrentFood = value;
                break;
            default:
                CurrentWater = value;
                break;
        }
    }
}
