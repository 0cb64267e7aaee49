namespace Vantrel.Game.Presentation;

/// <summary>On a person's model: turns it to the local player during a talk, and back afterwards.</summary>
public sealed class TurnToPlayer : Component
{
    /// <summary>The share of the remaining angle that is turned in a second.</summary>
    private const float SPEED = 6;

    /// <summary>A talk goes on a little beyond the distance at which it can begin.</summary>
    private const float DISTANCE = 3.5f;

    private NpcEntity? person;

    protected override void OnCreate() => person = SceneObject.GetInParents<NpcEntity>();

    protected override void OnFrame()
    {
        if (person == null || BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        var way = (player.Transform.Position - Transform.Position) with { Y = 0 };
        bool isTalking = BasePlayerCharacterController.Singleton!.SelectedEntity == person
            && way.Length() is > 0 and < DISTANCE;
        var wanted = isTalking ? MathEx.LookRotation(way) : person.Transform.Rotation;
        if (MathF.Abs(Quaternion.Dot(Transform.Rotation, wanted)) < 0.99999f)
            Transform.Rotation = Quaternion.Slerp(wanted, Transform.Rotation, MathF.Exp(-SPEED * World.DeltaTime));
    }
}
