namespace Vantrel.Game.Entities;

/// <summary>Something that carries riders on seats. The server changes who sits where.</summary>
public interface IVehicleEntity : IGameEntity
{
    VehicleType? VehicleType { get; }

    IReadOnlyList<VehicleSeat> Seats { get; }

    bool IsDestroyWhenDriverExit { get; }

    bool HasDriver { get; }

    /// <summary>Whether a click on it means to attack it rather than to ride it.</summary>
    bool ShouldBeAttackTarget { get; }

    /// <summary>Whether the rider of that seat may attack.</summary>
    bool IsAttackable(byte seatIndex);

    BaseGameEntity? GetPassenger(byte seatIndex);

    List<BaseGameEntity> GetAllPassengers();

    void SetPassenger(byte seatIndex, BaseGameEntity entity);

    bool RemovePassenger(byte seatIndex);

    void RemoveAllPassengers();

    bool IsSeatAvailable(byte seatIndex);

    bool GetAvailableSeat(out byte seatIndex);
}
