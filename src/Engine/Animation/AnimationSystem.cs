namespace Vantrel.Engine.Animation;

/// <summary>
/// Advances all animations of a world once a frame. Runs only with a window; elsewhere bones keep their rest pose.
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
        // By index: hooks may activate or deactivate animators during the loop.
        for (int i = 0; i < animators.Count; i++)
            animators[i].Advance(world);
        for (int i = 0; i < players.Count; i++)
            players[i].Advance(world.DeltaTime);
    }
}
