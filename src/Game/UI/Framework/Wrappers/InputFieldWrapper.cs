namespace Vantrel.Game.UI;

public class InputFieldWrapper : WidgetWrapper<InputField>
{
    public InputField? nativeInputField;

    /// <summary>Setting a different text raises the field's change event.</summary>
    public virtual string text
    {
        get => Widget?.text ?? "";
        set => Set(widget => widget.text = value);
    }

    public virtual bool interactable
    {
        get => Widget?.interactable ?? false;
        set => Set(widget => widget.interactable = value);
    }

    public virtual bool multiLine => lineType != LineType.SingleLine;

    public bool isFocused => Widget?.IsEdited ?? false;

    /// <summary>Setting null removes all listeners.</summary>
    public virtual ContentEvent<string>? onValueChanged
    {
        get => Widget?.onValueChanged;
        set => Set(widget => widget.onValueChanged = value ?? new ContentEvent<string>());
    }

    /// <summary>0: no limit.</summary>
    public virtual int characterLimit
    {
        get => Widget?.characterLimit ?? 0;
        set => Set(widget => widget.characterLimit = value);
    }

    public virtual ContentType contentType
    {
        get => Widget?.contentType ?? default;
        set => Set(widget => widget.contentType = value);
    }

    public virtual InputType inputType
    {
        get => Widget?.inputType ?? default;
        set => Set(widget => widget.inputType = value);
    }

    public virtual LineType lineType
    {
        get => Widget?.lineType ?? default;
        set => Set(widget => widget.lineType = value);
    }

    protected override InputField? Native
    {
        get => nativeInputField;
        set => nativeInputField = value;
    }

    public void Select() => Set(widget => World.Ui.Selected = widget.SceneObject);

    public void ActivateInputField() => Set(widget => widget.BeginEdit());

    public void DeactivateInputField() => Set(widget => widget.EndEdit());

    /// <param name="shift">Extends the selection to the new caret position.</param>
    public void MoveTextStart(bool shift) => Set(widget => widget.MoveToStart(shift));

    public void MoveTextEnd(bool shift) => Set(widget => widget.MoveToEnd(shift));

    private void Set(Action<InputField> change)
    {
        if (Widget is { } widget)
            change(widget);
    }
}
