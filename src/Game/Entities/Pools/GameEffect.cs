namespace Vantrel.Game.Entities;

/// <summary>A visual and sound effect, timed or lasting as long as its target. On clients.</summary>
public class GameEffect : FxPoolDescriptor
{
    /// <summary>The model socket to attach to; without one it is never attached.</summary>
    public string effectSocket = "";

    /// <summary>Until it is told to end, or what it follows has gone.</summary>
    public bool isLoop;

    /// <summary>Seconds of play; of a looping one those in which it fades out.</summary>
    public float lifeTime;

    /// <summary>One of them is heard at the start.</summary>
    public List<SoundClip> randomSoundEffects = [];

    private Transform? followingTarget;
    private double destroyTime = double.PositiveInfinity;

    /// <summary>It ends a lifetime after this has gone. None is ignored.</summary>
    public Transform? FollowingTarget
    {
        get => followingTarget;
        set => followingTarget = value ?? followingTarget;
    }

    /// <summary>Whose socket it follows. Asked again in each frame: in a first-person view the hands are others.</summary>
    public GameEntityModel? Body { get; set; }

    public override void OnGetInstance()
    {
        // Clear the previous user's target: not every caller sets one.
        (followingTarget, Body) = (null, null);
        base.OnGetInstance();
    }

    public virtual void Play()
    {
        SceneObject.SetActive(true);
        destroyTime = isLoop ? double.PositiveInfinity : World.Time + lifeTime;
        AudioManager.PlaySfxAt(World.Random.Pick(randomSoundEffects), Transform.Position);
        FxCollection.Play();
    }

    /// <summary>Lets it fade out and then go, at once if it isn't seen.</summary>
    public void DestroyEffect()
    {
        if (!SceneObject.IsActive)
            PushBack();
        FxCollection.SetLoop(false);
        destroyTime = World.Time + lifeTime;
    }

    /// <summary>One that was placed by hand is only switched off.</summary>
    public override void PushBack()
    {
        if (ObjectTemplate != null)
            base.PushBack();
        else
            SceneObject.SetActive(false);
    }

    protected override void PlayFx() => Play();

    protected override void OnFrame()
    {
        if (World.Time >= destroyTime)
            PushBack();
    }

    protected override void OnAfterFrame()
    {
        if (Body.IsAlive())
            FollowingTarget = Body.FindEffectSocket(effectSocket);
        if (followingTarget == null)
            return;
        if (followingTarget.IsAlive())
        {
            (Transform.Position, Transform.Rotation) = (followingTarget.Position, followingTarget.Rotation);
            return;
        }
        followingTarget = null;
        DestroyEffect();
    }
}
