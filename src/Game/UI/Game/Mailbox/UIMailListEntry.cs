namespace Vantrel.Game.UI;

/// <summary>One row of the mailbox.</summary>
public class UIMailListEntry : UISelectionEntry<MailListEntry?>
{
    public UILocaleKeySetting formatSenderName = UIFormatKeys.UI_FORMAT_MAIL_SENDER_NAME;
    public UILocaleKeySetting formatTitle = UIFormatKeys.UI_FORMAT_MAIL_TITLE;
    public UILocaleKeySetting formatSentDate = UIFormatKeys.UI_FORMAT_MAIL_SENT_DATE;
    public TextWrapper? textSenderName;
    public TextWrapper? textTitle;
    public TextWrapper? textSentDate;

    public override object? Subject => Data?.Id;

    protected override void UpdateData()
    {
        textSenderName.ShowMailText(formatSenderName, Data?.SenderName);
        textTitle.ShowMailText(formatTitle, Data?.Title);
        textSentDate.ShowSentDate(formatSentDate, Data?.SentTimestamp ?? 0);
    }
}

public sealed class MailListEntryEvent : ContentEvent<MailListEntry?>;

public sealed class UIMailListEntryEvent : ContentEvent<UIMailListEntry>;

public sealed class UIMailListSelectionManager
    : UISelectionManager<MailListEntry?, UIMailListEntry, MailListEntryEvent, UIMailListEntryEvent>;
