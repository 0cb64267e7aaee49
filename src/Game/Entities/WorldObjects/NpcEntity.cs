namespace Vantrel.Game.Entities;

/// <summary>A non-player character with dialogs.</summary>
public class NpcEntity : BaseGameEntity
{
    /// <summary>Where talking begins when there is no graph.</summary>
    public BaseNpcDialog? startDialog;
    public NpcDialogGraph? graph;

    // The entity itself where unset.
    [Authored] private Transform? uiElementTransform;
    [Authored] private Transform? miniMapElementContainer;
    [Authored] private Transform? questIndicatorContainer;

    /// <summary>Data ids of the quests that its dialogs lead to. Clients choose the quest indicator by them.</summary>
    private readonly SyncList<int> questIds = new();

    private UINpcEntity? uiNpcEntity;
    private NpcQuestIndicator? questIndicator;

    private string? listedTitle;

    /// <summary>
    /// A template takes the title from the maps' NPC lists, since quests name NPCs by template. The lists hold no translations:
    /// the title is their key in the languages.
    /// </summary>
    public override string Title
    {
        get
        {
            string title = base.Title is { Length: > 0 } own ? own : listedTitle ??= FindListedTitle();
            return LanguageManager.GetText(title, title);
        }
    }

    public BaseNpcDialog? StartDialog => graph is { nodes: [var first, ..] } ? first : startDialog;

    public Transform UIElementTransform => uiElementTransform ?? Transform;

    public Transform MiniMapElementContainer => miniMapElementContainer ?? Transform;

    public Transform QuestIndicatorContainer => questIndicatorContainer ?? Transform;

    public bool HaveNewQuests(BasePlayerCharacterEntity? playerCharacterEntity) =>
        playerCharacterEntity != null
        && questIds.Any(id => !HasOngoing(playerCharacterEntity, id)
            && GameInstance.Quests.GetValueOrDefault(id)?.CanReceiveQuest(playerCharacterEntity) == true);

    /// <summary>Also those of others that send the player here.</summary>
    public bool HaveInProgressQuests(BasePlayerCharacterEntity? playerCharacterEntity) =>
        playerCharacterEntity != null
        && (playerCharacterEntity.Quests.Any(record =>
                record.GetQuest()?.HaveToTalkToNpc(playerCharacterEntity, this, out _, out _, out _) == true)
            || questIds.Any(id => HasOngoing(playerCharacterEntity, id)));

    /// <summary>Whether a quest lacks nothing but to be handed in here, or a talk with this person.</summary>
    public bool HaveTasksDoneQuests(BasePlayerCharacterEntity player) => player.Quests.Any(record =>
        !record.isComplete && record.GetQuest() is { } quest
        && (quest.HaveToTalkToNpc(player, this, out int talkIndex, out _, out _) || questIds.Contains(record.dataId))
        && Enumerable.Range(0, quest.tasks.Count).All(index =>
        {
            record.GetProgress(player, index, out bool isDone);
            return isDone || index == talkIndex;
        }));

    /// <summary>A second one takes the first one's place.</summary>
    public void InstantiateUI(UINpcEntity? template)
    {
        if (template == null)
            return;
        if (uiNpcEntity.IsAlive())
            World.Destroy(uiNpcEntity.SceneObject);
        uiNpcEntity = World.Instantiate(template, UIElementTransform.SceneObject);
        uiNpcEntity.Transform.LocalPosition = Vector3.Zero;
        uiNpcEntity.Data = this;
    }

    public void InstantiateQuestIndicator(NpcQuestIndicator? template)
    {
        if (template == null)
            return;
        if (questIndicator.IsAlive())
            World.Destroy(questIndicator.SceneObject);
        questIndicator = World.Instantiate(template, QuestIndicatorContainer.SceneObject);
        questIndicator.npcEntity = this;
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        RegisterDialogs();
    }

    protected override void EntityAwake()
    {
        base.EntityAwake();
        (SceneObject.Tag, SceneObject.Layer) = (CurrentGameInstance.npcTag, CurrentGameInstance.characterLayer);
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        SetupQuestIds();
    }

    protected override void EntityStart()
    {
        base.EntityStart();
        RegisterDialogs();
        SetupQuestIds();
        if (!IsClient)
            return;
        var place = MiniMapElementContainer;
        foreach (var template in CurrentGameInstance.npcMiniMapObjects)
            World.Instantiate(template, place.Position, place.Rotation, place.SceneObject);
        InstantiateUI(CurrentGameInstance.npcUI);
        InstantiateQuestIndicator(CurrentGameInstance.npcQuestIndicator);
    }

    private void RegisterDialogs()
    {
        GameInstance.AddNpcDialogs([startDialog]);
        GameInstance.AddNpcDialogs(graph?.GetDialogs());
    }

    private void SetupQuestIds()
    {
        if (!IsServer)
            return;
        var found = new List<int>();
        FindQuestFromDialog(StartDialog, [], found);
        if (!found.SequenceEqual(questIds))
            questIds.ReplaceAll(found);
    }

    /// <summary>Walks the dialog graph, which may have cycles.</summary>
    private static void FindQuestFromDialog(BaseNpcDialog? dialog, HashSet<BaseNpcDialog> visited, List<int> found)
    {
        if (dialog is not NpcDialog page || !visited.Add(page))
            return;
        if (page is { type: NpcDialogType.Quest, quest: { } quest })
            found.Add(quest.DataId);
        IEnumerable<BaseNpcDialog?> next = page.type switch
        {
            NpcDialogType.Normal => page.menus.Where(static menu => !menu.isCloseMenu).Select(static menu => menu.dialog),
            NpcDialogType.Quest =>
                [page.questAcceptedDialog, page.questDeclinedDialog, page.questAbandonedDialog, page.questCompletedDialog],
            NpcDialogType.CraftItem => [page.craftNotMeetRequirementsDialog, page.craftDoneDialog, page.craftCancelDialog],
            NpcDialogType.SaveRespawnPoint => [page.saveRespawnConfirmDialog, page.saveRespawnCancelDialog],
            NpcDialogType.Warp => [page.warpCancelDialog],
            _ => [],
        };
        foreach (var further in next)
            FindQuestFromDialog(further, visited, found);
    }

    private static bool HasOngoing(BasePlayerCharacterEntity player, int questId) =>
        player.IndexOfQuest(questId) is >= 0 and var index && !player.Quests[index].isComplete;

    private string FindListedTitle() => GameInstance.MapNpcs.Values.SelectMany(static npcs => npcs)
        .FirstOrDefault(npc => npc.entityTemplate?.Identity.TemplateId == Identity.TemplateId)?.title ?? "";
}
