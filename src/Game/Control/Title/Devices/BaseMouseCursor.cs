namespace Vantrel.Game.Control;

/// <summary>
/// Gives the window's cursor another picture, and the default one when the pointer leaves this object's collider.
/// </summary>
public abstract class BaseMouseCursor : Component
{
    public Texture? defaultTextureMouse;

    /// <summary>The window draws every picture itself, so both modes look alike.</summary>
    public CursorMode curModeMouse;

    /// <summary>The point of the picture that clicks, in pixels from its left and top.</summary>
    public Vector2 hotSpotMouse;

    public void StartMouse() => Show(defaultTextureMouse);

    protected override void OnHoverEnd() => StartMouse();

    protected void Show(Texture? texture) => World.Input.SetCursor(texture, hotSpotMouse);
}

public enum CursorMode
{
    Auto,
    ForceSoftware,
}
