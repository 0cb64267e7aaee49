namespace Vantrel.Game.Control;

/// <summary>A cursor picture for screens, which an event shows.</summary>
public sealed class Zerv_Mouse_Cursor_UI : BaseMouseCursor
{
    public Texture? uiTextureMouse;

    public void OnMouseEnterUI() => Show(uiTextureMouse);
}
