namespace Vantrel.Game.UI;

/// <summary>One quest task and its progress.</summary>
public class UIQuestTask : UISelectionEntry<UIQuestTaskData>
{
    // {0}: the target's title, {1}: the progress, {2}: the required amount.
    public UILocaleKeySetting formatKeyTaskKillMonster = UIFormatKeys.UI_FORMAT_QUEST_TASK_KILL_MONSTER;
    public UILocaleKeySetting formatKeyTaskKillMonsterComplete = UIFormatKeys.UI_FORMAT_QUEST_TASK_KILL_MONSTER_COMPLETE;
    public UILocaleKeySetting formatKeyTaskCollectItem = UIFormatKeys.UI_FORMAT_QUEST_TASK_COLLECT_ITEM;
    public UILocaleKeySetting formatKeyTaskCollectItemComplete = UIFormatKeys.UI_FORMAT_QUEST_TASK_COLLECT_ITEM_COMPLETE;
    public UILocaleKeySetting formatKeyTaskTalkToNpc = UIFormatKeys.UI_FORMAT_QUEST_TASK_TALK_TO_NPC;
    public UILocaleKeySetting formatKeyTaskTalkToNpcComplete = UIFormatKeys.UI_FORMAT_QUEST_TASK_TALK_TO_NPC_COMPLETE;
    public TextWrapper? uiTextTaskDescription;

    public QuestTask QuestTask => Data.questTask;

    public int Progress => Data.progress;

    protected override void UpdateData()
    {
        var (task, progress) = (Data.questTask, Data.progress);
        uiTextTaskDescription?.text = task.taskType switch
        {
            QuestTaskType.KillMonster => Count(
                formatKeyTaskKillMonster, formatKeyTaskKillMonsterComplete, task.monsterCharacterAmount.monster?.Title,
                task.monsterCharacterAmount.amount),
            QuestTaskType.CollectItem => Count(
                formatKeyTaskCollectItem, formatKeyTaskCollectItemComplete,
                task.itemAmount.item?.Title, task.itemAmount.amount),
            QuestTaskType.TalkToNpc => Count(
                formatKeyTaskTalkToNpc, formatKeyTaskTalkToNpcComplete, task.npcEntity?.Title, 1),
            _ => BasePlayerCharacterController.OwningCharacter is { } player
                ? task.customQuestTask?.GetTaskDescription(player, progress) ?? ""
                : "",
        };
    }

    private string Count(UILocaleKeySetting format, UILocaleKeySetting completeFormat, string? title, int amount) =>
        (Data.progress < amount ? format : completeFormat)
            .Format(title ?? LanguageManager.GetUnknowTitle(), Data.progress.ToText(), amount.ToText());
}

public readonly record struct UIQuestTaskData(QuestTask questTask, int progress);
