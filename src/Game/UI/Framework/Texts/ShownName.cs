namespace Vantrel.Game.UI;

/// <summary>Escapes player-chosen names, so that markup in a name can't impersonate other text.</summary>
internal static class ShownName
{
    /// <param name="bearer">The name's owner. Names of non-players come from the content and may contain markup.</param>
    public static string Of(object? bearer, string? name) => bearer switch
    {
        BasePlayerCharacterEntity => Markup.Escape(Shorten(name ?? "")),
        IPlayerCharacterData => Markup.Escape(name ?? ""),
        _ => name ?? "",
    };

    /// <summary>A record without a name reads as unknown.</summary>
    public static string Of(SocialCharacterData member) =>
        string.IsNullOrEmpty(member.characterName) ? LanguageManager.GetUnknowTitle() : Markup.Escape(member.characterName);

    /// <summary>
    /// A guest may bring a longer name than the creation screen allows, and a plate is as wide as its name.
    /// </summary>
    private static string Shorten(string name)
    {
        int longest = GameInstance.Singleton.maxCharacterNameLength + 8;
        return name.Length <= longest ? name : $"{name[..longest]}…";
    }
}
