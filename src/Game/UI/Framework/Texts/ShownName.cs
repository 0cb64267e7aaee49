namespace Vantrel.Game.UI;

/// <summary>Names that players gave themselves are shown as they were typed, or one of them could pose as something else.</summary>
internal static class ShownName
{
    /// <param name="bearer">Whose name it is. Others got theirs from designers, who may colour them.</param>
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
