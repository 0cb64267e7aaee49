namespace Vantrel.Game.UI;

/// <summary>
/// A message with up to four buttons. It hides after the button's callback, so a callback that wants to show this
/// dialog again has to wait for the next frame.
/// </summary>
public class UIMessageDialog : QuestionDialog, ISubjectHolder
{
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public Button? buttonOkay;
    public Button? buttonYes;
    public Button? buttonNo;
    public Button? buttonCancel;

    private Action? onClickOkay;
    private Action? onClickYes;
    private Action? onClickNo;
    private Action? onClickCancel;
    private bool beginsWithNo;

    public string Title
    {
        get => uiTextTitle?.text ?? "";
        set => uiTextTitle?.text = value;
    }

    public string Description
    {
        get => uiTextDescription?.text ?? "";
        set => uiTextDescription?.text = value;
    }

    object? ISubjectHolder.Subject => (Title, Description);

    public bool ShowButtonOkay
    {
        get => IsShown(buttonOkay);
        set => SetShown(buttonOkay, value);
    }

    public bool ShowButtonYes
    {
        get => IsShown(buttonYes);
        set => SetShown(buttonYes, value);
    }

    public bool ShowButtonNo
    {
        get => IsShown(buttonNo);
        set => SetShown(buttonNo, value);
    }

    public bool ShowButtonCancel
    {
        get => IsShown(buttonCancel);
        set => SetShown(buttonCancel, value);
    }

    /// <param name="beginsWithNo">For what can't be undone: a key or a gamepad has to choose "Yes" first.</param>
    public void Show(
        string title,
        string description,
        bool showButtonOkay = true,
        bool showButtonYes = false,
        bool showButtonNo = false,
        bool showButtonCancel = false,
        Action? onClickOkay = null,
        Action? onClickYes = null,
        Action? onClickNo = null,
        Action? onClickCancel = null,
        bool beginsWithNo = false)
    {
        (Title, Description) = (title, description);
        (ShowButtonOkay, ShowButtonYes, ShowButtonNo, ShowButtonCancel) =
            (showButtonOkay, showButtonYes, showButtonNo, showButtonCancel);
        (this.onClickOkay, this.onClickYes, this.onClickNo, this.onClickCancel) =
            (onClickOkay, onClickYes, onClickNo, onClickCancel);
        if (beginsWithNo != this.beginsWithNo && buttonYes != null && buttonNo != null)
            (buttonYes.isDefault, buttonNo.isDefault) = (buttonNo.isDefault, buttonYes.isDefault);
        this.beginsWithNo = beginsWithNo;
        Show();
        if (!beginsWithNo)
            return;
        World.Ui.SelectFirst(buttonNo?.SceneObject);
        // For Tab and Return.
        World.Ui.Selected = buttonNo?.SceneObject;
    }

    public void OnClickOkay() => Answer(onClickOkay);

    public void OnClickYes() => Answer(onClickYes);

    public void OnClickNo() => Answer(onClickNo);

    public void OnClickCancel() => Answer(onClickCancel);

    protected override void OnActivated()
    {
        buttonOkay?.onClick.AddOnce(OnClickOkay);
        buttonYes?.onClick.AddOnce(OnClickYes);
        buttonNo?.onClick.AddOnce(OnClickNo);
        buttonCancel?.onClick.AddOnce(OnClickCancel);
    }

    private static bool IsShown(Button? button) => button.IsAlive() && button.SceneObject.IsActive;

    private static void SetShown(Button? button, bool isShown)
    {
        if (button.IsAlive())
            button.SceneObject.SetActive(isShown);
    }

    private void Answer(Action? callback)
    {
        if (CloseIfOver())
            return;
        callback?.Invoke();
        Hide();
    }
}
