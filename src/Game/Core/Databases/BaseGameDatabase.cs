namespace Vantrel.Game.Core;

/// <summary>Where the game's data comes from.</summary>
public abstract class BaseGameDatabase : DataAsset
{
    /// <summary>Registers the roots, which register the rest, and then ends the loading.</summary>
    public abstract void LoadData(GameInstance gameInstance);
}
