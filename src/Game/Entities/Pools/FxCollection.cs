namespace Vantrel.Game.Entities;

/// <summary>The particles, lines and sounds of an object and its children, started and stopped together.</summary>
public sealed class FxCollection
{
    private readonly (ParticleSystem Particles, bool IsLoop)[] particles;
    private readonly (LineRenderer Line, bool IsLoop)[] lineRenderers;
    private readonly (AudioSource Source, bool IsLoop)[] audioSources;
    private readonly List<AudioSourceSetter> audioSourceSetters;
    private readonly List<Swell> swells;

    /// <summary>Remembers what loops now.</summary>
    public FxCollection(SceneObject sceneObject)
    {
        particles = [.. sceneObject.GetAllInChildren<ParticleSystem>(includeInactive: true)
            .Select(found => (found, found.loop))];
        lineRenderers = [.. sceneObject.GetAllInChildren<LineRenderer>(includeInactive: true)
            .Select(found => (found, found.loop))];
        audioSources = [.. sceneObject.GetAllInChildren<AudioSource>(includeInactive: true)
            .Select(found => (found, found.loop))];
        audioSourceSetters = sceneObject.GetAllInChildren<AudioSourceSetter>(includeInactive: true);
        swells = sceneObject.GetAllInChildren<Swell>(includeInactive: true);
    }

    /// <summary>Turns off automatic playback on a template.</summary>
    public void InitTemplate()
    {
        foreach (var (particleSystem, _) in particles)
            particleSystem.playOnCreate = false;
        foreach (var (source, _) in audioSources)
            source.playOnCreate = false;
        foreach (var setter in audioSourceSetters)
            setter.playOnAwake = setter.playOnEnable = false;
    }

    public void Play()
    {
        RevertLoop();
        foreach (var (particleSystem, _) in particles)
            particleSystem.Play();
        foreach (var (source, _) in audioSources)
        {
            source.volume = AudioManager.SfxLevel;
            source.Play();
        }
        foreach (var setter in audioSourceSetters)
            setter.Play();
        swells.ForEach(static swell => swell.Begin());
    }

    public void Stop()
    {
        foreach (var (particleSystem, _) in particles)
            particleSystem.Stop();
        foreach (var (source, _) in audioSources)
            source.Stop();
        swells.ForEach(static swell => swell.End());
    }

    public void SetLoop(bool loop)
    {
        ChangeLoop(loop);
        if (!loop)
            swells.ForEach(static swell => swell.End());
    }

    public void RevertLoop() => ChangeLoop(null);

    /// <param name="loop">None: as it was at first.</param>
    private void ChangeLoop(bool? loop)
    {
        foreach (var (particleSystem, isLoop) in particles)
            particleSystem.loop = loop ?? isLoop;
        foreach (var (line, isLoop) in lineRenderers)
            line.loop = loop ?? isLoop;
        foreach (var (source, isLoop) in audioSources)
            source.loop = loop ?? isLoop;
    }
}
