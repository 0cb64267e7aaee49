namespace Vantrel.Game.Player;

/// <summary>How far a trade between two players has come, on each side.</summary>
public enum DealingState : byte
{
    None = 0,
    Dealing = 1,

    /// <summary>The own offer stands.</summary>
    LockDealing = 2,
    ConfirmDealing = 3,
}
