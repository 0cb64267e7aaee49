namespace Vantrel.Game.Entities;

/// <summary>A pooled object whose effects play while it is in use.</summary>
public abstract class FxPoolDescriptor : PoolDescriptor
{
    /// <summary>Seconds for which the last of it is seen.</summary>
    private const float FADE_TIME = 0.7f;

    protected FxCollection FxCollection => field ??= new FxCollection(SceneObject);

    public override void InitTemplate()
    {
        FxCollection.InitTemplate();
        base.InitTemplate();
    }

    public override void OnGetInstance()
    {
        PlayFx();
        base.OnGetInstance();
    }

    /// <summary>Returns to the pool after the duration; the effects stop before, but not in its first half.</summary>
    /// <param name="duration">Seconds of play.</param>
    protected void End(float duration)
    {
        PushBack(duration);
        World.CallLater(this, Math.Max(duration - FADE_TIME, duration / 2), StopFx);
    }

    protected virtual void PlayFx() => FxCollection.Play();

    protected virtual void StopFx() => FxCollection.Stop();

    protected override void OnPushBack() => StopFx();
}
