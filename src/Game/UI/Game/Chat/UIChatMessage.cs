namespace Vantrel.Game.UI;

/// <summary>One line of the chat, in the format of its channel. What players wrote shows as plain text.</summary>
public class UIChatMessage : UISelectionEntry<ChatMessage>
{
    // {0}: the sender, {1}: the message.
    public UILocaleKeySetting formatLocal = UIFormatKeys.UI_FORMAT_CHAT_LOCAL;
    public UILocaleKeySetting formatGlobal = UIFormatKeys.UI_FORMAT_CHAT_GLOBAL;
    public UILocaleKeySetting formatWhisper = UIFormatKeys.UI_FORMAT_CHAT_WHISPER;
    public UILocaleKeySetting formatParty = UIFormatKeys.UI_FORMAT_CHAT_PARTY;
    public UILocaleKeySetting formatGuild = UIFormatKeys.UI_FORMAT_CHAT_GUILD;

    /// <summary>{0}: the message.</summary>
    public UILocaleKeySetting formatSystem = UIFormatKeys.UI_FORMAT_CHAT_SYSTEM;

    public TextWrapper? uiTextMessage;

    /// <summary>Set by the panel that made the entry.</summary>
    public UIChatHandler? uiChatHandler;

    public override object? Subject => Data.sender;

    /// <summary>Begins a whisper to the sender. Nobody would read the answer to an announcement.</summary>
    public void OnClickEntry()
    {
        if (Data.sender == BaseGameNetworkManager.CHAT_SYSTEM_ANNOUNCER_SENDER)
            return;
        uiChatHandler?.ShowEnterChatField();
        // Without the last space, the answer's first word would run into the name, and all would read it.
        uiChatHandler?.GiveCommand($"{uiChatHandler.whisperCommand} {Data.sender} ");
    }

    protected override void UpdateData()
    {
        // A line break would let a message pose as somebody else's line.
        string message = Markup.Escape(Data.message).ReplaceLineEndings(" "), sender = Markup.Escape(Data.sender);
        uiTextMessage?.text = Data.channel switch
        {
            ChatChannel.Local => formatLocal.Format(sender, message),
            ChatChannel.Global => formatGlobal.Format(sender, message),
            ChatChannel.Whisper => formatWhisper.Format(sender, message),
            ChatChannel.Party => formatParty.Format(sender, message),
            ChatChannel.Guild => formatGuild.Format(sender, message),
            ChatChannel.System => formatSystem.Format(message),
            _ => "",
        };
    }
}
