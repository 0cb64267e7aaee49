namespace Vantrel.Game.Presentation;

/// <summary>The visible body of an entity: what hides with it, and where effects are fixed to it.</summary>
public class GameEntityModel : Component
{
    /// <summary>Switched off while the body is hidden.</summary>
    [Authored] protected List<SceneObject> hiddingObjects = [];
    [Authored] protected List<Renderer> hiddingRenderers = [];

    /// <summary>Switched off also while its own player looks out of its eyes.</summary>
    [Authored] protected List<SceneObject> fpsHiddingObjects = [];
    [Authored] protected List<Renderer> fpsHiddingRenderers = [];

    public EVisibleState VisibleState { get; set; }

    public void SetVisibleState(EVisibleState visibleState) { } // not built yet
}

public enum EVisibleState
{
    Visible = 0,
    Invisible = 1,
    Fps = 2,
}

public interface IMoveableModel
{
    void SetMoveAnimationSpeedMultiplier(float moveAnimationSpeedMultiplier);

    void SetMovementState(MovementState movementState, ExtraMovementState extraMovementState, Vector2 direction2D);
}

public interface IHittableModel
{
    void PlayHitAnimation();
}

public interface IJumppableModel
{
    /// <summary>Seconds.</summary>
    float GetJumpAnimationDuration();

    void PlayJumpAnimation();
}

public interface IPickupableModel
{
    void PlayPickupAnimation();
}
