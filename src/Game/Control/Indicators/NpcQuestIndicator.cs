namespace Vantrel.Game.Control;

/// <summary>Marks NPCs that have a quest for the local player; a quest in progress has priority over a new one.</summary>
public sealed class NpcQuestIndicator : Component
{
    [Authored] private SceneObject? haveInProgressQuestIndicator;
    [Authored] private SceneObject? haveNewQuestIndicator;

    /// <summary>When set, it replaces the in-progress marker once talking to this NPC finishes a quest.</summary>
    [Authored] private SceneObject? haveTasksDoneQuestIndicator;

    /// <summary>Farther from the player nothing is shown.</summary>
    public float updateWithinRange = 30;

    /// <summary>Seconds of real time.</summary>
    public float updateRepeatRate = 0.5f;

    private double lastUpdateTime;

    /// <summary>Defaults to the NPC among its parents.</summary>
    public NpcEntity? npcEntity;

    protected override void OnCreate() => npcEntity ??= SceneObject.GetInParents<NpcEntity>();

    protected override void OnFrame()
    {
        if (!npcEntity.IsAlive() || BasePlayerCharacterController.OwningCharacter is not { } player
            || Vector3.Distance(npcEntity.Transform.Position, player.Transform.Position) > updateWithinRange)
        {
            Show(isInProgress: false, isDone: false, isNew: false);
            return;
        }
        if (World.RealTime - lastUpdateTime < updateRepeatRate)
            return;
        lastUpdateTime = World.RealTime;
        bool isInProgress = npcEntity.HaveInProgressQuests(player);
        bool isDone = haveTasksDoneQuestIndicator != null && npcEntity.HaveTasksDoneQuests(player);
        Show(isInProgress && !isDone, isDone, !isInProgress && npcEntity.HaveNewQuests(player));
    }

    private void Show(bool isInProgress, bool isDone, bool isNew)
    {
        haveInProgressQuestIndicator?.SetActive(isInProgress);
        haveTasksDoneQuestIndicator?.SetActive(isDone);
        haveNewQuestIndicator?.SetActive(isNew);
    }
}
