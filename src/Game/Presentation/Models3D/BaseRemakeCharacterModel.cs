namespace Vantrel.Game.Presentation;

/// <summary>A figure that knows all ways to move and plays one action at a time: a new one cuts the last one short.</summary>
public abstract class BaseRemakeCharacterModel : BaseCharacterModel3D
{
    public DefaultAnimations? defaultAnimations;

    private Routine? action;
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

    protected void StartAction(Func<Task> routine)
    {
        action?.Stop();
        action = World.Start(this, routine);
    }
}
