namespace Vantrel.Game.Control;

/// <summary>Plays a sound once, when its object comes into the world.</summary>
public sealed class Zerv_PlayAudioOnCreate : Component
{
    public AudioSource? soundFX;

    /// <summary>Not at creation itself: a source that is created along with it can't play yet.</summary>
    protected override void OnBegin() => soundFX?.Play();
}
