namespace Vantrel.Game.Control;

/// <summary>
/// Marks a nearby character as the local player, an ally, an enemy or neutral, unless it is hidden. Runs on clients.
/// </summary>
public sealed class CharacterAllianceIndicator : Component
{
    public SceneObject? owningIndicator;
    public SceneObject? allyIndicator;
    public SceneObject? enemyIndicator;
    public SceneObject? neutralIndicator;

    /// <summary>Distance from the local player's character.</summary>
    public float updateWithinRange = 30;

    /// <summary>Real seconds.</summary>
    public float updateRepeatRate = 0.5f;

    private BaseCharacterEntity? characterEntity;
    private double nextUpdate;

    protected override void OnCreate() => characterEntity = SceneObject.GetInParents<BaseCharacterEntity>();

    protected override void OnFrame()
    {
        if (characterEntity is not { IsClient: true } || BasePlayerCharacterController.OwningCharacter is not { } player
            || characterEntity.IsServer && characterEntity.Identity.SubscriberCount == 0
            || characterEntity != player && characterEntity.IsHide()
            || Vector3.Distance(characterEntity.Transform.Position, player.Transform.Position) > updateWithinRange)
        {
            owningIndicator?.SetActive(false);
            allyIndicator?.SetActive(false);
            enemyIndicator?.SetActive(false);
            neutralIndicator?.SetActive(false);
            nextUpdate = 0;
            return;
        }
        if (World.RealTime < nextUpdate)
            return;
        nextUpdate = World.RealTime + updateRepeatRate;
        // Stops at the first match; the later indicators keep their state.
        _ = Show(owningIndicator, characterEntity == player)
            || Show(allyIndicator, characterEntity.IsAlly(player))
            || Show(enemyIndicator, characterEntity.IsEnemy(player))
            || Show(neutralIndicator, characterEntity.IsNeutral(player));
    }

    private static bool Show(SceneObject? indicator, bool isShown)
    {
        indicator?.SetActive(isShown);
        return isShown;
    }
}
