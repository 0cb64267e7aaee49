namespace Vantrel.Game.Entities;

/// <summary>The way to another place.</summary>
public class WarpPortalEntity : BaseGameEntity; // not built yet
