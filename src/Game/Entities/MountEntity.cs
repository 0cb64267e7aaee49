namespace Vantrel.Game.Entities;

/// <summary>A vehicle that its rider has called.</summary>
public class MountEntity : VehicleEntity;
