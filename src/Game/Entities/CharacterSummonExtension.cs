namespace Vantrel.Game.Entities;

/// <summary>Brings what a record tells of into the world, and takes it back. On the server.</summary>
public static class CharacterSummonExtension
{
    /// <param name="duration">Seconds; pets stay anyway.</param>
    public static void Summon(
        this CharacterSummon summon, BaseCharacterEntity summoner, short summonLevel, float duration, int summonExp = 0) { } // not built yet

    /// <summary>The caller takes the record out of the summoner's list.</summary>
    public static void UnSummon(this CharacterSummon summon, BaseCharacterEntity summoner) { } // not built yet
}
