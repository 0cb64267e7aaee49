namespace Vantrel.Game.Entities;

/// <summary>A door that any player in reach can open and close.</summary>
public class DoorEntity : OpenableBuildingEntity;
