namespace Vantrel.Game.UI;

/// <summary>Shows game messages and rewards as short lines that disappear after a while.</summary>
public sealed class UIGameMessageHandler : Component
{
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

    /// <summary>Seconds in which the same refusal isn't repeated.</summary>
    private const double REPEAT = 0.3;

    private GameMessage.Type lastRefusal;
    private double lastRefusalTime;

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

    /// <summary>A refusal is shown once, however many things were refused at a time.</summary>
    private void OnReceiveGameMessage(GameMessage message)
    {
        bool isSuccess = message.type is GameMessage.Type.RefineSuccess or GameMessage.Type.RepairSuccess;
        if (!isSuccess && message.type == lastRefusal && World.Time < lastRefusalTime + REPEAT)
            return;
        (lastRefusal, lastRefusalTime) = (isSuccess ? GameMessage.Type.None : message.type, World.Time);
        ShowLine(isSuccess ? successTemplate : null, LanguageManager.GetText(message.type));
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
        template ??= messageTemplate;
        if (template == null || !messageContainer.IsAlive() || text.Length == 0)
            return;

        // Many messages respond to a click in a window, and must be drawn in front of it.
        SceneObject.MoveToLast();
        var line = World.Instantiate(template, messageContainer.SceneObject);
        line.text = text;
        line.Transform.LocalScale = Vector3.One;
        World.Destroy(line.SceneObject, visibleDuration);
    }
}
