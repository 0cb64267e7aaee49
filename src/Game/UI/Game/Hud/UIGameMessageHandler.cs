namespace Vantrel.Game.UI;

/// <summary>Tells in short lines what the game has to say: refusals, and what was won. Each line goes by itself.</summary>
public sealed class UIGameMessageHandler : Component
{
    public TextWrapper? messageTemplate;

    // The first one serves for all that are unset.
    public TextWrapper? successTemplate;
    public TextWrapper? rewardExpTemplate;
    public TextWrapper? rewardGoldTemplate;
    public TextWrapper? rewardItemTemplate;

    // {0}: how much; of an item its title, and {1}: how many.
    public UILocaleKeySetting formatKeyRewardExp = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_EXP;
    public UILocaleKeySetting formatKeyRewardGold = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_GOLD;
    public UILocaleKeySetting formatKeyRewardItem = UIFormatKeys.UI_FORMAT_NOTIFY_REWARD_ITEM;
    public Transform? messageContainer;

    /// <summary>Seconds.</summary>
    public float visibleDuration;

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

    private void OnReceiveGameMessage(GameMessage message) => Tell(
        message.type is GameMessage.Type.RefineSuccess or GameMessage.Type.RepairSuccess ? successTemplate : null,
        LanguageManager.GetText(message.type));

    private void OnNotifyRewardExp(int exp) => Tell(rewardExpTemplate, formatKeyRewardExp.Format(exp));

    private void OnNotifyRewardGold(int gold) => Tell(rewardGoldTemplate, formatKeyRewardGold.Format(gold));

    private void OnNotifyRewardItem(int dataId, short amount)
    {
        if (GameInstance.Items.TryGetValue(dataId, out var item))
            Tell(rewardItemTemplate, formatKeyRewardItem.Format(item.Title, amount));
    }

    private void Tell(TextWrapper? template, string text)
    {
        template ??= messageTemplate;
        if (template == null || !messageContainer.IsAlive() || text.Length == 0)
            return;

        // Many notices answer a click in a window, and must not lie behind it.
        SceneObject.MoveToLast();
        var line = World.Instantiate(template, messageContainer.SceneObject);
        line.text = text;
        line.Transform.LocalScale = Vector3.One;
        World.Destroy(line.SceneObject, visibleDuration);
    }
}
