namespace Vantrel.Engine.Animation;

/// <summary>
/// Moves all figures of a world once a frame. Only where there is a window: elsewhere bones rest as their model was made.
/// </summary>
internal sealed class AnimationSystem
{
    private readonly List<Animator> animators = [];
    private readonly List<ClipPlayer> players = [];

    public void Add(Animator animator) => animators.Add(animator);

    public void Remove(Animator animator) => animators.Remove(animator);

    public void Add(ClipPlayer player) => players.Add(player);

    public void Remove(ClipPlayer player) => players.Remove(player);

    public void Advance(World world)
    {
        // By number: hooks may switch figures on and off meanwhile.
        for (int i = 0; i < animators.Count; i++)
            animators[i].Advance(world);
        for (int i = 0; i < players.Count; i++)
            players[i].Advance(world.DeltaTime);
    }
}
