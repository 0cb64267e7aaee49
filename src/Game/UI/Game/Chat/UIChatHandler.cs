namespace Vantrel.Game.UI;

/// <summary>The chat panel: the last lines received, and a field whose first word may choose the channel.</summary>
public class UIChatHandler : UIBase
{
    public string globalCommand = "/a";

    /// <summary>Followed by the receiver's name.</summary>
    public string whisperCommand = "/w";

    public string partyCommand = "/p";
    public string guildCommand = "/g";
    public string systemCommand = "/s";

    /// <summary>Its release opens the field, or sends when the field is open.</summary>
    public KeyCode enterChatKey = KeyCode.Return;

    /// <summary>How many lines the history keeps.</summary>
    public int chatEntrySize = 30;

    /// <summary>Active only while the field is open.</summary>
    public List<SceneObject?> enterChatActiveObjects = [];

    public InputFieldWrapper? uiEnterChatField;
    public UIChatMessage? uiChatMessageTemplate;
    public Transform? uiChatMessageContainer;
    public ScrollView? scrollRect;

    /// <summary>Played when somebody else has written.</summary>
    public AudioSourceSetter? messageSound;

    private Action? refill;
    private bool movingToEnd;

    /// <summary>The last one that the panel itself has put into the field.</summary>
    private string givenCommand = "";

    /// <summary>False when the key press went to a button or another field; its release is then ignored.</summary>
    private bool hasKeyPress;

    /// <summary>
    /// Oldest first. It outlives the panel, so that a map change keeps the lines, and ends when another character plays: its
    /// player may be somebody else.
    /// </summary>
    public static List<ChatMessage> ChatMessages =>
        World.Current.Get<History>().ReadBy(BasePlayerCharacterController.OwningCharacter?.Id);

    public bool EnterChatFieldVisible { get; private set; }

    public string EnterChatMessage
    {
        get => uiEnterChatField?.text ?? "";
        set => uiEnterChatField?.text = value;
    }

    private UIList CacheList => field ??= UIList.AddTo(this, uiChatMessageTemplate, uiChatMessageContainer);

    public void ToggleEnterChatField()
    {
        if (EnterChatFieldVisible)
            HideEnterChatField();
        else
            ShowEnterChatField();
    }

    public void ShowEnterChatField()
    {
        enterChatActiveObjects.SetActive(true);
        uiEnterChatField?.ActivateInputField();
        uiEnterChatField?.Select();
        (movingToEnd, EnterChatFieldVisible) = (true, true);
    }

    public void HideEnterChatField()
    {
        enterChatActiveObjects.SetActive(false);
        uiEnterChatField?.DeactivateInputField();
        if (uiEnterChatField != null && World.Ui.Selected == uiEnterChatField.SceneObject)
            World.Ui.Selected = null;
        EnterChatFieldVisible = false;
    }

    /// <summary>The command stays in the field, so that the next line goes to the same channel.</summary>
    public void SendChatMessage()
    {
        string text = EnterChatMessage.Trim();
        if (BasePlayerCharacterController.OwningCharacter is not { } player || text.Length == 0 || text == givenCommand)
            return;
        var (channel, receiver, message) = Parse(text);
        GiveCommand(text[..^message.Length]);
        BaseGameNetworkManager.Singleton.EnterChat(channel, message, player.CharacterName, receiver);
        HideEnterChatField();
    }

    /// <summary>Puts a command into the field. Alone it isn't sent, or all near would read it.</summary>
    internal void GiveCommand(string command) => (EnterChatMessage, givenCommand) = (command, command.Trim());

    public void OnReceiveChat(ChatMessage message)
    {
        var messages = ChatMessages;
        messages.Add(message);
        if (messages.Count > chatEntrySize)
            messages.RemoveAt(0);
        if (message.sender != BasePlayerCharacterController.OwningCharacter?.CharacterName)
            messageSound?.Play();
        World.Ui.BeforeLayout(this, refill ??= Refill);
    }

    public void OnInputFieldValueChange(string text)
    {
        if (text.Length > 0 && !EnterChatFieldVisible)
            ShowEnterChatField();
    }

    protected override void OnBegin()
    {
        Refill();
        HideEnterChatField();
        uiEnterChatField?.onValueChanged?.AddOnce(OnInputFieldValueChange);
    }

    protected override void OnActivated() => BaseGameNetworkManager.Singleton.onClientReceiveChat += OnReceiveChat;

    protected override void OnDeactivated() => BaseGameNetworkManager.Singleton.onClientReceiveChat -= OnReceiveChat;

    protected override void OnFrame()
    {
        if (movingToEnd)
            uiEnterChatField?.MoveTextEnd(shift: false);
        movingToEnd = false;
        // Escape or a click elsewhere has ended the editing. Waits for the release: the click may be on the panel's own
        // buttons.
        if (EnterChatFieldVisible && uiEnterChatField is { isFocused: false }
            && !World.Input.IsHeld(KeyCode.Mouse0) && World.Input.Touches.Count == 0)
            HideEnterChatField();
        FollowKey();
    }

    private void FollowKey()
    {
        if (World.Input.WentDown(enterChatKey))
            hasKeyPress = uiEnterChatField?.isFocused == true || !GenericUtils.IsFocusInputField();
        if (!hasKeyPress || !World.Input.WentUp(enterChatKey))
            return;
        hasKeyPress = false;
        if (EnterChatFieldVisible)
            SendChatMessage();
        else
            ShowEnterChatField();
    }

    /// <summary>A command without a message is a local line like any other.</summary>
    private (ChatChannel Channel, string Receiver, string Message) Parse(string text)
    {
        if (text.Split(' ', 3) is [var first, var receiver, var whispered] && first == whisperCommand)
            return (ChatChannel.Whisper, receiver, whispered);
        if (text.Split(' ', 2) is [var command, var message] && FindChannel(command) is { } channel)
            return (channel, "", message);
        return (ChatChannel.Local, "", text);
    }

    private ChatChannel? FindChannel(string command) => command switch
    {
        _ when command == globalCommand => ChatChannel.Global,
        _ when command == partyCommand => ChatChannel.Party,
        _ when command == guildCommand => ChatChannel.Guild,
        _ when command == systemCommand => ChatChannel.System,
        _ => null,
    };

    private void Refill()
    {
        CacheList.Generate(ChatMessages, (_, message, row) =>
        {
            if (row?.Get<UIChatMessage>() is not { } entry)
                return;
            entry.uiChatHandler = this;
            entry.Data = message;
            entry.Show();
        });
        // The view stays at its end when the layout pass makes the list longer.
        scrollRect?.vertical = 0;
    }

    private sealed class History
    {
        private readonly List<ChatMessage> messages = [];
        private string? reader;

        /// <param name="characterId">Null between two maps.</param>
        public List<ChatMessage> ReadBy(string? characterId)
        {
            if (characterId != null && characterId != reader)
            {
                messages.Clear();
                reader = characterId;
            }
            return messages;
        }
    }
}
