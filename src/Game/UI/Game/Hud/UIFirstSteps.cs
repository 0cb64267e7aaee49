namespace Vantrel.Game.UI;

/// <summary>
/// Shows beginners hints for walking, fighting, hotkeys and spending points until each is done, but one thing at a time; and
/// every rider the hint for dismounting.
/// </summary>
public sealed class UIFirstSteps : Component
{
    /// <summary>The distance to walk before the walking hint disappears.</summary>
    private const float WALK_DISTANCE = 2;

    /// <summary>The distance at which an enemy is worth the fighting hint.</summary>
    private const float FIGHT_DISTANCE = 10;

    /// <summary>The level from which the hints about points are no longer shown.</summary>
    private const int HINTS_END_LEVEL = 4;

    /// <summary>The preference key for the id of the last character that completed the walking hint.</summary>
    private const string WALKED_KEY = "LAST_WALKER";

    public SceneObject? signs;
    public SceneObject? fightSign;
    public SceneObject? hotkeySign;
    public SceneObject? attributeSign;
    public SceneObject? skillSign;
    public SceneObject? ridingSign;

    /// <summary>Part of the riding hint, for seats from which one can neither attack nor use skills.</summary>
    public SceneObject? noFightSign;

    /// <summary>Likewise, for a weapon that reaches nobody from the seat.</summary>
    public SceneObject? noReachSign;

    private Vector3? start;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        bool hasToWalk = HasToWalk(player);
        signs?.SetActive(hasToWalk);
        // While a building is placed, a click does that.
        bool isPlacing = BasePlayerCharacterController.Singleton?.ConstructingBuildingEntity != null;
        var seat = player.PassengingVehicleSeat;
        bool canAttack = player.PassengingVehicleEntity?.IsAttackable(player.PassengingVehicle.seatIndex) != false;
        fightSign?.SetActive(player is { Level: 1, Exp: 0, IsInSafeArea: false } && !hasToWalk && !isPlacing && canAttack
            && IsEnemyNear(player));
        hotkeySign?.SetActive(player is { Level: 1, Exp: > 0, Hotkeys.Count: 0 }
            && player.NonEquipItems.Any(static item => item.GetItem() is PotionItem));
        bool isBeginner = player.Level is > 1 and < HINTS_END_LEVEL;
        attributeSign?.SetActive(isBeginner && player.StatPoint > 0);
        skillSign?.SetActive(isBeginner && player is { StatPoint: <= 0, SkillPoint: > 0 });
        ridingSign?.SetActive(player.IsRiding);
        noFightSign?.SetActive(!canAttack && seat is { canAttack: false, canUseSkill: false });
        noReachSign?.SetActive(!canAttack && seat.canAttack);
    }

    private static bool IsEnemyNear(BasePlayerCharacterEntity player) =>
        player.FindNearestAliveCharacter<BaseCharacterEntity>(
            FIGHT_DISTANCE, findForAlly: false, findForEnemy: true, findForNeutral: false) != null;

    /// <summary>Remembered in the preferences, so that the hint doesn't return on each map before the first fight.</summary>
    private bool HasToWalk(BasePlayerCharacterEntity player)
    {
        if (player is not { Level: 1, Exp: 0 } || World.Preferences.GetText(WALKED_KEY, "") == player.Id)
            return false;
        start ??= player.Transform.Position;
        if (Vector3.Distance(player.Transform.Position, start.Value) < WALK_DISTANCE)
            return true;
        World.Preferences.SetText(WALKED_KEY, player.Id);
        return false;
    }
}
