namespace Vantrel.Game.Entities;

/// <summary>Something pooled that shines, flies and sounds as long as it is in use.</summary>
public abstract class FxPoolDescriptor : PoolDescriptor
{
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

    protected virtual void PlayFx() => FxCollection.Play();

    protected virtual void StopFx() => FxCollection.Stop();

    protected override void OnPushBack() => StopFx();
}
