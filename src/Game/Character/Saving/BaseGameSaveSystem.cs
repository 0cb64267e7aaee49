namespace Vantrel.Game.Character;

/// <summary>Keeps characters and what they left in the world.</summary>
public abstract class BaseGameSaveSystem : DataAsset; // not built yet

/// <summary>In files of the player's folder.</summary>
public sealed class DefaultGameSaveSystem : BaseGameSaveSystem; // not built yet
