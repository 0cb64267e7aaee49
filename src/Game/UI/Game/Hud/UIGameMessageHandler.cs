namespace Vantrel.Game.UI;

/// <summary>Shows game messages and rewards as short lines that disappear after a while.</summary>
public sealed class UIGameMessageHandler : Component
{
    /// <summary>
    /// Seconds after which the same refusal answers another act. Whoever holds a key is refused about once a second.
    /// </summary>
    private const double PAUSE = 1.5;

    public TextWrapper? messageTemplate;

    // Unset templates fall back to the message template.
    public TextWrapper? successTemplate;
    public TextWrapper? rewardExpTemplate;
    public TextWrapper? rewardGoldTemplate;
    public TextWrapper? rewardItemTemplate;

    // {0}: the amount. For items, {0}: the title, {1}: the amount.
    public UILocaleKeySetting formatKeyRewardExp = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_EXP;
    public UILocaleKeySetting formatKeyRewardGold = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_GOLD;
    public UILocaleKeySetting formatKeyRewardItem = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_ITEM;

    /// <summary>{0}: the title of the item.</summary>
    public UILocaleKeySetting formatKeyWornOut = UIFormatKeys.UI_CUSTOM;
    public Transform? messageContainer;

    /// <summary>Seconds.</summary>
    public float visibleDuration;

    /// <summary>The last line of each refusal, and when that was raised last.</summary>
    private readonly Dictionary<GameMessage.Type, (SceneObject Line, Routine Removal, double Time)> refusals = [];

    protected override void OnActivated()
    {
        var manager = BaseGameNetworkManager.Singleton;
        manager.onClientReceiveGameMessage += OnReceiveGameMessage;
        manager.onNotifyRewardExp += OnNotifyRewardExp;
        manager.onNotifyRewardGold += OnNotifyRewardGold;
        manager.onNotifyRewardItem += OnNotifyRewardItem;
    }

    protected override void OnDeactivated()
    {
        var manager = BaseGameNetworkManager.Singleton;
        manager.onClientReceiveGameMessage -= OnReceiveGameMessage;
        manager.onNotifyRewardExp -= OnNotifyRewardExp;
        manager.onNotifyRewardGold -= OnNotifyRewardGold;
        manager.onNotifyRewardItem -= OnNotifyRewardItem;
    }

    /// <summary>In the looks of a reward.</summary>
    internal void ShowGain(string text) => ShowLine(rewardItemTemplate, text);

    private void OnReceiveGameMessage(GameMessage message)
    {
        string text = LanguageManager.GetText(message.type);
        if (message.type is GameMessage.Type.RefineSuccess or GameMessage.Type.RepairSuccess)
            ShowLine(successTemplate, text);
        // Not grouped like refusals: each failed attempt costs something.
        else if (message.type == GameMessage.Type.RefineFail)
            ShowLine(null, text);
        else
            ShowRefusal(message.type, text);
    }

    /// <summary>
    /// A refusal that stands there already isn't repeated but stays longer. When it answers another act, it appears anew.
    /// </summary>
    private void ShowRefusal(GameMessage.Type type, string text)
    {
        var (line, removal, time) = refusals.GetValueOrDefault(type);
        removal?.Stop();
        if (line.IsAlive() && World.Time < time + PAUSE)
            MoveToFront();
        else
        {
            if (line != null)
                World.Destroy(line);
            line = MakeLine(null, text);
        }
        if (line != null)
            refusals[type] = (line, World.CallLater(this, visibleDuration, () => World.Destroy(line)), World.Time);
    }

    private void OnNotifyRewardExp(int exp) => ShowLine(rewardExpTemplate, formatKeyRewardExp.Format(exp));

    private void OnNotifyRewardGold(int gold) => ShowLine(rewardGoldTemplate, formatKeyRewardGold.Format(gold));

    private void OnNotifyRewardItem(int dataId, short amount)
    {
        if (!GameInstance.Items.TryGetValue(dataId, out var item))
            return;
        if (amount > 0)
            ShowLine(rewardItemTemplate, formatKeyRewardItem.Format(item.Title, amount));
        else
            ShowLine(null, formatKeyWornOut.Format(item.Title));
    }

    private void ShowLine(TextWrapper? template, string text)
    {
        if (MakeLine(template, text) is { } line)
            World.Destroy(line, visibleDuration);
    }

    private SceneObject? MakeLine(TextWrapper? template, string text)
    {
        template ??= messageTemplate;
        if (template == null || !messageContainer.IsAlive() || text.Length == 0)
            return null;
        MoveToFront();
        var line = World.Instantiate(template, messageContainer.SceneObject);
        line.text = text;
        line.Transform.LocalScale = Vector3.One;
        return line.SceneObject;
    }

    /// <summary>Many messages respond to a click in a window.</summary>
    private void MoveToFront() => SceneObject.MoveToLast();
}
