namespace Vantrel.Game.UI;

/// <summary>Shows what somebody says, and what the player may answer.</summary>
public class UINpcDialog : UIBase; // not built yet
