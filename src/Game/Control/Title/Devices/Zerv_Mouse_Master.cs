namespace Vantrel.Game.Control;

/// <summary>A cursor picture each for attacks, for screens and for this object's collider.</summary>
public sealed class Zerv_Mouse_Master : BaseMouseCursor
{
    /// <summary>Over the collider.</summary>
    public Texture? exitTextureMouse;
    public Texture? attackTextureMouse;
    public Texture? uiTextureMouse;

    public void OnMouseEnterAttack() => Show(attackTextureMouse);

    public void OnMouseEnterUI() => Show(uiTextureMouse);

    protected override void OnHoverBegin() => Show(exitTextureMouse);
}
