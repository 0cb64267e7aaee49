namespace Vantrel.Game.Entities;

/// <summary>Why a position of a spawn area can't be used.</summary>
public enum SpawnFailure
{
    None,
    WrongTexture,
    WrongHeight,
    Occupied,
    NoGround,
}
