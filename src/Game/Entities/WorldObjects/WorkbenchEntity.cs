namespace Vantrel.Game.Entities;

/// <summary>Whoever stands before it makes things by its recipes.</summary>
public class WorkbenchEntity : BuildingEntity; // not built yet
