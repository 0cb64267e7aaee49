namespace Vantrel.Game.Control;

internal static class MovementPose
{
    /// <summary>One of four settings, by how the entity moves at present.</summary>
    public static T Choose<T>(BaseGameEntity entity, T stand, T crouch, T crawl, T swim) =>
        entity.MovementState.HasFlag(MovementState.IsUnderWater) ? swim : entity.ExtraMovementState switch
        {
            ExtraMovementState.IsCrawling => crawl,
            ExtraMovementState.IsCrouching => crouch,
            _ => stand,
        };
}
