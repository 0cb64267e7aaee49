namespace Vantrel.Game.Presentation;

/// <summary>Turns a person's model to the local player who talks to it, and back afterwards. Only that player sees it.</summary>
public sealed class TurnToPlayer : Component
{
    /// <summary>The share of the remaining angle that is turned in a second.</summary>
    private const float SPEED = 6;

    /// <summary>A talk goes on a little beyond the distance at which it can begin.</summary>
    private const float DISTANCE = 3.5f;

    public Transform? model;

    private NpcEntity? person;

    protected override void OnCreate() => person = SceneObject.GetInParents<NpcEntity>();

    protected override void OnFrame()
    {
        if (model == null || BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        var way = (player.Transform.Position - Transform.Position) with { Y = 0 };
        bool isTalking = BasePlayerCharacterController.Singleton!.SelectedEntity == person && way.Length() is > 0 and < DISTANCE;
        var wanted = isTalking ? MathEx.LookRotation(way) : Transform.Rotation;
        if (MathF.Abs(Quaternion.Dot(model.Rotation, wanted)) < 0.99999f)
            model.Rotation = Quaternion.Slerp(wanted, model.Rotation, MathF.Exp(-SPEED * World.DeltaTime));
    }
}
