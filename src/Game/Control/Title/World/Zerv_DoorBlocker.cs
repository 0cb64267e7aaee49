namespace Vantrel.Game.Control;

/// <summary>Marks the collider that bars a doorway. It has no behaviour.</summary>
public sealed class Zerv_DoorBlocker : Component;
