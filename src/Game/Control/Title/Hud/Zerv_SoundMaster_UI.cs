namespace Vantrel.Game.Control;

/// <summary>Sounds for buttons, called by their events.</summary>
public sealed class Zerv_SoundMaster_UI : Component
{
    public AudioSource? hoverOverButtonSoundFX;
    public AudioSource? clickButtonSoundFX;

    public void HoverOverButtonSoundFX() => hoverOverButtonSoundFX?.Play();

    public void ClickButtonSoundFX() => clickButtonSoundFX?.Play();
}
