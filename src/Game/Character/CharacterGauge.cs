namespace Vantrel.Game.Character;

/// <summary>What of a character runs down and is filled up again.</summary>
public enum CharacterGauge
{
    Hp,
    Mp,
    Stamina,
    Food,
    Water,
}
