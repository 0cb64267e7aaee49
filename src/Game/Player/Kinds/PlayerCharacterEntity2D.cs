namespace Vantrel.Game.Player;

/// <summary>A body of older flat games; <see cref="PlayerCharacterEntity"/> does the same.</summary>
public class PlayerCharacterEntity2D : PlayerCharacterEntity;
