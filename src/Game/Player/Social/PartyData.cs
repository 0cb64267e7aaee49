namespace Vantrel.Game.Player;

/// <summary>A party, as the server and its members know it.</summary>
public sealed class PartyData : SocialGroupData // not built yet
{
    /// <summary>Each member gets an equal part of what a kill is worth.</summary>
    public bool shareExp;

    /// <summary>The same with gold and currencies; all may take what it drops.</summary>
    public bool shareItem;
}
