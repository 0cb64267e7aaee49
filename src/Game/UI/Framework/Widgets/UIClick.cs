namespace Vantrel.Game.UI;

/// <summary>Raises a separate event for each mouse button.</summary>
public class UIClick : Widget
{
    public ContentEvent onLeftClick = new();
    public ContentEvent onMiddleClick = new();
    public ContentEvent onRightClick = new();

    protected override void OnPointerClick(PointerEvent pointer)
    {
        switch (pointer.Button)
        {
            case KeyCode.Mouse0:
                onLeftClick.Invoke();
                break;
            case KeyCode.Mouse1:
                onRightClick.Invoke();
                break;
            case KeyCode.Mouse2:
                onMiddleClick.Invoke();
                break;
        }
    }
}
