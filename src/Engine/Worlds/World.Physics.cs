namespace Vantrel.Engine.Worlds;

public sealed partial class World
{
    partial void StepPhysics()
    {
        Physics.Step(PhysicsDelta);
        Physics2D.Step(PhysicsDelta);
    }
}
