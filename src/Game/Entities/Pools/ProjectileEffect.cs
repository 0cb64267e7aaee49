namespace Vantrel.Game.Entities;

/// <summary>The visible flight of a shot, which has hit long before. On clients.</summary>
public sealed class ProjectileEffect : PoolDescriptor
{
    private FxCollection? fxCollection;
    private float speed;

    private FxCollection FxCollection => fxCollection ??= new FxCollection(SceneObject);

    /// <summary>It flies forwards and goes when it has come that far.</summary>
    /// <param name="speed">Metres a second.</param>
    public void Setup(float distance, float speed)
    {
        this.speed = speed;
        PushBack(distance / speed);
    }

    public override void InitTemplate()
    {
        FxCollection.InitTemplate();
        base.InitTemplate();
    }

    public override void OnGetInstance()
    {
        FxCollection.Play();
        base.OnGetInstance();
    }

    protected override void OnFrame() => Transform.Position += Transform.Forward * speed * World.DeltaTime;

    protected override void OnPushBack() => FxCollection.Stop();
}
