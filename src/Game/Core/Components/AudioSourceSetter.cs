namespace Vantrel.Game.Core;

/// <summary>Plays one of several sounds, as loud as the player wants its kind.</summary>
public sealed class AudioSourceSetter : Component // not built yet
{
    public bool playOnAwake = true;
    public bool playOnEnable;

    public void Play() { }
}
