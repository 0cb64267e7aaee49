namespace Vantrel.Game.Core;

/// <summary>
/// Turns with its parent but never leans with it: a mark high over a rider on a slope would be metres away.
/// </summary>
public sealed class Upright : Component
{
    protected override void OnAfterFrame() =>
        Transform.Rotation = MathEx.Euler(0, SceneObject.Parent?.Transform.EulerAngles.Y ?? 0, 0);
}
