namespace Vantrel.Game.Entities;

/// <summary>The visible trail of a raycast shot, whose damage is already applied. On clients.</summary>
public class ProjectileEffect : FxPoolDescriptor
{
    private float speed;

    /// <summary>It flies forwards and goes when it has come that far.</summary>
    /// <param name="speed">Metres a second.</param>
    public virtual void Setup(float distance, float speed)
    {
        this.speed = speed;
        PushBack(distance / speed);
    }

    protected override void OnFrame() => Transform.Position += Transform.Forward * speed * World.DeltaTime;
}
