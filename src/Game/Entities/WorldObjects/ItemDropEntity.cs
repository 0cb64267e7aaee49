namespace Vantrel.Game.Entities;

/// <summary>Things on the ground.</summary>
public class ItemDropEntity : BaseGameEntity; // not built yet
