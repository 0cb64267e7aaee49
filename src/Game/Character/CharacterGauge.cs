namespace Vantrel.Game.Character;

/// <summary>A character's values that deplete and recover.</summary>
public enum CharacterGauge
{
    Hp,
    Mp,
    Stamina,
    Food,
    Water,
}
