namespace Vantrel.Game.Core;

/// <summary>Anything that can be registered in the game's tables.</summary>
public interface IGameData
{
    string Id { get; }

    /// <summary>The hash of <see cref="Id"/>.</summary>
    int DataId { get; }

    bool Validate();

    void PrepareRelatesData();
}
