namespace Vantrel.Engine.Widgets;

/// <summary>A child's layout settings for its parent group.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>0 on an axis keeps the child's own size.</summary>
    [Authored] public Vector2 size { get; set => Set(ref field, value); }

    /// <summary>Its share of the spare or missing room along the group's direction.</summary>
    [Authored] public float grow { get; set => Set(ref field, value); }

    /// <summary>The group leaves it where its anchors put it.</summary>
    [Authored] public bool ignore { get; set => Set(ref field, value); }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsActivated)
            SceneObject.Transform.Rect?.ChangeContent();
    }
}
