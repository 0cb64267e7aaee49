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

    private readonly Clip?[] authored;
    private readonly Clip?[] clips;
    private readonly float[] rates;

    public MovementSet(Clip?[] clips, float[] rates)
    {
        (authored, this.clips, this.rates) = ([.. clips], clips, rates);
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

    public static string NameOf(MovementClip clip) => Names[(int)clip];

    public static MovementRate RateOf(MovementClip clip) => clip switch
    {
        MovementClip.Idle => MovementRate.Idle,
        <= MovementClip.MoveBackwardRight => MovementRate.Move,
        <= MovementClip.SprintBackwardRight => MovementRate.Sprint,
        <= MovementClip.WalkBackwardRight => MovementRate.Walk,
        MovementClip.CrouchIdle => MovementRate.CrouchIdle,
        <= MovementClip.CrouchMoveBackwardRight => MovementRate.CrouchMove,
        MovementClip.CrawlIdle => MovementRate.CrawlIdle,
        <= MovementClip.CrawlMoveBackwardRight => MovementRate.CrawlMove,
        MovementClip.SwimIdle => MovementRate.SwimIdle,
        <= MovementClip.SwimMoveBackwardRight => MovementRate.SwimMove,
        _ => MovementRate.Jump + (clip - MovementClip.Jump),
    };

    /// <summary>The clip of a gait for a direction, of which each side may be 0.</summary>
    public static MovementClip Towards(MovementClip forward, Vector2 way) => forward + (way.X, way.Y) switch
    {
        (0, < 0) => 1,
        ( < 0, 0) => 2,
        ( > 0, 0) => 3,
        ( < 0, > 0) => 4,
        ( > 0, > 0) => 5,
        ( < 0, < 0) => 6,
        ( > 0, < 0) => 7,
        _ => 0,
    };

    /// <summary>Without what has been completed.</summary>
    public Clip? FindAuthored(MovementClip clip) => authored[(int)clip];
}
