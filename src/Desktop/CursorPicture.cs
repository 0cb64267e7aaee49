using Raylib_cs;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop;

/// <summary>The game's own mouse pointer, in front of everything.</summary>
internal sealed class CursorPicture(TextureStore textures) : WindowPart
{
    public override void Draw(World world)
    {
        var input = world.Input;
        if (input.CursorTexture == null || !input.IsCursorVisible || input.IsCursorLocked || input.IsCursorDrawn
            || !input.IsMousePointing || input.IsMouseUnattended)
            return;
        var place = new Vector2(input.Pointer.X, world.ScreenSize.Y - input.Pointer.Y) * world.ScreenScale
            - input.CursorHotSpot;
        Raylib.DrawTextureV(textures.Get(input.CursorTexture), place, Raylib_cs.Color.White);
    }
}
