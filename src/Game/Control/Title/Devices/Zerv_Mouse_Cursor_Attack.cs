namespace Vantrel.Game.Control;

/// <summary>A cursor picture for attacks, which an event shows.</summary>
public sealed class Zerv_Mouse_Cursor_Attack : BaseMouseCursor
{
    public Texture? attackTextureMouse;

    public void OnMouseEnterAttack() => Show(attackTextureMouse);
}
