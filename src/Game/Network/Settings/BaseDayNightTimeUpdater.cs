namespace Vantrel.Game.Network;

/// <summary>The clock of the game's world, which the server sets and everybody runs.</summary>
public abstract class BaseDayNightTimeUpdater : DataAsset
{
    /// <summary>Hours, from 0 up to 24.</summary>
    public float TimeOfDay { get; protected set; }

    /// <summary>When the server starts.</summary>
    public abstract void InitTimeOfDay(BaseGameNetworkManager manager);

    /// <summary>In every frame while the network runs.</summary>
    public abstract void UpdateTimeOfDay(float deltaTime);

    /// <summary>What the server says, on clients.</summary>
    public virtual void SetTimeOfDay(float timeOfDay) => TimeOfDay = timeOfDay;
}
