namespace Vantrel.Game.Control;

internal static class MovementPose
{
    /// <summary>In a boat nobody does.</summary>
    public static bool IsSwimming(BaseGameEntity entity) =>
        !entity.IsRiding && entity.MovementState.Has(MovementState.IsUnderWater);

    /// <summary>One of four settings, by how the entity moves at present.</summary>
    public static T Choose<T>(BaseGameEntity entity, T stand, T crouch, T crawl, T swim) =>
        IsSwimming(entity) ? swim : Choose(entity.ExtraMovementState, stand, crouch, crawl);

    public static T Choose<T>(ExtraMovementState state, T stand, T crouch, T crawl) => state switch
    {
        ExtraMovementState.IsCrawling => crawl,
        ExtraMovementState.IsCrouching => crouch,
        _ => stand,
    };
}
