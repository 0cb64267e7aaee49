namespace Vantrel.Game.Control;

/// <summary>An on-screen switch that each press turns on or off.</summary>
public abstract class BaseMobileInputToggle : BaseMobileInputControl
{
    public float alphaWhileOff = 0.75f;
    public float alphaWhileOn = 1;

    /// <summary>The initial state; it raises no event.</summary>
    public bool isOn;
    public BoolEvent onToggle = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            OnToggle(value);
            onToggle.Invoke(value);
        }
    }

    public float GetAlphaByCurrentState() => isOn ? alphaWhileOn : alphaWhileOff;

    protected override void OnBegin()
    {
        base.OnBegin();
        ShowAlpha(GetAlphaByCurrentState());
    }

    protected override void OnPointerDown(PointerEvent pointer)
    {
        IsOn = !isOn;
        ShowAlpha(GetAlphaByCurrentState());
    }

    protected abstract void OnToggle(bool isOn);

    public sealed class BoolEvent : ContentEvent<bool>;
}
