namespace Vantrel.Game.Control;

/// <summary>
/// Turns the <see cref="FollowCamera"/> on its object to the character's facing after a map change. With the last map's
/// yaw, a player who still holds the key would run straight back into the portal.
/// </summary>
public sealed class CameraArrival : Component
{
    protected override void OnFrame()
    {
        if (BasePlayerCharacterController.OwningCharacter is not { } character)
            return;
        var last = World.Get<LastPlace>();
        var map = BaseGameNetworkManager.Singleton.CurrentMapInfo;
        if (last.CharacterId == character.Id && last.Map != map)
            SceneObject.Get<FollowCamera>()?.yRotation = character.Transform.EulerAngles.Y;
        (last.CharacterId, last.Map) = (character.Id, map);
        IsEnabled = false;
    }

    /// <summary>Kept by the world, since each map has a new camera.</summary>
    private sealed class LastPlace
    {
        public string? CharacterId { get; set; }

        public BaseMapInfo? Map { get; set; }
    }
}
