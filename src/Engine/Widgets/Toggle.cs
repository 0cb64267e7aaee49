namespace Vantrel.Engine.Widgets;

public sealed class Toggle : Selectable
{
    public ContentEvent<bool> onValueChanged = new();

    private bool value;

    [Authored]
    public bool isOn
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            SetQuietly(value);
            if (!IsReady)
                return;
            if (value && group.IsAlive())
                group.TurnOffOthers(this);
            onValueChanged.Invoke(value);
        }
    }

    [Authored] public ToggleGroup? group { get; set; }

    /// <summary>Shown while on.</summary>
    [Authored] public Graphic? mark { get; set; }

    /// <summary>Raises no event and leaves the group alone.</summary>
    public void SetQuietly(bool value)
    {
        this.value = value;
        ShowMark();
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowMark();
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        group?.Members.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        group?.Members.Remove(this);
    }

    protected internal override void OnPointerClick(PointerEvent pointer)
    {
        if (Takes(pointer) && !(isOn && group.IsAlive()))
            isOn = !isOn;
    }

    private void ShowMark()
    {
        if (mark.IsAlive())
            mark.IsEnabled = value;
    }
}
