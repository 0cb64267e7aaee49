namespace Vantrel.Game.UI;

/// <summary>Tells who has just come into the world how to walk, until that is done.</summary>
public sealed class UIFirstSteps : Component
{
    /// <summary>How far one has to go.</summary>
    private const float WAY = 2;

    public SceneObject? signs;

    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } player || !signs.IsAlive())
            return;
        // Only where characters begin: whoever has gone to another map knows how.
        bool isNew = player is { Level: 1, Exp: 0 } && player.GetDatabase() is PlayerCharacter { StartMap: { } map } database
            && player.CurrentMapName == map.Id && Vector3.Distance(player.Transform.Position, database.StartPosition) < WAY;
        signs.SetActive(isNew);
        IsEnabled = isNew;
    }
}
