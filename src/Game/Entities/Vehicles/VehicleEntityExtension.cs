namespace Vantrel.Game.Entities;

/// <summary>What a seat means, for any vehicle.</summary>
public static class VehicleEntityExtension
{
    public static bool IsDriver(this IVehicleEntity? vehicle, byte seatIndex) =>
        vehicle != null && seatIndex == VehicleEntity.DRIVER_SEAT;

    /// <summary>A spawned vehicle, such as a mount, is removed when its driver leaves.</summary>
    public static bool IsDestroyWhenExit(this IVehicleEntity? vehicle, byte seatIndex) =>
        vehicle.IsDriver(seatIndex) && (vehicle!.IsDestroyWhenDriverExit || !vehicle.Entity.Identity.IsSceneObject);
}
