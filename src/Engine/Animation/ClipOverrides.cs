namespace Vantrel.Engine.Animation;

/// <summary>
/// By the name of a graph's own clip. May change while playing: states and their progress stay.
/// </summary>
public sealed class ClipOverrides(AnimationGraph graph)
{
    private readonly Dictionary<string, Clip> clips = [];

    public AnimationGraph Graph => graph;

    /// <summary>Without a clip in its place the graph's own answers; none when the graph has no such clip.</summary>
    public Clip? this[string name]
    {
        get => clips.GetValueOrDefault(name) ?? graph.FindClip(name);
        set
        {
            if (value == null)
                clips.Remove(name);
            else
                clips[name] = value;
        }
    }

    internal Clip InPlaceOf(Clip own) => clips.GetValueOrDefault(own.Name, own);
}
