namespace Vantrel.Game.UI;

/// <summary>The local player's quests, with details of the selected one.</summary>
public class UICharacterQuests : UIBase
{
    public UICharacterQuest? uiQuestDialog;
    public UICharacterQuest? uiCharacterQuestTemplate;
    public Transform? uiCharacterQuestContainer;

    [Authored] private bool hideCompleteQuest;

    private DetailList<UICharacterQuest>? list;
    private PlayerWatch? watch;

    public IPlayerCharacterData? character { get; private set; }

    public bool HideCompleteQuest
    {
        get => hideCompleteQuest;
        set
        {
            if (hideCompleteQuest == value)
                return;
            hideCompleteQuest = value;
            UpdateData(character);
        }
    }

    public UICharacterQuestSelectionManager CacheQuestSelectionManager =>
        UISelectionManager.Of<UICharacterQuestSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UICharacterQuest> List => list ??=
        new DetailList<UICharacterQuest>(this, CacheQuestSelectionManager, uiCharacterQuestTemplate, uiCharacterQuestContainer)
        {
            Dialog = uiQuestDialog,
            FillDialog = entry => uiQuestDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.CharacterQuest?.dataId,
            OpensBefore = true,
        };

    /// <summary>What the player carries or has trained may be all that a quest still wants.</summary>
    private PlayerWatch Watch => watch ??=
        new PlayerWatch(this, PlayerParts.Quests | PlayerParts.NonEquipItems | PlayerParts.Attributes, UpdateOwningCharacterData);

    public void UpdateData(IPlayerCharacterData? character)
    {
        this.character = character;
        List.Fill(character?.Quests, (index, quest, entry) =>
        {
            if (quest.GetQuest() == null || hideCompleteQuest && quest.isComplete)
                return false;
            entry.Setup(quest, character, index);
            return true;
        });
    }

    public void UpdateOwningCharacterData()
    {
        if (BasePlayerCharacterController.OwningCharacter is { } player)
            UpdateData(player);
    }

    /// <summary>From the second time on the first one is open at once.</summary>
    protected override void OnActivated()
    {
        List.OnActivated();
        if (CacheQuestSelectionManager.Get(0) is { } first)
            CacheQuestSelectionManager.Select(first);
        else
            uiQuestDialog?.Hide();
        UpdateOwningCharacterData();
        Watch.Begin();
    }

    protected override void OnDeactivated()
    {
        List.OnDeactivated();
        Watch.End();
    }
}
