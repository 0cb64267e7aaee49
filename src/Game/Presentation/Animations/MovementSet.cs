namespace Vantrel.Game.Presentation;

/// <summary>The clips and speeds of a way to move, by <see cref="MovementClip"/> and <see cref="MovementRate"/>.</summary>
internal sealed class MovementSet
{
    /// <summary>Names of clips that actions put into a model's graph or player.</summary>
    public const string ACTION = "__Action";
    public const string CAST_SKILL = "__CastSkill";

    /// <summary>By <see cref="MovementClip"/>, as a model's graph and clip player know them.</summary>
    public static readonly string[] Names = [.. Enum.GetNames<MovementClip>().Select(static name => "__" + name)];

    /// <summary>The forward clips, each followed by those for the other directions.</summary>
    private static readonly MovementClip[] Gaits =
    [
        MovementClip.MoveForward, MovementClip.SprintForward, MovementClip.WalkForward,
        MovementClip.CrouchMoveForward, MovementClip.CrawlMoveForward, MovementClip.SwimMoveForward,
    ];

    /// <summary>Of a weapon that changes nothing.</summary>
    public static readonly MovementSet Empty =
        new(new Clip?[Names.Length], new float[Enum.GetValues<MovementRate>().Length]);

    private readonly Clip?[] authored;
    private readonly Clip?[] clips;
    private readonly float[] rates;

    public MovementSet(Clip?[] clips, float[] rates)
    {
        (authored, this.clips, this.rates) = ([.. clips], clips, rates);
        foreach (var forward in Gaits)
        {
            var forwardClip = clips[(int)forward] ??= this[MovementClip.MoveForward];
            var backwardClip = clips[(int)Turn(forward, MovementClip.MoveBackward)] ??= forwardClip;
            for (var direction = MovementClip.MoveLeft; direction <= MovementClip.MoveBackwardRight; direction++)
            {
                bool isBackward = direction is MovementClip.MoveBackwardLeft or MovementClip.MoveBackwardRight;
                clips[(int)Turn(forward, direction)] ??= isBackward ? backwardClip : forwardClip;
            }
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
        MovementClip.Jump => MovementRate.Jump,
        MovementClip.Fall => MovementRate.Fall,
        MovementClip.Hurt => MovementRate.Hurt,
        MovementClip.Dead => MovementRate.Dead,
        _ => MovementRate.Pickup,
    };

    /// <summary>The clip of a gait for a direction, of which each side may be 0.</summary>
    public static MovementClip Towards(MovementClip forward, Vector2 way) => Turn(forward, (way.X, way.Y) switch
    {
        (0, < 0) => MovementClip.MoveBackward,
        ( < 0, 0) => MovementClip.MoveLeft,
        ( > 0, 0) => MovementClip.MoveRight,
        ( < 0, > 0) => MovementClip.MoveForwardLeft,
        ( > 0, > 0) => MovementClip.MoveForwardRight,
        ( < 0, < 0) => MovementClip.MoveBackwardLeft,
        ( > 0, < 0) => MovementClip.MoveBackwardRight,
        _ => MovementClip.MoveForward,
    });

    /// <summary>The clip as authored, without fallbacks.</summary>
    public Clip? FindAuthored(MovementClip clip) => authored[(int)clip];

    /// <summary>The clip of a gait for the direction in which a clip of plain moving goes.</summary>
    private static MovementClip Turn(MovementClip forward, MovementClip direction) =>
        forward + (direction - MovementClip.MoveForward);
}
