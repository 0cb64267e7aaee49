namespace Vantrel.Game.Presentation;

/// <summary>What a character looks like, and when the blows of its actions land.</summary>
public abstract class BaseCharacterModel : GameEntityModel;
