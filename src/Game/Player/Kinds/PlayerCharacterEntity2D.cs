namespace Vantrel.Game.Player;

/// <summary>A body of older 2D games; <see cref="PlayerCharacterEntity"/> does the same.</summary>
public class PlayerCharacterEntity2D : PlayerCharacterEntity;
