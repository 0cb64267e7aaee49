using System.Globalization;

namespace Vantrel.Game.UI;

/// <summary>Writes a mail and sends it, with gold if the player adds some. The server checks everything.</summary>
public class UISendMail : UIBase
{
    public InputFieldWrapper? inputReceiverName;
    public InputFieldWrapper? inputTitle;
    public InputFieldWrapper? inputContent;
    public InputFieldWrapper? inputGold;

    private bool isSending;

    public string ReceiverName => inputReceiverName?.text ?? "";

    public string Title => inputTitle?.text ?? "";

    public string Content => inputContent?.text ?? "";

    /// <summary>0 for a text that is no 32-bit number.</summary>
    public int Gold => int.TryParse(inputGold?.text, CultureInfo.InvariantCulture, out int gold) ? gold : 0;

    /// <summary>A second click before the answer would send the gold twice, so it does nothing.</summary>
    public void OnClickSend()
    {
        if (isSending)
            return;
        SetSending(true);
        if (!BaseGameNetworkManager.Singleton.RequestSendMail(ReceiverName, Title, Content, Gold, MailSendCallback))
            SetSending(false);
    }

    protected override void OnActivated()
    {
        inputReceiverName?.characterLimit = GameInstance.Singleton.maxCharacterNameLength;
        inputReceiverName?.text = "";
        inputTitle?.text = "";
        inputContent?.text = "";
        inputGold?.contentType = ContentType.IntegerNumber;
        inputGold?.text = "0";
    }

    private static UITextKeys? Describe(ResponseSendMailMessage.Error error) => error switch
    {
        ResponseSendMailMessage.Error.NotAvailable => UITextKeys.UI_ERROR_SERVICE_NOT_AVAILABLE,
        ResponseSendMailMessage.Error.NotAllowed => UITextKeys.UI_ERROR_MAIL_SEND_NOT_ALLOWED,
        ResponseSendMailMessage.Error.NoReceiver => UITextKeys.UI_ERROR_MAIL_SEND_NO_RECEIVER,
        ResponseSendMailMessage.Error.NotEnoughGold => UITextKeys.UI_ERROR_NOT_ENOUGH_GOLD,
        _ => null,
    };

    private void MailSendCallback(AckResponseCode code, ResponseSendMailMessage? response)
    {
        SetSending(false);
        if (ServiceAnswers.ReportFailure(code, response, Describe))
            return;
        ServiceAnswers.ReportSuccess(UITextKeys.UI_MAIL_SEND_SUCCESS);
        if (this.IsAlive())
            Hide();
    }

    private void SetSending(bool isSending)
    {
        this.isSending = isSending;
        foreach (var input in (ReadOnlySpan<InputFieldWrapper?>)[inputReceiverName, inputTitle, inputContent, inputGold])
        {
            input?.DeactivateInputField();
            input?.interactable = !isSending;
        }
    }
}
