namespace Vantrel.Game.UI;

/// <summary>The dialogs that any screen may need, in every scene. An answer comes by callback.</summary>
public sealed class UISceneGlobal : Component
{
    public UIMessageDialog? uiMessageDialog;
    public UIInputDialog? uiInputDialog;

    /// <summary>Defaults to the input dialog; a password prompt then replaces an open input prompt.</summary>
    public UIInputDialog? uiPasswordDialog;

    /// <summary>Played by every <see cref="ControlSound"/>.</summary>
    public Zerv_SoundMaster_UI? controlSounds;

    public static UISceneGlobal? Singleton => World.Current.Singleton<UISceneGlobal>();

    public void ShowMessageDialog(
        string title,
        string description,
        bool showButtonOkay = true,
        bool showButtonYes = false,
        bool showButtonNo = false,
        bool showButtonCancel = false,
        Action? onClickOkay = null,
        Action? onClickYes = null,
        Action? onClickNo = null,
        Action? onClickCancel = null) =>
        uiMessageDialog?.Show(
            title, description, showButtonOkay, showButtonYes, showButtonNo, showButtonCancel,
            onClickOkay, onClickYes, onClickNo, onClickCancel);

    /// <param name="values">The text's format arguments.</param>
    public void ShowError(UITextKeys text, params ReadOnlySpan<object?> values) => ShowMessageDialog(
        LanguageManager.GetText(UITextKeys.UI_LABEL_ERROR), string.Format(LanguageManager.GetText(text), values));

    public void ShowInputDialog(
        string title,
        string description,
        Action<string>? onConfirmText,
        string defaultText = "",
        ContentType contentType = ContentType.Standard,
        int characterLimit = 0) =>
        uiInputDialog?.Show(title, description, onConfirmText, defaultText, contentType, characterLimit);

    public void ShowInputDialog(
        string title,
        string description,
        Action<int>? onConfirmInteger,
        int? minAmount = null,
        int? maxAmount = null,
        int defaultAmount = 0) =>
        uiInputDialog?.Show(title, description, onConfirmInteger, minAmount, maxAmount, defaultAmount);

    public void ShowInputDialog(
        string title,
        string description,
        Action<float>? onConfirmDecimal,
        float? minAmount = null,
        float? maxAmount = null,
        float defaultAmount = 0) =>
        uiInputDialog?.Show(title, description, onConfirmDecimal, minAmount, maxAmount, defaultAmount);

    /// <summary>Asks how many of an item are meant: at least one.</summary>
    /// <param name="isMeant">False once the item has gone, or the window in which it was asked about.</param>
    /// <param name="describeSum">What so many of them cost or bring; null where nothing is paid.</param>
    internal void AskItemAmount(
        UITextKeys title,
        UITextKeys description,
        BaseItem item,
        Action<int> onConfirmed,
        int maxAmount,
        int defaultAmount,
        Func<bool> isMeant,
        Func<int, string>? describeSum = null)
    {
        string question = LanguageManager.GetText(description);
        ShowInputDialog(
            $"{LanguageManager.GetText(title)}: {item.Title}", question, onConfirmed, 1, maxAmount, defaultAmount);
        uiInputDialog?.CloseUnless(isMeant);
        if (describeSum != null)
            uiInputDialog?.DescribeAmount(amount => $"{question}\n{describeSum(amount)}");
    }

    public void ShowPasswordDialog(
        string title,
        string description,
        Action<string>? onConfirmText,
        string defaultText = "",
        ContentType contentType = ContentType.Pin,
        int characterLimit = 0) =>
        uiPasswordDialog?.Show(title, description, onConfirmText, defaultText, contentType, characterLimit);

    /// <summary>For screens that end while they ask for something: the answer would come too late.</summary>
    internal void HideInputDialogs()
    {
        foreach (var dialog in (ReadOnlySpan<UIInputDialog?>)[uiInputDialog, uiPasswordDialog])
        {
            if (dialog.IsAlive() && dialog.IsVisible())
                dialog.Hide();
        }
    }

    public void ShowDisconnectDialog(DisconnectInfo disconnectInfo)
    {
        UITextKeys? key = disconnectInfo.Reason switch
        {
            DisconnectReason.ConnectionFailed => UITextKeys.UI_ERROR_CONNECTION_FAILED,
            DisconnectReason.Timeout => UITextKeys.UI_ERROR_CONNECTION_TIMEOUT,
            DisconnectReason.HostUnreachable => UITextKeys.UI_ERROR_HOST_UNREACHABLE,
            DisconnectReason.RemoteClosed => UITextKeys.UI_ERROR_REMOTE_CONNECTION_CLOSE,
            DisconnectReason.Dropped => UITextKeys.UI_ERROR_KICKED_FROM_SERVER,
            DisconnectReason.Rejected => UITextKeys.UI_ERROR_CONNECTION_REJECTED,
            DisconnectReason.InvalidProtocol => UITextKeys.UI_ERROR_INVALID_PROTOCOL,
            DisconnectReason.UnknownAddress => UITextKeys.UI_ERROR_UNKNOWN_ADDRESS,
            DisconnectReason.UnknownContent => UITextKeys.UI_ERROR_OTHER_CONTENT,
            _ => null,
        };
        string text = Refusal.Describe(disconnectInfo)
            ?? (key == null ? LanguageManager.GetUnknowTitle() : LanguageManager.GetText(key.Value));
        ShowMessageDialog(LanguageManager.GetText(UITextKeys.UI_LABEL_DISCONNECTED), text);
    }

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        uiPasswordDialog ??= uiInputDialog;
    }
}
