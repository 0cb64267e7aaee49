using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Character;

/// <summary>The way to a character's stat cache. A record, its copies and the character in the world have one each.</summary>
public static class CharacterDataCacheManager
{
    /// <summary>Up to date, however many changes there were since the last reading.</summary>
    [return: NotNullIfNotNull(nameof(character))]
    public static CharacterDataCache? GetCaches(this ICharacterData? character) => character?.Caches.MakeCache(character);

    [return: NotNullIfNotNull(nameof(character))]
    public static CharacterDataCache? MarkToMakeCaches(this ICharacterData? character) => character?.Caches.MarkToMakeCaches();
}
