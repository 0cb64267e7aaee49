namespace Vantrel.Game.Presentation;

/// <summary>Swings a door or a lid, about its own origin. It stands as it was made while it is shut.</summary>
public sealed class Hinge : Component
{
    /// <summary>Degrees, as far as it opens.</summary>
    public Vector3 angles;
    public float seconds = 0.45f;
    public SoundClip? openSound;
    public SoundClip? closeSound;

    private Quaternion shut;
    private float share;
    private bool isOpen;

    /// <summary>Without animation or sound, for the initial state.</summary>
    public void SetOpen(bool isOpen)
    {
        this.isOpen = isOpen;
        share = isOpen ? 1 : 0;
        Turn();
    }

    public void Open() => Swing(true, openSound);

    public void Close() => Swing(false, closeSound);

    protected override void OnCreate() => shut = Transform.LocalRotation;

    protected override void OnFrame()
    {
        float goal = isOpen ? 1 : 0;
        if (share == goal)
            return;
        share = MathEx.MoveTowards(share, goal, World.DeltaTime / seconds);
        Turn();
    }

    private void Swing(bool isOpen, SoundClip? sound)
    {
        this.isOpen = isOpen;
        AudioManager.PlaySfxAt(sound, Transform.Position);
    }

    /// <summary>Smoothstep easing.</summary>
    private void Turn() => Transform.LocalRotation = shut * MathEx.Euler(angles * (share * share * (3 - 2 * share)));
}
