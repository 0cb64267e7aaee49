namespace Vantrel.Game.UI;

/// <summary>
/// Tells newcomers how to walk, fight, fill their hotkeys and spend their first points, until that is done; and everybody how
/// to get off what they ride.
/// </summary>
public sealed class UIFirstSteps : Component
{
    /// <summary>How far one has to go.</summary>
    private const float WAY = 2;

    /// <summary>From here on players know what a level brings.</summary>
    private const int GROWN_UP = 4;

    /// <summary>Under this name the preferences keep whose player walked last.</summary>
    private const string WALKER = "LAST_WALKER";

    public SceneObject? signs;
    public SceneObject? fightSign;
    public SceneObject? hotkeySign;
    public SceneObject? attributeSign;
    public SceneObject? skillSign;
    public SceneObject? ridingSign;

    private Vector3? start;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        signs?.SetActive(HasToWalk(player));
        bool isEnemyNear = BasePlayerCharacterController.Singleton
            is PlayerCharacterController { EnemyEntityDetector.characters.Count: > 0 };
        fightSign?.SetActive(player is { Level: 1, Exp: 0 } && isEnemyNear);
        hotkeySign?.SetActive(player is { Level: 1, Exp: > 0, Hotkeys.Count: 0 });
        bool isGrowing = player.Level is > 1 and < GROWN_UP;
        attributeSign?.SetActive(isGrowing && player.StatPoint > 0);
        skillSign?.SetActive(isGrowing && player.SkillPoint > 0);
        ridingSign?.SetActive(player.IsRiding);
    }

    /// <summary>Told once, however many maps it enters before its first fight.</summary>
    private bool HasToWalk(BasePlayerCharacterEntity player)
    {
        if (player is not { Level: 1, Exp: 0 } || World.Preferences.GetText(WALKER, "") == player.Id)
            return false;
        start ??= player.Transform.Position;
        if (Vector3.Distance(player.Transform.Position, start.Value) < WAY)
            return true;
        World.Preferences.SetText(WALKER, player.Id);
        return false;
    }
}
