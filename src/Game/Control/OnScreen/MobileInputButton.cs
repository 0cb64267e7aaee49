namespace Vantrel.Game.Control;

/// <summary>Holds a named button while a finger is on it.</summary>
public class MobileInputButton : BaseMobileInputControl
{
    public string keyName = "";
    public float alphaWhileIdling = 1;
    public float alphaWhilePressing = 0.75f;

    private bool buttonAlreadyDown;

    public void SetIdleState() => ShowAlpha(alphaWhileIdling);

    public void SetPressedState() => ShowAlpha(alphaWhilePressing);

    protected override void OnBegin()
    {
        base.OnBegin();
        SetIdleState();
    }

    protected override void OnPointerDown(PointerEvent pointer)
    {
        SetPressedState();
        InputManager.SetButtonDown(keyName);
        buttonAlreadyDown = true;
    }

    protected override void OnPointerUp(PointerEvent pointer) => Release();

    protected override void OnDeactivated()
    {
        if (buttonAlreadyDown)
            Release();
    }

    private void Release()
    {
        SetIdleState();
        InputManager.SetButtonUp(keyName);
        buttonAlreadyDown = false;
    }
}
