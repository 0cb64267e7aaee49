namespace Vantrel.Desktop.Drawing;

/// <summary>The lighting of one camera's frame, as shader uniforms.</summary>
internal sealed class SceneLight
{
    private const int MOST_LAMPS = 8;

    /// <summary>How far up the mist reaches before it is a third as dense.</summary>
    private const float MIST_HEIGHT = 1.1f;

    private readonly Vector4[] lamps = new Vector4[MOST_LAMPS];
    private readonly Vector4[] lampColors = new Vector4[MOST_LAMPS];
    private readonly List<(float Distance, Light Lamp)> near = [];
    private int lampCount;

    public Daylight Day { get; private set; }

    /// <summary>In seconds; drives the wind and the mist.</summary>
    public float Time { get; private set; }

    /// <summary>The lamps in view, nearest first.</summary>
    public IReadOnlyList<(float Distance, Light Lamp)> Near => near;

    private float MistLevel { get; set; }

    /// <param name="hour">Overrides the time of day; null takes it from the scene's sun.</param>
    public void Take(World world, in SceneView view, float? hour, bool hasMist)
    {
        Time = (float)(world.Time % 3600);
        MistLevel = world.Rendering.MistLevel;
        Light? sun = null;
        near.Clear();
        foreach (var light in world.Rendering.Lights)
        {
            if (light.kind == LightKind.Directional)
                sun = light;
            else if (view.Sees(light.Transform.Position, light.range))
                near.Add((Vector3.Distance(light.Transform.Position, view.Eye) - light.range, light));
        }
        Day = hour == null && sun != null ? Daylight.Of(sun, world.Rendering.AmbientColor) : Daylight.At(hour ?? 10);
        if (!hasMist)
            Day = Day with { Mist = 0 };

        near.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        float strength = float.Lerp(1, 0.4f, Day.Brightness);
        lampCount = Math.Min(near.Count, MOST_LAMPS);
        for (int i = 0; i < lampCount; i++)
        {
            var lamp = near[i].Lamp;
            lamps[i] = new Vector4(lamp.Transform.Position - view.Eye, 1 / MathF.Max(lamp.range, 0.01f));
            lampColors[i] = new Vector4(Daylight.Linear(lamp.color) * lamp.intensity * strength, 0);
        }
    }

    /// <summary>For minimaps and model previews: fixed daylight from behind the camera.</summary>
    /// <param name="isMap">On a map slopes differ little, or a bank that falls to the south would be a black band.</param>
    public void TakeStudio(World world, in SceneView view, bool isMap)
    {
        (lampCount, Time, MistLevel) = (0, (float)(world.Time % 3600), world.Rendering.MistLevel);
        near.Clear();
        var towards = -Vector3.Cross(view.Right, view.Up);
        var aside = (view.Up * 0.8f + view.Right * 0.6f) * (isMap ? 0.6f : 1);
        Day = Daylight.Studio with { Direction = Vector3.Normalize(towards + aside) };
    }

    public void Set(GpuProgram program, in SceneView view)
    {
        program.Use();
        program.Set("uView", view.Matrix);
        program.Set("uEye", view.Eye);
        program.Set("uSunDirection", Day.Direction);
        program.Set("uSun", Day.Sun);
        program.Set("uSky", Day.Sky);
        program.Set("uGround", Day.Ground);
        program.Set("uLampCount", lampCount);
        if (lampCount > 0)
        {
            program.Set("uLamps", lamps);
            program.Set("uLampColours", lampColors);
        }
        SetHaze(program, view);
    }

    public void SetHaze(GpuProgram program, in SceneView view)
    {
        program.Set("uTime", Time);
        program.Set("uZenith", Day.Zenith);
        program.Set("uToSun", Day.Direction);
        program.Set("uFog", Day.Fog);
        program.Set("uFogSun", Day.FogSun);
        program.Set("uFogDensity", Day.FogDensity);
        program.Set("uMist", new Vector4(Day.Mist, view.Eye.Y - MistLevel, 1 / MIST_HEIGHT, Time));
    }
}
