namespace Vantrel.Game.Core;

/// <summary>Sorts a sprite on a 2D map by Y: lower ones are drawn in front.</summary>
public sealed class SortSpriteOrderY : Component
{
    private SpriteRenderer? sprite;

    protected override void OnCreate() => sprite = SceneObject.Get<SpriteRenderer>();

    protected override void OnFrame() => sprite?.sortingOrder = -(int)(Transform.Position.Y * 100);
}
