using System.Globalization;

namespace Vantrel.Game.UI;

/// <summary>Asks for a text or an amount. One too large is cut while it is typed, one too small means none.</summary>
public class UIInputDialog : QuestionDialog, ISubjectHolder
{
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public InputFieldWrapper? uiInputField;
    public Button? buttonConfirm;

    /// <summary>Parses the text and calls the confirm callback; false if the text can't be parsed.</summary>
    private Func<string, bool>? answer;

    /// <summary>The largest number that may be typed, in its own type; null for any number and for a text.</summary>
    private object? maximum;

    /// <summary>The description for the amount that is typed at present; none if it is always the same.</summary>
    private Func<int, string>? describe;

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

    /// <summary>Each question has its own.</summary>
    object? ISubjectHolder.Subject => answer;

    public string InputFieldText
    {
        get => uiInputField?.text ?? "";
        set => uiInputField?.text = value;
    }

    public void Show(
        string title,
        string description,
        Action<string>? onConfirmText,
        string defaultText = "",
        ContentType contentType = ContentType.Standard,
        int characterLimit = 0)
    {
        maximum = null;
        answer = text =>
        {
            onConfirmText?.Invoke(text);
            return true;
        };
        Show(title, description, defaultText, contentType, characterLimit);
    }

    public void Show(
        string title,
        string description,
        Action<int>? onConfirmInteger,
        int? minAmount = null,
        int? maxAmount = null,
        int defaultAmount = 0) =>
        ShowAmount(
            title, description, onConfirmInteger, minAmount, maxAmount, $"{defaultAmount}", ContentType.IntegerNumber);

    public void Show(
        string title,
        string description,
        Action<float>? onConfirmDecimal,
        float? minAmount = null,
        float? maxAmount = null,
        float defaultAmount = 0) =>
        ShowAmount(
            title, description, onConfirmDecimal, minAmount, maxAmount, $"{defaultAmount:0.######}",
            ContentType.DecimalNumber);

    /// <summary>To be called after the dialog is shown for a whole amount.</summary>
    internal void DescribeAmount(Func<int, string> describe)
    {
        this.describe = describe;
        UpdateDescription();
    }

    public void OnClickConfirm()
    {
        if (!CloseIfOver() && answer?.Invoke(InputFieldText) == true)
            Hide();
    }

    /// <summary>Cuts a typed integer to the maximum. Text that isn't a number yet stays as typed.</summary>
    public void ValidateIntAmount(string text) => Validate<int>(text);

    /// <inheritdoc cref="ValidateIntAmount"/>
    public void ValidateFloatAmount(string text) => Validate<float>(text);

    protected override void OnActivated() => buttonConfirm?.onClick.AddOnce(OnClickConfirm);

    private static bool TryRead<T>(string text, out T amount) where T : struct, INumber<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out amount) && T.IsFinite(amount);

    private void ShowAmount<T>(
        string title, string description, Action<T>? onConfirm, T? min, T? max, string defaultText, ContentType contentType)
        where T : struct, INumber<T>
    {
        if (min > max)
        {
            Log.Warning(this, "min amount is more than max amount");
            min = null;
        }
        maximum = max;
        answer = text =>
        {
            if (!TryRead(text, out T amount))
                return false;
            if (!(amount < min))
                onConfirm?.Invoke(amount);
            return true;
        };
        Show(title, description, defaultText, contentType, characterLimit: 0);
    }

    private void Show(string title, string description, string defaultText, ContentType contentType, int characterLimit)
    {
        describe = null;
        (Title, Description, InputFieldText) = (title, description, defaultText);
        if (uiInputField != null)
        {
            (uiInputField.contentType, uiInputField.characterLimit) = (contentType, characterLimit);
            uiInputField.onValueChanged?.AddOnce(OnValueChanged);
        }
        Show();
    }

    private void OnValueChanged(string text)
    {
        ValidateIntAmount(text);
        ValidateFloatAmount(text);
        UpdateDescription();
    }

    private void UpdateDescription()
    {
        if (describe != null && TryRead(InputFieldText, out int amount))
            Description = describe(Math.Max(amount, 0));
    }

    /// <summary>Does nothing while the dialog asks for another kind of value.</summary>
    private void Validate<T>(string text) where T : struct, INumber<T>
    {
        if (maximum is T max && TryRead(text, out T amount) && amount > max)
            InputFieldText = $"{max}";
    }
}
