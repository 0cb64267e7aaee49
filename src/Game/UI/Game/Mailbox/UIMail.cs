namespace Vantrel.Game.UI;

/// <summary>One mail with its attachments, to claim them or to delete it.</summary>
public class UIMail : UIBase
{
    public UILocaleKeySetting formatSenderName = UIFormatKeys.UI_FORMAT_MAIL_SENDER_NAME;
    public UILocaleKeySetting formatTitle = UIFormatKeys.UI_FORMAT_MAIL_TITLE;
    public UILocaleKeySetting formatContent = UIFormatKeys.UI_FORMAT_MAIL_CONTENT;
    public UILocaleKeySetting formatGold = UIFormatKeys.UI_FORMAT_GOLD;
    public UILocaleKeySetting formatSentDate = UIFormatKeys.UI_FORMAT_MAIL_SENT_DATE;
    public TextWrapper? textSenderName;
    public TextWrapper? textTitle;
    public TextWrapper? textContent;
    public TextWrapper? textGold;
    public TextWrapper? textSentDate;
    public UICharacterCurrencies? uiCurrencies;
    public UICharacterItems? uiItems;

    /// <summary>The list that opened it; set by that list.</summary>
    public UIMailList? uiMailList;

    private string? mailId;
    private Mail? shownMail;

    /// <summary>
    /// The mail whose claim or deletion isn't answered yet. A second click would report that it has failed.
    /// </summary>
    private string? askedId;

    /// <summary>Setting another id reads that mail.</summary>
    public string? MailId
    {
        get => mailId;
        set
        {
            if (mailId == value)
                return;
            mailId = value;
            ReadMail();
        }
    }

    private static BaseGameNetworkManager Manager => BaseGameNetworkManager.Singleton;

    /// <summary>The dialog is empty until the answer comes.</summary>
    public void ReadMail()
    {
        UpdateData(null);
        // The mail before it may have been scrolled.
        textContent?.SceneObject.GetInParents<ScrollView>()?.vertical = 1;
        if (mailId is { } id)
            Manager.RequestReadMail(id, (code, response) => ReadMailCallback(id, code, response));
    }

    public void OnClickClaimItems()
    {
        if (mailId is { } id && id != askedId
            && Manager.RequestClaimMailItems(id, (code, response) => ClaimMailItemsCallback(id, code, response)))
            askedId = id;
    }

    public void OnClickDelete()
    {
        if (mailId is { } id && id != askedId
            && Manager.RequestDeleteMail(id, (code, response) => DeleteMailCallback(id, code, response)))
            askedId = id;
    }

    /// <param name="mail">Null empties the dialog.</param>
    public void UpdateData(Mail? mail)
    {
        shownMail = mail;
        textSenderName.ShowMailText(formatSenderName, mail?.SenderName);
        textTitle.ShowMailText(formatTitle, mail?.Title);
        textContent.ShowMailText(formatContent, mail?.Content ?? "");
        textGold?.text = formatGold.Format((mail?.Gold ?? 0).ToText());
        textSentDate.ShowSentDate(formatSentDate, mail?.SentTimestamp ?? 0);

        var player = BasePlayerCharacterController.OwningCharacter;
        var currencies = mail?.Currencies.Select(static entry => CharacterCurrency.Create(entry.Key, entry.Value)).ToList();
        ShowIf(currencies?.Count > 0, uiCurrencies);
        uiCurrencies?.UpdateData(player, currencies);
        var items = mail?.Items.Select(static entry => CharacterItem.Create(entry.Key, 1, entry.Value)).ToList();
        ShowIf(items?.Count > 0, uiItems);
        uiItems?.UpdateData(player, items);
    }

    protected internal override void OnLanguageChange() => UpdateData(shownMail);

    private static void ShowIf(bool isFilled, UIBase? panel)
    {
        if (isFilled)
            panel?.Show();
        else
            panel?.Hide();
    }

    private static UITextKeys? Describe(ResponseReadMailMessage.Error error) => error switch
    {
        ResponseReadMailMessage.Error.NotAvailable => UITextKeys.UI_ERROR_SERVICE_NOT_AVAILABLE,
        ResponseReadMailMessage.Error.NotAllowed => UITextKeys.UI_ERROR_MAIL_READ_NOT_ALLOWED,
        _ => null,
    };

    private static UITextKeys? Describe(ResponseClaimMailItemsMessage.Error error) => error switch
    {
        ResponseClaimMailItemsMessage.Error.NotAvailable => UITextKeys.UI_ERROR_SERVICE_NOT_AVAILABLE,
        ResponseClaimMailItemsMessage.Error.NotAllowed => UITextKeys.UI_ERROR_MAIL_CLAIM_NOT_ALLOWED,
        ResponseClaimMailItemsMessage.Error.AlreadyClaimed => UITextKeys.UI_ERROR_MAIL_CLAIM_ALREADY_CLAIMED,
        ResponseClaimMailItemsMessage.Error.CannotCarry => UITextKeys.UI_ERROR_MAIL_CLAIM_CANNOT_CARRY,
        _ => null,
    };

    private static UITextKeys? Describe(ResponseDeleteMailMessage.Error error) => error switch
    {
        ResponseDeleteMailMessage.Error.NotAvailable => UITextKeys.UI_ERROR_SERVICE_NOT_AVAILABLE,
        ResponseDeleteMailMessage.Error.NotAllowed => UITextKeys.UI_ERROR_MAIL_DELETE_NOT_ALLOWED,
        _ => null,
    };

    private void ReadMailCallback(string id, AckResponseCode code, ResponseReadMailMessage? response)
    {
        if (!this.IsAlive() || id != mailId)
            return;

        // Left open after a failure, it would repeat the read and its error at every refresh of the list.
        if (ServiceAnswers.ReportFailure(code, response, Describe))
            Close();
        else
            UpdateData(response.mail);
    }

    private void ClaimMailItemsCallback(string id, AckResponseCode code, ResponseClaimMailItemsMessage? response)
    {
        askedId = null;
        if (!ServiceAnswers.ReportFailure(code, response, Describe))
            Finish(id, UITextKeys.UI_MAIL_CLAIM_SUCCESS);
    }

    private void DeleteMailCallback(string id, AckResponseCode code, ResponseDeleteMailMessage? response)
    {
        askedId = null;
        if (!ServiceAnswers.ReportFailure(code, response, Describe))
            Finish(id, UITextKeys.UI_MAIL_DELETE_SUCCESS);
    }

    /// <summary>A mail that the player has opened meanwhile stays open.</summary>
    private void Finish(string id, UITextKeys success)
    {
        ServiceAnswers.ReportSuccess(success);
        if (!this.IsAlive())
            return;
        if (id == mailId)
            Close();
        uiMailList?.Refresh();
    }

    /// <summary>Forgets the mail, so that selecting it again reads it again.</summary>
    private void Close()
    {
        mailId = null;
        Hide();
    }
}
