namespace Vantrel.Game.Character;

/// <summary>What a character comes to with all that it wears, knows and suffers.</summary>
public sealed class CharacterDataCache
{
    /// <summary>Something has changed: the next reading sums up anew.</summary>
    public bool IsRecaching { get; private set; } = true;

    public int MaxHp { get; private set; }
    public int MaxMp { get; private set; }
    public int MaxStamina { get; private set; }
    public int MaxFood { get; private set; }
    public int MaxWater { get; private set; }

    public CharacterDataCache MarkToMakeCaches()
    {
        IsRecaching = true;
        return this;
    }

    public CharacterDataCache MakeCache(ICharacterData character) => this; // not built yet
}
