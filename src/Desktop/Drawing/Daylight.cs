namespace Vantrel.Desktop.Drawing;

/// <summary>The light and fog colours of one hour, in linear (squared) colour space.</summary>
/// <param name="Direction">Towards the sun, at night towards the moon.</param>
/// <param name="FogSun">The fog colour in the direction of the sun.</param>
/// <param name="FogDensity">Of the distance fog.</param>
/// <param name="Mist">The density of the ground mist.</param>
internal readonly record struct Daylight(
    Vector3 Direction, Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Fog, Vector3 FogSun, Vector3 Zenith,
    float FogDensity, float Mist)
{
    /// <summary>1 when the stars are out.</summary>
    public float Night => Math.Clamp((0.08f - Zenith.Z) * 18, 0, 1);

    /// <summary>The sun's path is tilted and low, so that even noon has long shadows and side light.</summary>
    private const float TILT = 0.62f;
    private const float HEIGHT = 0.34f;

    /// <summary>Even light without fog, for minimaps and model previews.</summary>
    public static readonly Daylight Studio = Key(0xffe8c3, 1.26f, 0x94b5dc, 0x6c6550, 0xb9d3e4, 0xffecc8, 0x4f93d2, 0, 0);

    private static readonly (float Hour, Daylight Light)[] Keys =
    [
        (0, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (3.8f, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (5.2f, Key(0x8a86b0, 0.6f, 0x5a6698, 0x34385a, 0x66709a, 0xb08a94, 0x26345e, 0.012f, 0.16f)),
        (6.4f, Key(0xffb27a, 1.25f, 0x7d8dba, 0x5a4a55, 0xc9a9a6, 0xffc48c, 0x5a7db4, 0.011f, 0.15f)),
        (7.3f, Key(0xffc890, 1.4f, 0x8ea0bc, 0x565660, 0x9aa8b2, 0xffd09c, 0x48708f, 0.011f, 0.11f)),
        (9, Key(0xffd6a0, 1.4f, 0x92aabe, 0x585c60, 0x7c9ba2, 0xffd394, 0x2f6580, 0.0105f, 0.06f)),
        (15, Key(0xffd39a, 1.4f, 0x92a8be, 0x5a5c60, 0x809ba2, 0xffcf8e, 0x326382, 0.01f, 0.055f)),
        (17.4f, Key(0xffa860, 1.4f, 0x8f8ab8, 0x5c4650, 0xb8989c, 0xffb070, 0x52669c, 0.0095f, 0.08f)),
        (18.9f, Key(0x9a80a8, 0.75f, 0x565c8e, 0x342f4c, 0x6a6288, 0xb8787c, 0x27305c, 0.011f, 0.12f)),
        (20.6f, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (24, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
    ];

    /// <summary>0 at night, 1 by day; dims the lamps.</summary>
    public float Brightness => Math.Clamp((Sun.Y + Sky.Y - 0.35f) / 0.9f, 0, 1);

    /// <summary>The light colour for 2D maps.</summary>
    public Color OnPaper
    {
        get
        {
            var light = Vector3.Min(Vector3.SquareRoot((Sun + Sky) * 0.6f), Vector3.One);
            return new Color(light.X, light.Y, light.Z, 1);
        }
    }

    /// <summary>1 from dusk to dawn. The days are dim, so lamps and windows never go out altogether.</summary>
    public float LampsLit => Math.Clamp((0.75f - Brightness) * 5, 0.75f, 1);

    /// <summary>The light at an hour from 0 to 24, for scenes without a sun.</summary>
    public static Daylight At(float hour)
    {
        var sun = MathEx.Euler(hour * 15 - 90, 170, 0);
        return At(hour, sun);
    }

    /// <summary>Takes the hour and the colours from the scene's sun.</summary>
    public static Daylight Of(Light sun, Color ambient)
    {
        var place = sun.Transform;
        float pitch = MathF.Atan2(-place.Forward.Y, place.Up.Y) * 180 / MathF.PI;
        float hour = (pitch + 90 + 360) % 360 / 15;
        var usual = At(hour, place.Rotation);
        var sky = Linear(ambient);
        return usual with
        {
            Sun = Linear(sun.color) * sun.intensity * AtHorizon(place.Rotation),
            Sky = sky,
            Ground = usual.Ground * sky / usual.Sky,
        };
    }

    public static Vector3 Linear(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B);

    private static Daylight At(float hour, Quaternion sun)
    {
        hour -= MathF.Floor(hour / 24) * 24;
        int next = 1;
        while (Keys[next].Hour < hour)
            next++;
        var ((fromHour, from), (toHour, to)) = (Keys[next - 1], Keys[next]);
        float share = (hour - fromHour) / (toHour - fromHour);
        Vector3 Mix(Vector3 a, Vector3 b) => Vector3.Lerp(a, b, share);

        var towards = -Vector3.Transform(Vector3.UnitZ, sun);
        if (towards.Y < 0)
            towards = -towards;
        var side = Vector3.Transform(Vector3.UnitX, sun);
        // Never quite level: shadows would be endless.
        towards.Y *= HEIGHT;
        var direction = Vector3.Normalize(towards + side * TILT + new Vector3(0, 0.12f, 0));
        return new Daylight(
            direction, Mix(from.Sun, to.Sun) * AtHorizon(sun), Mix(from.Sky, to.Sky), Mix(from.Ground, to.Ground),
            Mix(from.Fog, to.Fog),
            Mix(from.FogSun, to.FogSun), Mix(from.Zenith, to.Zenith),
            float.Lerp(from.FogDensity, to.FogDensity, share), float.Lerp(from.Mist, to.Mist, share));
    }

    /// <summary>Dims the light near the horizon, to hide the shadows' flip when sun and moon swap.</summary>
    private static float AtHorizon(Quaternion sun) =>
        float.Lerp(0.25f, 1, Math.Clamp(MathF.Abs(Vector3.Transform(Vector3.UnitZ, sun).Y) / 0.17f, 0, 1));

    private static Daylight Key(
        uint sun, float strength, uint sky, uint ground, uint fog, uint fogSun, uint zenith, float density, float mist) =>
        new(
            default, Linear(sun) * strength, Linear(sky), Linear(ground), Linear(fog), Linear(fogSun), Linear(zenith),
            density, mist);

    private static Vector3 Linear(uint color)
    {
        var parts = new Vector3(color >> 16 & 255, color >> 8 & 255, color & 255) / 255;
        return parts * parts;
    }
}
