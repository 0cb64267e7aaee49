using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>
/// Particles such as smoke and sparks. They are emitted along the object's up direction and simulated in world space, so a
/// moving fire trails its smoke. Runs only with a window.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>Switched off while playing, it lets the running cycle end.</summary>
    public bool loop = true;
    public bool playOnCreate = true;

    /// <summary>Of one cycle, in seconds.</summary>
    public float duration = 1;

    /// <summary>Particles per cycle.</summary>
    public int count = 20;

    /// <summary>All at the start of a cycle instead of evenly over it.</summary>
    public bool burst;

    /// <summary>Life time, speed and size are randomized per particle between half and all of the value.</summary>
    public float lifeTime = 1;
    public float speed = 1;
    public float size = 0.1f;

    /// <summary>The size at the end of a particle's life, as a share of <see cref="size"/>.</summary>
    public float endSize = 1;

    /// <summary>The radius of the emitter's shape.</summary>
    public float radius = 0.1f;
    public ParticleSource source;

    /// <summary>Extra speed away from the centre; negative values pull inwards.</summary>
    public float outward;

    /// <summary>The cone angle around the up direction, in degrees; 180 emits in all directions.</summary>
    public float spread = 20;

    /// <summary>Acceleration: (0, -9.8, 0) lets particles fall.</summary>
    public Vector3 force;

    /// <summary>Over a particle's life.</summary>
    public ColorGradient color = new();

    /// <summary>Round and soft as smoke, or hard chips.</summary>
    public bool soft;

    /// <summary>0 is lit by the scene, 1 is unlit.</summary>
    public float glow;

    /// <summary>
    /// Stretches a particle along its velocity by this many seconds of travel: sparks, drops, flames. 0 for none.
    /// </summary>
    public float stretch;

    /// <summary>A small spinning mesh, drawn instead of a billboard.</summary>
    public Mesh? mesh;

    /// <summary>
    /// Metres by which particles are drawn closer to the camera, so the body that emits them doesn't hide them.
    /// </summary>
    public float inFront;

    private readonly List<Particle> particles = [];
    private ShotRandom random = new(1);
    private float cycleTime;
    private int emitted;

    public bool IsPlaying { get; private set; }

    /// <summary>Covers the farthest that a particle can fly.</summary>
    public override Bounds Bounds
    {
        get
        {
            float reach = radius + size + (speed + MathF.Abs(outward)) * lifeTime + force.Length() * lifeTime * lifeTime / 2;
            return new Bounds(Transform.Position, new Vector3(reach * 2));
        }
    }

    /// <summary>Read by the renderer.</summary>
    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    /// <summary>Begins a new cycle; live particles are kept.</summary>
    public void Play()
    {
        (IsPlaying, cycleTime, emitted) = (true, 0, 0);
    }

    /// <summary>Stops emitting; live particles are kept.</summary>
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

/// <summary>The emitter shape of a <see cref="ParticleSystem"/>.</summary>
public enum ParticleSource
{
    /// <summary>Anywhere within a cube.</summary>
    Cube,

    /// <summary>On the circle around the up direction; <see cref="Disc"/> is anywhere within it.</summary>
    Ring,
    Disc,
}

/// <param name="Position">In the world.</param>
/// <param name="Age">0 to 1.</param>
/// <param name="Size">The initial diameter.</param>
/// <param name="Turn">A random rotation, in radians.</param>
public readonly record struct Particle(
    Vector3 Position, Vector3 Velocity, float Age, float LifeTime, float Size, float Turn);
