namespace Vantrel.Game.UI;

/// <summary>All that is on the screen while one plays.</summary>
public abstract class BaseUISceneGameplay : Component; // not built yet
