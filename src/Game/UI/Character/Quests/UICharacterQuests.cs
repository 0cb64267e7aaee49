namespace Vantrel.Game.UI;

/// <summary>The local player's quests, with details of the selected one.</summary>
public class UICharacterQuests : OwningCharacterList<UICharacterQuest>
{
    public UICharacterQuest? uiQuestDialog;
    public UICharacterQuest? uiCharacterQuestTemplate;
    public Transform? uiCharacterQuestContainer;

    [Authored] private bool hideCompleteQuest;

    public bool HideCompleteQuest
    {
        get => hideCompleteQuest;
        set
        {
            if (hideCompleteQuest == value)
                return;
            hideCompleteQuest = value;
            Refill();
        }
    }

    public UICharacterQuestSelectionManager CacheQuestSelectionManager =>
        UISelectionManager.Of<UICharacterQuestSelectionManager>(this, UISelectionMode.SelectSingle);

    private protected override DetailList<UICharacterQuest> List => field ??=
        new DetailList<UICharacterQuest>(
            this, CacheQuestSelectionManager, uiCharacterQuestTemplate, uiCharacterQuestContainer)
        {
            Dialog = uiQuestDialog,
            FillDialog = entry => uiQuestDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.CharacterQuest?.dataId,
            OpensBefore = true,
        };

    /// <summary>A change of inventory or attributes can complete a quest's tasks.</summary>
    private protected override PlayerParts WatchedParts =>
        PlayerParts.Quests | PlayerParts.NonEquipItems | PlayerParts.Attributes;

    protected override void Refill() => List.Fill((character as IPlayerCharacterData)?.Quests, (index, quest, entry) =>
    {
        if (quest.GetQuest() == null || hideCompleteQuest && quest.isComplete)
            return false;
        entry.Setup(quest, character, index);
        return true;
    });

    /// <summary>Selects the first quest, except on the first opening.</summary>
    protected override void OnActivated()
    {
        bool wasFilled = CacheQuestSelectionManager.Count > 0;
        uiQuestDialog?.Hide();
        base.OnActivated();
        if (wasFilled)
            CacheQuestSelectionManager.Select(0);
    }
}
