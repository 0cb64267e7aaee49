namespace Vantrel.Desktop.Drawing;

/// <summary>The colours of one hour, ready for sums of light (squared).</summary>
/// <param name="Direction">Towards the sun, at night towards the moon.</param>
/// <param name="FogSun">The haze before the sun.</param>
/// <param name="FogDensity">By distance, everywhere.</param>
/// <param name="Mist">By distance, where it lies on the ground.</param>
internal readonly record struct Daylight(
    Vector3 Direction, Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Fog, Vector3 FogSun, Vector3 Zenith, float FogDensity, float Mist)
{
    /// <summary>1 when the stars are out.</summary>
    public float Night => Math.Clamp((0.08f - Zenith.Z) * 18, 0, 1);

    /// <summary>The sun's way lies aslant, or noon would have no shadows and flat colours.</summary>
    private const float TILT = 0.5f;

    private static readonly (float Hour, Daylight Light)[] Keys =
    [
        (0, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (3.8f, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (5.2f, Key(0x8a86b0, 0.6f, 0x5a6698, 0x34385a, 0x66709a, 0xb08a94, 0x26345e, 0.012f, 0.16f)),
        (6.4f, Key(0xffb27a, 1.25f, 0x7d8dba, 0x5a4a55, 0xc9a9a6, 0xffc48c, 0x5a7db4, 0.011f, 0.15f)),
        (7.3f, Key(0xffd2a0, 1.25f, 0xa3abc4, 0x6b5e52, 0xc4c6cc, 0xffdcb0, 0x5a90c8, 0.0085f, 0.07f)),
        (9, Key(0xffe6c0, 1.25f, 0x93b4dc, 0x6b6450, 0xb9d3e4, 0xffecc8, 0x4f93d2, 0.007f, 0.035f)),
        (15, Key(0xfff0d2, 1.3f, 0x98b9de, 0x706a52, 0xbcd8ea, 0xfff0d0, 0x4a90d6, 0.0065f, 0.02f)),
        (17.4f, Key(0xffa860, 1.4f, 0x8f8ab8, 0x5c4650, 0xd9a695, 0xffbd78, 0x5c74b0, 0.009f, 0.07f)),
        (18.9f, Key(0x9a80a8, 0.75f, 0x565c8e, 0x342f4c, 0x6a6288, 0xb8787c, 0x27305c, 0.011f, 0.12f)),
        (20.6f, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
        (24, Key(0x8297d2, 0.8f, 0x475c96, 0x2a3558, 0x3e5384, 0x5c72a6, 0x0a1128, 0.009f, 0.11f)),
    ];

    /// <summary>0 in the dark, 1 by day: what the eye makes of lamps.</summary>
    public float Brightness => Math.Clamp((Sun.Y + Sky.Y - 0.35f) / 0.9f, 0, 1);

    /// <summary>What white paint looks like: the light of flat maps.</summary>
    public Color OnPaper
    {
        get
        {
            var light = Vector3.Min(Vector3.SquareRoot((Sun + Sky) * 0.6f), Vector3.One);
            return new Color(light.X, light.Y, light.Z, 1);
        }
    }

    /// <summary>1 while lamps and windows are lit, from dusk to dawn.</summary>
    public float LampsLit => Math.Clamp((0.75f - Brightness) * 5, 0, 1);

    /// <summary>From 0 to 24, for scenes without a sun of their own.</summary>
    public static Daylight At(float hour)
    {
        var sun = MathEx.Euler(hour * 15 - 90, 170, 0);
        return At(hour, sun);
    }

    /// <summary>With the colours and the place that the scene gives its sun.</summary>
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
        var direction = Vector3.Normalize(towards + side * TILT + new Vector3(0, 0.12f, 0));
        return new Daylight(
            direction, Mix(from.Sun, to.Sun) * AtHorizon(sun), Mix(from.Sky, to.Sky), Mix(from.Ground, to.Ground),
            Mix(from.Fog, to.Fog),
            Mix(from.FogSun, to.FogSun), Mix(from.Zenith, to.Zenith),
            float.Lerp(from.FogDensity, to.FogDensity, share), float.Lerp(from.Mist, to.Mist, share));
    }

    /// <summary>Sun and moon change places while both are faint, or all shadows would turn round in broad light.</summary>
    private static float AtHorizon(Quaternion sun) =>
        float.Lerp(0.25f, 1, Math.Clamp(MathF.Abs(Vector3.Transform(Vector3.UnitZ, sun).Y) / 0.17f, 0, 1));

    private static Daylight Key(
        uint sun, float strength, uint sky, uint ground, uint fog, uint fogSun, uint zenith, float density, float mist) =>
        new(
            default, Linear(sun) * strength, Linear(sky), Linear(ground), Linear(fog), Linear(fogSun), Linear(zenith), density,
            mist);

    private static Vector3 Linear(uint color)
    {
        var parts = new Vector3(color >> 16 & 255, color >> 8 & 255, color & 255) / 255;
        return parts * parts;
    }
}
