namespace Vantrel.Game.Control;

/// <summary>A software cursor with four sprites. Its image needs an object of its own.</summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class Zerv_CursorController : Component
{
    public Image? cursorMainImage;
    public Sprite? cursorNotOverEnemy;
    public Sprite? cursorOverEnemy;
    public Sprite? cursorOverUI;
    public Sprite? cursorNotOverUI;

    /// <summary>The newest one.</summary>
    public static Zerv_CursorController? instance => World.Current.Singleton<Zerv_CursorController>();

    public void ActivateUICursor() => cursorMainImage?.sprite = cursorOverUI;

    public void ActivateDefaultUICursor() => cursorMainImage?.sprite = cursorNotOverUI;

    public void ActivateCrosshairCursorAttack() => cursorMainImage?.sprite = cursorOverEnemy;

    public void ActivateDefaultCursorAttack() => cursorMainImage?.sprite = cursorNotOverEnemy;

    public void ActivateCursor() => cursorMainImage?.IsEnabled = true;

    public void DeactivateCursor() => cursorMainImage?.IsEnabled = false;

    public void ToggleCursor() => cursorMainImage?.IsEnabled = !cursorMainImage.IsEnabled;

    protected override void OnCreate() => World.TakeOverSingleton(this);

    protected override void OnAfterFrame()
    {
        if (cursorMainImage == null)
            return;
        var input = World.Input;
        input.IsCursorDrawn = cursorMainImage.IsEnabled;
        cursorMainImage.SceneObject.SetActive(
            input is { IsCursorVisible: true, IsCursorLocked: false }
                and ({ IsMousePointing: true, IsMouseUnattended: false } or { IsStickPointing: true }));
        if (cursorMainImage.IsEnabled)
            cursorMainImage.Transform.Position = new Vector3(input.Pointer, 0);
    }

    protected override void OnDeactivated() => World.Input.IsCursorDrawn = false;
}
