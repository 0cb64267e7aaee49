namespace Vantrel.Game.Character;

/// <summary>One weapon set as a synchronised value, for entities that don't switch between several.</summary>
public class SyncFieldEquipWeapons() : SyncField<EquipWeapons>(new EquipWeapons());
