namespace Vantrel.Game.UI;

/// <summary>Passes an object's position to the <see cref="UIFollowWorldPosition"/> on the same object.</summary>
public sealed class UIFollowWorldObject : Component
{
    [Authored] private Transform? targetObject;

    public Transform? TargetObject
    {
        get => targetObject;
        set
        {
            targetObject = value;
            UpdatePosition();
            if (value.IsAlive())
                SceneObject.Get<UIFollowWorldPosition>()!.Follow();
        }
    }

    public void UpdatePosition()
    {
        if (targetObject.IsAlive())
            SceneObject.GetOrAdd<UIFollowWorldPosition>().targetPosition = targetObject.Position;
    }

    protected override void OnFrame() => UpdatePosition();
}
