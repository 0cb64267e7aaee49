namespace Vantrel.Game.Presentation;

/// <summary>The clips and speeds of a way to move, by <see cref="MovementClip"/> and <see cref="MovementRate"/>.</summary>
internal sealed class MovementSet
{
    /// <summary>Names of clips that actions put into a figure's graph or player.</summary>
    public const string ACTION = "__Action";
    public const string CAST_SKILL = "__CastSkill";

    /// <summary>By <see cref="MovementClip"/>, as a figure's graph and clip player know them.</summary>
    public static readonly string[] Names = [.. Enum.GetNames<MovementClip>().Select(static name => "__" + name)];

    private const int DIRECTIONS = 8;

    /// <summary>The forward clips, each followed by those for the other directions.</summary>
    private static readonly MovementClip[] Ways =
    [
        MovementClip.MoveForward, MovementClip.SprintForward, MovementClip.WalkForward,
        MovementClip.CrouchMoveForward, MovementClip.CrawlMoveForward, MovementClip.SwimMoveForward,
    ];

    /// <summary>Of a weapon that changes nothing.</summary>
    public static readonly MovementSet Empty = new(new Clip?[Names.Length], new float[Enum.GetValues<MovementRate>().Length]);

    private readonly Clip?[] clips;
    private readonly float[] rates;

    public MovementSet(Clip?[] clips, float[] rates)
    {
        (this.clips, this.rates) = (clips, rates);
        foreach (int forward in Ways)
        {
            clips[forward] ??= this[MovementClip.MoveForward];
            int backward = forward + 1;
            clips[backward] ??= clips[forward];
            for (int i = 2; i < DIRECTIONS; i++)
                clips[forward + i] ??= clips[i < DIRECTIONS - 2 ? forward : backward];
        }
    }

    public Clip? this[MovementClip clip] => clips[(int)clip];

    /// <summary>0 or less when not set.</summary>
    public float this[MovementRate rate] => rates[(int)rate];
}
