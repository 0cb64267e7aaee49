namespace Vantrel.Game.Control;

/// <summary>
/// Shows the buttons and prompts that the local player's controller supports. An object may be in several lists.
/// </summary>
public sealed class ControllerKindActivator : Component
{
    public List<SceneObject> pointClick = [];
    public List<SceneObject> aimAtCursor = [];
    public List<SceneObject> shooter = [];

    /// <summary>Hidden for characters that can't jump, with any controller.</summary>
    public List<SceneObject> jumping = [];

    /// <summary>Hidden for characters that can't run, with any controller.</summary>
    public List<SceneObject> sprinting = [];

    /// <summary>Runs once: each controller creates its own gameplay UI.</summary>
    protected override void OnBegin()
    {
        var shown = BasePlayerCharacterController.Singleton switch
        {
            ShooterPlayerCharacterController => shooter,
            AimAtCursorPlayerCharacterController => aimAtCursor,
            _ => pointClick,
        };
        foreach (var part in pointClick.Concat(aimAtCursor).Concat(shooter))
            part.SetActive(shown.Contains(part));
        if (BasePlayerCharacterController.OwningCharacter is { Movement: not BaseWalkingMovement })
            jumping.ForEach(static part => part.SetActive(false));
        // It never reports ground below the feet, which running needs.
        if (BasePlayerCharacterController.OwningCharacter is { Movement: AstarCharacterMovement2D })
            sprinting.ForEach(static part => part.SetActive(false));
    }
}
