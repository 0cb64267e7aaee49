namespace Vantrel.Game.Control;

/// <summary>Gives the system's cursor another picture, by events of widgets or while it is over the object's collider.</summary>
public sealed class Zerv_Mouse_Master : Component
{
    public Texture? defaultTextureMouse;

    /// <summary>Over the collider; none leaves the cursor as it is there.</summary>
    public Texture? exitTextureMouse;
    public Texture? attackTextureMouse;
    public Texture? uiTextureMouse;

    /// <summary>The point of the picture that clicks, in pixels from its left and top.</summary>
    public Vector2 hotSpotMouse;

    public void StartMouse() => Show(defaultTextureMouse);

    public void OnMouseEnterAttack() => Show(attackTextureMouse);

    public void OnMouseEnterUI() => Show(uiTextureMouse);

    protected override void OnHoverBegin()
    {
        if (exitTextureMouse != null)
            Show(exitTextureMouse);
    }

    protected override void OnHoverEnd() => StartMouse();

    private void Show(Texture? texture) => World.Input.SetCursor(texture, hotSpotMouse);
}
