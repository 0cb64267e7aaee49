namespace Vantrel.Game.Presentation;

/// <summary>A 3D model that supports all gaits and plays one action at a time: a new one interrupts the last.</summary>
public abstract class BaseRemakeCharacterModel : BaseCharacterModel3D
{
    public DefaultAnimations? defaultAnimations;

    private Alarm? clipEnd;
    private bool isSetupComponent;

    protected sealed override DefaultAnimations Defaults => defaultAnimations ??= new DefaultAnimations();

    public override void SetDefaultAnimations()
    {
        SetupClips(Defaults.Movements);
        base.SetDefaultAnimations();
    }

    protected override void OnCreate() => SetupComponent();

    protected override void SetupComponent()
    {
        if (isSetupComponent)
            return;
        isSetupComponent = true;
        SetDefaultAnimations();
    }

    /// <summary>The clip of an action or a cast has run its time.</summary>
    protected abstract void OnClipEnd();

    /// <summary>Replaces the end of the last clip. In real time: a paused game still ends an attack.</summary>
    /// <param name="isShown">False: there is no clip to end.</param>
    protected void EndClipAfter(float seconds, bool isShown = true)
    {
        if (isShown)
            (clipEnd ??= new Alarm(this, OnClipEnd)).Set(seconds, Clock.Real);
        else
            clipEnd?.Cancel();
    }
}
