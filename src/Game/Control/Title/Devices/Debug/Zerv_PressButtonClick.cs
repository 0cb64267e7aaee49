namespace Vantrel.Game.Control;

/// <summary>A mark that layouts may put on a button; it does nothing.</summary>
public sealed class Zerv_PressButtonClick : Component;
