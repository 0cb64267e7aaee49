using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Character;

/// <summary>Access to a character's stat cache. A record, each of its copies and the entity have separate caches.</summary>
public static class CharacterDataCacheManager
{
    /// <summary>Returns the cache, recomputed first if it is stale.</summary>
    [return: NotNullIfNotNull(nameof(character))]
    public static CharacterDataCache? GetCaches(this ICharacterData? character) => character?.Caches.MakeCache(character);

    [return: NotNullIfNotNull(nameof(character))]
    public static CharacterDataCache? MarkToMakeCaches(this ICharacterData? character) =>
        character?.Caches.MarkToMakeCaches();
}
