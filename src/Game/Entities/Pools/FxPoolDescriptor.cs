namespace Vantrel.Game.Entities;

/// <summary>Something pooled that shines, flies and sounds as long as it is in use.</summary>
public abstract class FxPoolDescriptor : PoolDescriptor
{
    /// <summary>Seconds for which the last of it is seen.</summary>
    private const float FADE_TIME = 0.7f;

    private FxCollection? fxCollection;

    protected FxCollection FxCollection => fxCollection ??= new FxCollection(SceneObject);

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

    /// <summary>Goes back then, and fades before that.</summary>
    /// <param name="duration">Seconds of play.</param>
    protected void End(float duration)
    {
        PushBack(duration);
        World.CallLater(this, Math.Max(duration - FADE_TIME, 0), StopFx);
    }

    protected virtual void PlayFx() => FxCollection.Play();

    protected virtual void StopFx() => FxCollection.Stop();

    protected override void OnPushBack() => StopFx();
}
