namespace Vantrel.Engine.Animation;

/// <summary>Replaces a graph's clips by name. May change while playing: states and their progress are kept.</summary>
public sealed class ClipOverrides(AnimationGraph graph)
{
    private readonly Dictionary<string, Clip> clips = [];

    public AnimationGraph Graph => graph;

    /// <summary>The override, else the graph's own clip; null when the graph has no such clip.</summary>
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
