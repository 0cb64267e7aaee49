namespace Vantrel.Game.UI;

/// <summary>A quest with its tasks, its rewards and the local player's progress.</summary>
public class UICharacterQuest : UIDataForCharacter<CharacterQuest>
{
    public UILocaleKeySetting formatKeyTitleOnGoing = UIFormatKeys.UI_FORMAT_QUEST_TITLE_ON_GOING;

    /// <summary>Used when all tasks are done but the quest isn't handed in yet.</summary>
    public UILocaleKeySetting formatKeyTitleTasksComplete = UIFormatKeys.UI_FORMAT_QUEST_TITLE_TASKS_COMPLETE;
    public UILocaleKeySetting formatKeyTitleComplete = UIFormatKeys.UI_FORMAT_QUEST_TITLE_COMPLETE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyRewardExp = UIFormatKeys.UI_FORMAT_REWARD_EXP;
    public UILocaleKeySetting formatKeyRewardGold = UIFormatKeys.UI_FORMAT_REWARD_GOLD;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public TextWrapper? uiTextRewardExp;
    public TextWrapper? uiTextRewardGold;
    public bool showRewardItemList;
    public SceneObject? uiRewardItemRoot;
    public UICharacterItem? uiRewardItemTemplate;
    public Transform? uiRewardItemContainer;
    public bool showRewardCurrencies;
    public UICurrencyAmounts? uiRewardCurrencies;
    public bool showQuestTaskList;
    public SceneObject? uiQuestTaskRoot;
    public UIQuestTask? uiQuestTaskTemplate;
    public Transform? uiQuestTaskContainer;

    // Exactly one of these three is shown.
    public SceneObject? questOnGoingStatusObject;
    public SceneObject? questTasksCompleteStatusObject;
    public SceneObject? questCompleteStatusObject;

    private bool isDone;

    public CharacterQuest? CharacterQuest => Data;

    public override object? Subject => CharacterQuest?.dataId;

    public Quest? Quest => CharacterQuest?.GetQuest();

    private UIList CacheRewardItemList => field ??= UIList.AddTo(this, uiRewardItemTemplate, uiRewardItemContainer);

    private UIList CacheQuestTaskList => field ??= UIList.AddTo(this, uiQuestTaskTemplate, uiQuestTaskContainer);

    protected override void UpdateData()
    {
        bool isComplete = CharacterQuest?.isComplete == true;
        bool isTasksComplete = !isComplete && CharacterQuest?.IsAllTasksDone(OwningCharacter) == true;
        var unfinished = isTasksComplete ? formatKeyTitleTasksComplete : formatKeyTitleOnGoing;
        Quest.ShowTitle(uiTextTitle, isComplete ? formatKeyTitleComplete : unfinished);
        Quest.ShowDescription(uiTextDescription, formatKeyDescription);
        var (exp, gold) = (Quest?.rewardExp ?? 0, Quest?.rewardGold ?? 0);
        uiTextRewardExp?.ShowIf(exp != 0, formatKeyRewardExp.Format(exp.ToText()));
        uiTextRewardGold?.ShowIf(gold != 0, formatKeyRewardGold.Format(gold.ToText()));
        if (showRewardItemList)
            ShowRewardItems();
        uiRewardItemRoot?.SetActive(showRewardItemList && Quest?.rewardItems.Count > 0);
        uiRewardCurrencies?.ShowIf(showRewardCurrencies && Quest != null, Quest?.CacheRewardCurrencies);
        uiQuestTaskRoot?.SetActive(showQuestTaskList && Quest?.tasks.Count > 0);
        questCompleteStatusObject?.SetActive(isComplete);
        questTasksCompleteStatusObject?.SetActive(isTasksComplete);
        questOnGoingStatusObject?.SetActive(!isComplete && !isTasksComplete);
    }

    /// <summary>Refreshes the tasks periodically, so that kills and collected items show up.</summary>
    protected override void UpdateUI()
    {
        // A custom task may depend on anything.
        bool wasDone = isDone;
        isDone = CharacterQuest?.IsAllTasksDone(OwningCharacter) == true;
        if (isDone != wasDone)
            ForceUpdate();
        if (!showQuestTaskList || Quest == null)
            return;
        CacheQuestTaskList.Generate(Quest.tasks, (index, task, row) =>
        {
            if (row?.Get<UIQuestTask>() is not { } entry)
                return;
            entry.Data = new UIQuestTaskData(task, CharacterQuest!.GetProgress(OwningCharacter, index, out _));
            entry.Show();
        });
    }

    private void ShowRewardItems() => CacheRewardItemList.Generate(Quest?.rewardItems ?? [], (_, reward, row) =>
    {
        if (reward.item == null || row?.Get<UICharacterItem>() is not { } entry)
            return;
        entry.Setup(
            new UICharacterItemData(CharacterItem.Create(reward.item, 1, reward.amount), InventoryType.NonEquipItems),
            OwningCharacter, -1);
        entry.Show();
    });
}

public sealed class CharacterQuestEvent : ContentEvent<CharacterQuest>;

public sealed class UICharacterQuestEvent : ContentEvent<UICharacterQuest>;

public sealed class UICharacterQuestSelectionManager
    : UISelectionManager<CharacterQuest, UICharacterQuest, CharacterQuestEvent, UICharacterQuestEvent>;
