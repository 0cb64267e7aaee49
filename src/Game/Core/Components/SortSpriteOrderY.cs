namespace Vantrel.Game.Core;

/// <summary>Whoever stands lower on a flat map is nearer and covers the others.</summary>
public sealed class SortSpriteOrderY : Component
{
    private SpriteRenderer? sprite;

    protected override void OnCreate() => sprite = SceneObject.Get<SpriteRenderer>();

    protected override void OnFrame() => sprite?.sortingOrder = -(int)(Transform.Position.Y * 100);
}
