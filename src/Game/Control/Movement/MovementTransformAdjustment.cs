namespace Vantrel.Game.Control;

/// <summary>Moves a child transform, such as the camera target, to a separate position for each pose.</summary>
public class MovementTransformAdjustment : BaseGameEntityComponent<BaseGameEntity>
{
    public Transform? targetTransform;

    /// <summary>Metres a second.</summary>
    public float translateSpeed = 5;
    public Settings standSettings;
    public Settings crouchSettings;
    public Settings crawlSettings;
    public Settings swimSettings;

    private Vector3 targetPosition;

    public override void EntityUpdate() => targetTransform?.LocalPosition =
        MathEx.MoveTowards(targetTransform.LocalPosition, targetPosition, translateSpeed * World.DeltaTime);

    public override void EntityLateUpdate()
    {
        if (targetTransform != null)
            Apply(MovementPose.Choose(CacheEntity, standSettings, crouchSettings, crawlSettings, swimSettings));
    }

    public void Apply(Settings settings) => targetPosition = settings.localPosition;

    public struct Settings
    {
        public Vector3 localPosition;
    }
}
