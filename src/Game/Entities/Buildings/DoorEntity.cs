namespace Vantrel.Game.Entities;

/// <summary>Anybody in reach opens and shuts it.</summary>
public sealed class DoorEntity : OpenableBuildingEntity;
