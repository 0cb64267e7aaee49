namespace Vantrel.Game.Control;

/// <summary>Sounds for all buttons of a screen, called by their events.</summary>
public class Zerv_SoundMaster_UI : Component
{
    public AudioSource? hoverOverButtonSoundFX;
    public AudioSource? clickButtonSoundFX;

    public void HoverOverButtonSoundFX() => hoverOverButtonSoundFX?.Play();

    public void ClickButtonSoundFX() => clickButtonSoundFX?.Play();
}
