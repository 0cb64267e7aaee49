namespace Vantrel.Game.UI;

/// <summary>The panel around the list of hosted games found on the LAN.</summary>
public class UIDiscoveryList : UIBase;
