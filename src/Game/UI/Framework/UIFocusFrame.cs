namespace Vantrel.Game.UI;

/// <summary>
/// Draws a frame around the control with gamepad focus, whose highlight alone looks too much like a selected row.
/// </summary>
[AfterFrame(AfterFrameGroup.Followers)]
public sealed class UIFocusFrame : Component
{
    public RectTransform? frame;

    /// <summary>Pixels between the control and the frame.</summary>
    public float margin = 3;

    protected override void OnAfterFrame()
    {
        var control = World.Ui.IsNavigating ? World.Ui.Selected?.Get<RectTransform>() : null;
        frame?.SceneObject.SetActive(control != null);
        if (control == null || frame == null)
            return;
        frame.sizeDelta = control.Size + new Vector2(2 * margin);
        frame.Transform.Position =
            control.Transform.ToWorld(new Vector3((new Vector2(0.5f) - control.pivot) * control.Size, 0));
    }
}
