namespace Vantrel.Game.UI;

/// <summary>Tells newcomers how to walk, and that they can spend their first points, until that is done.</summary>
public sealed class UIFirstSteps : Component
{
    /// <summary>How far one has to go.</summary>
    private const float WAY = 2;

    /// <summary>From here on players know what a level brings.</summary>
    private const int GROWN_UP = 4;

    public SceneObject? signs;
    public SceneObject? attributeSign;
    public SceneObject? skillSign;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        signs?.SetActive(IsAtStart(player));
        bool isGrowing = player.Level is > 1 and < GROWN_UP;
        attributeSign?.SetActive(isGrowing && player.StatPoint > 0);
        skillSign?.SetActive(isGrowing && player.SkillPoint > 0);
        IsEnabled = player.Level < GROWN_UP;
    }

    private static bool IsAtStart(BasePlayerCharacterEntity player) =>
        player is { Level: 1, Exp: 0 }
        && player.GetDatabase() is PlayerCharacter { StartMap: { } map } database
        && player.CurrentMapName == map.Id
        && Vector3.Distance(player.Transform.Position, database.StartPosition) < WAY;
}
