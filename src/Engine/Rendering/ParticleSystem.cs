using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>
/// Smoke, sparks and all that comes in small pieces. They leave the object along its up direction and then go their own way,
/// so a moving fire trails its smoke. Moves only where there is a window.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>Switched off while playing, it lets the running cycle end.</summary>
    public bool loop = true;
    public bool playOnCreate = true;

    /// <summary>Of one cycle, in seconds.</summary>
    public float duration = 1;

    /// <summary>In each cycle.</summary>
    public int count = 20;

    /// <summary>All at the start of a cycle instead of evenly over it.</summary>
    public bool burst;

    /// <summary>Each piece draws its own between half of these and the whole.</summary>
    public float lifeTime = 1;
    public float speed = 1;
    public float size = 0.1f;

    /// <summary>At the end of a piece's life, as a share of <see cref="size"/>.</summary>
    public float endSize = 1;

    /// <summary>They begin within it, or at it.</summary>
    public float radius = 0.1f;
    public ParticleSource source;

    /// <summary>A further speed away from the middle; below 0 they gather there.</summary>
    public float outward;

    /// <summary>Degrees by which they may leave the up direction; 180 sends them everywhere.</summary>
    public float spread = 20;

    /// <summary>Added to each piece's speed every second: (0, -9.8, 0) lets them fall.</summary>
    public Vector3 force;

    /// <summary>Over a piece's life.</summary>
    public ColorGradient color = new();

    /// <summary>Round and soft as smoke, or hard chips.</summary>
    public bool soft;

    /// <summary>0 takes the light of the scene, 1 shines by itself.</summary>
    public float glow;

    /// <summary>Seconds of its way along which a piece is drawn out: sparks, drops, tongues of fire. 0: none.</summary>
    public float stretch;

    /// <summary>A small model that flies instead of a flat piece and turns about itself.</summary>
    public Mesh? mesh;

    /// <summary>Metres by which all of it is drawn nearer to the eye, or the body that it bursts from would hide it.</summary>
    public float inFront;

    private readonly List<Particle> particles = [];
    private ShotRandom random = new(1);
    private float cycleTime;
    private int emitted;

    public bool IsPlaying { get; private set; }

    /// <summary>As wide as the pieces may fly.</summary>
    public override Bounds Bounds
    {
        get
        {
            float reach = radius + size + (speed + MathF.Abs(outward)) * lifeTime + force.Length() * lifeTime * lifeTime / 2;
            return new Bounds(Transform.Position, new Vector3(reach * 2));
        }
    }

    /// <summary>For the program that draws.</summary>
    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    /// <summary>Begins a new cycle; what flies already flies on.</summary>
    public void Play()
    {
        (IsPlaying, cycleTime, emitted) = (true, 0, 0);
    }

    /// <summary>Nothing new comes.</summary>
    public void Stop() => IsPlaying = false;

    protected internal override void OnActivated()
    {
        base.OnActivated();
        if (playOnCreate)
            Play();
    }

    protected internal override void OnDeactivated()
    {
        base.OnDeactivated();
        particles.Clear();
    }

    internal override void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        Move(seconds);
        if (!IsPlaying)
            return;
        cycleTime += seconds;
        int due = burst || duration <= 0 ? count : Math.Min(count, (int)(count * cycleTime / duration));
        for (; emitted < due; emitted++)
            particles.Add(Emit());
        if (cycleTime < duration)
            return;
        if (loop && duration > 0)
            (cycleTime, emitted) = (cycleTime % duration, 0);
        else
            IsPlaying = false;
    }

    private void Move(float seconds)
    {
        int kept = 0;
        foreach (var particle in Particles)
        {
            var moved = particle with
            {
                Age = particle.Age + seconds / particle.LifeTime,
                Velocity = particle.Velocity + force * seconds,
                Position = particle.Position + (particle.Velocity + force * (seconds / 2)) * seconds,
            };
            if (moved.Age < 1)
                particles[kept++] = moved;
        }
        particles.RemoveRange(kept, particles.Count - kept);
    }

    private Particle Emit()
    {
        float turn = random.Float(0, MathF.Tau), tilt = random.Float(0, spread) * MathF.PI / 180;
        var direction = new Vector3(MathF.Cos(turn) * MathF.Sin(tilt), MathF.Cos(tilt), MathF.Sin(turn) * MathF.Sin(tilt));
        var offset = radius * (source == ParticleSource.Cube
            ? new Vector3(random.Float(-1, 1), random.Float(-1, 1), random.Float(-1, 1))
            : new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn))
                * (source == ParticleSource.Disc ? MathF.Sqrt(random.Float(0, 1)) : 1));
        var velocity = direction * speed * random.Float(0.5f, 1) + MathEx.Normalize(offset) * outward;
        return new Particle(
            Transform.ToWorld(offset),
            Vector3.Transform(velocity, Transform.Rotation),
            0,
            MathF.Max(lifeTime * random.Float(0.5f, 1), 0.01f),
            size * random.Float(0.5f, 1),
            random.Float(0, MathF.Tau));
    }
}

/// <summary>Where the pieces of a <see cref="ParticleSystem"/> begin.</summary>
public enum ParticleSource
{
    /// <summary>Anywhere near.</summary>
    Cube,

    /// <summary>On the circle round the up direction, or anywhere within it.</summary>
    Ring,
    Disc,
}

/// <param name="Position">In the world.</param>
/// <param name="Age">0 to 1.</param>
/// <param name="Size">Across, at its birth.</param>
/// <param name="Turn">In radians; every piece lies differently.</param>
public readonly record struct Particle(
    Vector3 Position, Vector3 Velocity, float Age, float LifeTime, float Size, float Turn);
