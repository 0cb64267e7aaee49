namespace Vantrel.Game.Control;

/// <summary>Marks a monster's plate. It has no behaviour.</summary>
public sealed class Zerv_MonsterUI_Toggle : Component;
