namespace Vantrel.Game.Presentation;

/// <summary>Plays a sound when the character dies.</summary>
public sealed class CharacterDeathSoundComponent : BaseGameEntityComponent<BaseCharacterEntity>
{
    public AudioSource? audioSource;
    public DeathSoundData soundData = new();
    public float volume = 1;

    private bool dirtyIsDead;

    public override void EntityUpdate()
    {
        if (dirtyIsDead == CacheEntity.IsDead())
            return;
        dirtyIsDead = !dirtyIsDead;
        if (dirtyIsDead)
            PlaySound();
    }

    public void PlaySound()
    {
        if (audioSource == null)
            return;
        (audioSource.clip, audioSource.volume) = (soundData.GetRandomedAudioClip(), volume);
        audioSource.mute = AudioManager.Singleton is { sfxVolumeSetting.IsOn: false };
        audioSource.Play();
    }
}
