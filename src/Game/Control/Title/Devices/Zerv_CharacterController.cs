namespace Vantrel.Game.Control;

/// <summary>The aim-at-cursor controller under the title's own name.</summary>
public class Zerv_CharacterController : AimAtCursorPlayerCharacterController;
