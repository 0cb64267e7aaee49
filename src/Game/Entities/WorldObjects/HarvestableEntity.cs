namespace Vantrel.Game.Entities;

/// <summary>Something to fell, to break or to cut.</summary>
public class HarvestableEntity : BaseGameEntity; // not built yet
