namespace Vantrel.Engine.Widgets;

/// <summary>What a child tells the group above it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>0 in a direction: its own size there.</summary>
    [Authored] public Vector2 size { get; set => Set(ref field, value); }

    /// <summary>Its share of the spare room along the group's direction, and of what is lacking.</summary>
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
