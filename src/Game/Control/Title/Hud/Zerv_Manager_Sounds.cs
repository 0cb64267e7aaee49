namespace Vantrel.Game.Control;

/// <summary>Marks the object that holds a screen's sounds. It has no behaviour.</summary>
public sealed class Zerv_Manager_Sounds : Component;
