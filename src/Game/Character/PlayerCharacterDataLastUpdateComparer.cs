namespace Vantrel.Game.Character;

/// <summary>Compares by the time of the last save; ascending by default.</summary>
public sealed class PlayerCharacterDataLastUpdateComparer : IComparer<PlayerCharacterData>
{
    private int sign = 1;

    public PlayerCharacterDataLastUpdateComparer Asc()
    {
        sign = 1;
        return this;
    }

    public PlayerCharacterDataLastUpdateComparer Desc()
    {
        sign = -1;
        return this;
    }

    public int Compare(PlayerCharacterData? x, PlayerCharacterData? y) =>
        sign * (x?.LastUpdate ?? 0).CompareTo(y?.LastUpdate ?? 0);
}
