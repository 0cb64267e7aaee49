namespace Vantrel.Game.Core;

/// <summary>Lets content react when an object appears.</summary>
public sealed class OnActivatedEvent : Component
{
    public ContentEvent onActivated = new();

    protected override void OnActivated() => onActivated.Invoke();
}

/// <summary>Lets content react when an object disappears.</summary>
public sealed class OnDeactivatedEvent : Component
{
    public ContentEvent onDeactivated = new();

    protected override void OnDeactivated() => onDeactivated.Invoke();
}
