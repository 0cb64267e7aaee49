namespace Vantrel.Engine.Widgets;

/// <summary>An on-screen keyboard, shown when a text field is pressed by touch or gamepad.</summary>
public sealed class ScreenKeyboard : Component
{
    /// <summary>The child that is shown and hidden.</summary>
    public SceneObject? panel;

    /// <summary>Repeats the field's text, which the panel may cover.</summary>
    public Text? echo;

    /// <summary>A button with a child text, copied into <see cref="keyContainer"/> for each letter.</summary>
    public SceneObject? keyTemplate;
    public SceneObject? keyContainer;
    public string letters = "";

    private readonly List<Text> captions = [];
    private bool isShifted;

    private InputField? Field => World.Ui.TypedOnScreen is { IsEdited: true } typed ? typed : null;

    /// <summary>Also releases shift.</summary>
    public void Type(string text)
    {
        Field?.Type(text);
        Shift(false);
    }

    public void Erase() => Field?.EraseBack();

    public void ToggleShift() => Shift(!isShifted);

    /// <summary>The field stays in edit mode, or the chat would close. Gamepad focus returns to it.</summary>
    public void Close()
    {
        World.Ui.SelectFirst(Field?.SceneObject);
        World.Ui.TypedOnScreen = null;
    }

    protected internal override void OnAfterFrame()
    {
        if (Field == null || World.Input.Device == DeviceKind.Keyboard)
            World.Ui.TypedOnScreen = null;
        if (Field is not { } typed)
        {
            panel?.SetActive(false);
            return;
        }
        if (panel is { IsActive: false })
        {
            AddKeys();
            Shift(typed.text.Length == 0);
            panel.SetActive(true);
        }
        echo?.text = typed.shown?.text ?? "";
    }

    private void AddKeys()
    {
        while (keyTemplate != null && captions.Count < letters.Length)
        {
            var key = World.Instantiate(keyTemplate, keyContainer);
            var caption = key.GetInChildren<Text>(includeInactive: true)!;
            key.Get<Button>()!.onClick.Add(() => Type(caption.text));
            captions.Add(caption);
        }
    }

    private void Shift(bool isOn)
    {
        isShifted = isOn;
        for (int i = 0; i < captions.Count; i++)
            captions[i].text = (isOn ? char.ToUpperInvariant(letters[i]) : letters[i]).ToString();
    }
}
