namespace Vantrel.Game.Entities;

/// <summary>The usual base of what goes back into its pool after use.</summary>
public class PoolDescriptor : Component, IPoolDescriptor
{
    public ContentEvent onInitTemplate = new();
    public ContentEvent onGetInstance = new();

    [Authored] private int poolSize = 30;

    private Routine? pendingPushBack;
    private bool isInUse;

    public virtual IPoolDescriptor? ObjectTemplate { get; set; }

    public virtual int PoolSize => poolSize;

    public virtual void InitTemplate() => onInitTemplate.Invoke();

    /// <summary>Overrides call their base last.</summary>
    public virtual void OnGetInstance()
    {
        isInUse = true;
        onGetInstance.Invoke();
    }

    /// <param name="delay">Seconds of play.</param>
    public virtual void PushBack(float delay)
    {
        pendingPushBack?.Stop();
        pendingPushBack = World.CallLater(this, delay, PushBack);
    }

    /// <summary>
    /// Only the first call counts: a second one, or an old timer, would take the copy away from its next user.
    /// </summary>
    public virtual void PushBack()
    {
        pendingPushBack?.Stop();
        pendingPushBack = null;
        if (!isInUse && ObjectTemplate != null)
            return;
        isInUse = false;
        OnPushBack();
        PoolSystem.PushBack(this);
    }

    protected virtual void OnPushBack() { }
}
