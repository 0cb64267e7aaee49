namespace Vantrel.Game.Control;

/// <summary>Holds a named axis at a value while it is on, also against other controls that write it.</summary>
public class MobileInputToggleAxis : BaseMobileInputToggle
{
    public string axisName = "";
    public float axisValueWhenOff;
    public float axisValueWhileOn;

    protected override void OnToggle(bool isOn) =>
        InputManager.SetAxis(axisName, isOn ? axisValueWhileOn : axisValueWhenOff);

    protected override void OnFrame()
    {
        if (isOn)
            InputManager.SetAxis(axisName, axisValueWhileOn);
    }
}
