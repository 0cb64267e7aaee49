namespace Vantrel.Game.Player;

/// <summary>How far a trade between two players has come, on each side.</summary>
public enum DealingState : byte
{
    None = 0,
    Dealing = 1,

    /// <summary>This side's offer can't be changed any more.</summary>
    LockDealing = 2,
    ConfirmDealing = 3,
}
