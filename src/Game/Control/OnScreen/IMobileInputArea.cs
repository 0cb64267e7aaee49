namespace Vantrel.Game.Control;

/// <summary>Marks on-screen controls: what happens on them is meant for the world behind.</summary>
public interface IMobileInputArea;
