namespace Vantrel.Game.Control;

/// <summary>The place for tooltips.</summary>
public sealed class Zerv_Tooltip_Holder : Component;
