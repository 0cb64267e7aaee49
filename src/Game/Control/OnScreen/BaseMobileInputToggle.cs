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

    /// <summary>Takes the release, which would else reach a button that it lies on and let go of what it holds.</summary>
    protected override void OnPointerUp(PointerEvent pointer) { }

    /// <summary>What it holds would stay held for good.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (isOn)
            OnToggle(isOn: false);
    }

    protected abstract void OnToggle(bool isOn);

    public sealed class BoolEvent : ContentEvent<bool>;
}
