namespace Vantrel.Engine.Widgets;

/// <summary>Makes its rectangle as large as the text or the group that it holds.</summary>
public sealed class FitContent : Component
{
    [Authored] public bool width { get; set; }
    [Authored] public bool height { get; set; } = true;

    protected internal override void OnActivated() => SceneObject.Transform.Rect?.ChangeContent();
}
