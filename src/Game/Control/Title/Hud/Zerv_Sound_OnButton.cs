namespace Vantrel.Game.Control;

/// <summary>Sounds of one button, called by its events.</summary>
public sealed class Zerv_Sound_OnButton : Zerv_SoundMaster_UI;
