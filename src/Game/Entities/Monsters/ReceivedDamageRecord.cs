namespace Vantrel.Game.Entities;

/// <summary>What a player has done to a monster since its last death.</summary>
public struct ReceivedDamageRecord
{
    /// <summary>Of the last hit, by <see cref="World.RealTime"/>.</summary>
    public double lastReceivedDamageTime;
    public int totalReceivedDamage;
}
