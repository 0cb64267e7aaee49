namespace Vantrel.Desktop.Drawing;

/// <summary>
/// The texts of all shaders, put together from the blocks that they share. Light is summed in squared colours and shown as its
/// root.
/// </summary>
internal static class Shaders
{
    private const string VERSION = "#version 330\n";

    /// <summary>Colours of the whole triangle are those of its last corner.</summary>
    private const string FACETS = "#define FACET flat\n";
    private const string SMOOTH = "#define FACET\n";

    /// <summary>Places are relative to the eye from here on.</summary>
    private const string EYE = """
        uniform mat4 uView;
        uniform vec3 uEye;
        out vec3 vFromEye;
        FACET out vec4 vColour;     // its alpha: how much it needs the light
        flat out vec2 vSurface;     // alpha; how far it takes light as if it faced up
        void place(vec3 world) { vFromEye = world - uEye; gl_Position = uView * vec4(vFromEye, 1.0); }

        """;

    private const string POINT = """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec4 aColour;

        """;

    /// <summary>Three rows for each bone, four weights for each point.</summary>
    private const string SKIN = POINT + """
        layout(location = 2) in vec4 aJoints;
        layout(location = 3) in vec4 aWeights;
        uniform vec4 uBones[3 * 64];
        vec3 placed() {
            ivec4 j = ivec4(aJoints) * 3;
            vec4 p = vec4(aPosition, 1.0);
            vec4 x = uBones[j.x] * aWeights.x + uBones[j.y] * aWeights.y + uBones[j.z] * aWeights.z + uBones[j.w] * aWeights.w;
            vec4 y = uBones[j.x + 1] * aWeights.x + uBones[j.y + 1] * aWeights.y + uBones[j.z + 1] * aWeights.z + uBones[j.w + 1] * aWeights.w;
            vec4 z = uBones[j.x + 2] * aWeights.x + uBones[j.y + 2] * aWeights.y + uBones[j.z + 2] * aWeights.z + uBones[j.w + 2] * aWeights.w;
            return vec3(dot(x, p), dot(y, p), dot(z, p));
        }

        """;

    /// <summary>Many copies in one call, each with its three rows, its colour and its ways.</summary>
    private const string COPIES = POINT + """
        layout(location = 4) in vec4 aX;
        layout(location = 5) in vec4 aY;
        layout(location = 6) in vec4 aZ;
        layout(location = 7) in vec4 aTint;
        layout(location = 8) in vec4 aWays;     // glow, sway, upright, unlit
        uniform float uTime;
        vec3 placed() {
            vec4 p = vec4(aPosition, 1.0);
            vec3 w = vec3(dot(aX, p), dot(aY, p), dot(aZ, p));
            float lift = aWays.y * max(w.y - aY.w, 0.0);
            w.xz += vec2(sin(uTime * 1.1 + aX.w + w.y * .6), cos(uTime * .8 + aZ.w)) * .014 * lift;
            return w;
        }

        """;

    private const string SURFACE = """
        in vec3 vFromEye;
        FACET in vec4 vColour;
        flat in vec2 vSurface;
        out vec4 oColour;
        uniform vec3 uSunDirection, uSun, uSky, uGround, uRim;

        """;

    /// <summary>Haze by distance, and the Hush: mist that lies on low ground and creeps in patches.</summary>
    private const string HAZE = """
        uniform vec3 uEye, uFog, uFogSun, uToSun;
        uniform vec4 uMist;         // density, the eye's height above its level, one over its thickness, time
        uniform float uFogDensity;
        float roll(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }
        float cloud(vec2 p) {
            vec2 i = floor(p), f = p - i;
            f = f * f * (3.0 - 2.0 * f);
            return mix(mix(roll(i), roll(i + vec2(1, 0)), f.x), mix(roll(i + vec2(0, 1)), roll(i + vec2(1, 1)), f.x), f.y);
        }
        vec3 hazeColour(vec3 view) { return mix(uFog, uFogSun, pow(max(dot(view, uToSun), 0.0), 6.0)); }
        float haze(vec3 fromEye) {
            float far = length(fromEye), f = far * uFogDensity;
            float clear = exp(-f * f);
            if (uMist.x > 0.0) {
                float from = max(uMist.y * uMist.z, 0.0), to = max((uMist.y + fromEye.y) * uMist.z, 0.0), way = to - from;
                float dense = abs(way) < .01 ? exp(-from) : (exp(-from) - exp(-to)) / way;
                vec2 at = (fromEye.xz + uEye.xz) * .045;
                float patches = cloud(at + uMist.w * vec2(.035, .022)) + .5 * cloud(at * 2.3 - uMist.w * vec2(.02, .05));
                clear *= exp(-dense * far * uMist.x * patches * patches);
            }
            return 1.0 - clear;
        }

        """;

    private const string LAMPS = """
        uniform int uLampCount;
        uniform vec4 uLamps[8];     // relative to the eye; one over the range
        uniform vec4 uLampColours[8];
        vec3 lamps(vec3 n) {
            vec3 sum = vec3(0.0);
            for (int i = 0; i < uLampCount; i++) {
                vec3 way = uLamps[i].xyz - vFromEye;
                float far = dot(way, way) * uLamps[i].w * uLamps[i].w;
                if (far >= 1.0) continue;
                float near = 1.0 - far;
                sum += uLampColours[i].rgb * near * near * (.3 + .7 * max(dot(n, normalize(way)), 0.0));
            }
            return sum;
        }

        """;

    private const string LIT = """
        void main() {
            vec3 n = normalize(cross(dFdy(vFromEye), dFdx(vFromEye))) * (gl_FrontFacing ? 1.0 : -1.0);
            n = normalize(mix(n, vec3(0.0, 1.0, 0.0), vSurface.y));
            vec3 base = vColour.rgb * vColour.rgb;
            vec3 view = normalize(vFromEye);
            float sun = max(dot(n, uSunDirection), 0.0);
            if (sun > 0.0) sun *= shadow(n);
            vec3 light = mix(uGround, uSky, n.y * .5 + .5) + uSun * sun + lamps(n);
            light += uRim * pow(1.0 - max(dot(n, -view), 0.0), 3.0) * (.5 + .5 * n.y);
            vec3 c = mix(base * 1.6, base * light, vColour.a);
            c = mix(c, hazeColour(view), haze(vFromEye) * (.4 + .6 * vColour.a));
            c = c / (1.0 + max(max(c.r, max(c.g, c.b)) - .8, 0.0));     // keeps the hue of what gets too bright
            oColour = vec4(sqrt(c), vSurface.x);
        }
        """;

    private const string NO_SHADOW = "float shadow(vec3 n) { return 1.0; }\n";

    private const string SHADOW = """
        uniform sampler2DShadow uShadowMap;
        uniform mat4 uShadow;
        uniform float uShadowTexel;
        float shadow(vec3 n) {
            vec4 p = uShadow * vec4(vFromEye + n * .06, 1.0);
            vec2 edge = abs(p.xy - .5);
            if (max(edge.x, edge.y) > .495) return 1.0;
            float t = uShadowTexel;
            return .25 * (texture(uShadowMap, vec3(p.xy + vec2(-t, -t), p.z)) + texture(uShadowMap, vec3(p.xy + vec2(t, -t), p.z))
                        + texture(uShadowMap, vec3(p.xy + vec2(-t, t), p.z)) + texture(uShadowMap, vec3(p.xy + vec2(t, t), p.z)));
        }

        """;

    public const string SKINNED = VERSION + SMOOTH + EYE + SKIN + """
        uniform vec4 uTint;
        uniform float uGlow;
        void main() { vColour = vec4(aColour.rgb * uTint.rgb, aColour.a * (1.0 - uGlow)); vSurface = vec2(uTint.a, 0.0); place(placed()); }
        """;

    public const string COPIED = VERSION + SMOOTH + EYE + COPIES + """
        void main() {
            vec4 c = mix(aColour, vec4(.42, .5, .54, 1.0), aWays.w);        // glass with nothing behind it
            vColour = vec4(c.rgb * aTint.rgb, c.a * (1.0 - aWays.x)); vSurface = vec2(aTint.a, aWays.z); place(placed());
        }
        """;

    /// <summary>In world places already; one colour for each triangle.</summary>
    public const string LAND = VERSION + FACETS + EYE + POINT + """
        void main() { vColour = aColour; vSurface = vec2(1.0, 0.0); place(aPosition); }
        """;

    public const string SKINNED_DEPTH = VERSION + SKIN + "uniform mat4 uView; void main() { gl_Position = uView * vec4(placed(), 1.0); }";
    public const string COPIED_DEPTH = VERSION + COPIES + "uniform mat4 uView; void main() { gl_Position = uView * vec4(placed(), 1.0); }";
    public const string LAND_DEPTH = VERSION + POINT + "uniform mat4 uView; void main() { gl_Position = uView * vec4(aPosition, 1.0); }";
    public const string DEPTH = VERSION + "void main() {}";

    public static string Lit(bool hasShadows, bool hasFacets = false) =>
        VERSION + (hasFacets ? FACETS : SMOOTH) + SURFACE + HAZE + LAMPS + (hasShadows ? SHADOW : NO_SHADOW) + LIT;

    /// <summary>One triangle that covers everything, at the far end.</summary>
    public const string SKY_RAY = VERSION + """
        uniform mat4 uBack;
        out vec3 vRay;
        void main() {
            vec2 p = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
            gl_Position = vec4(p, 1.0, 1.0);
            vec4 far = uBack * gl_Position;
            vRay = far.xyz / far.w;
        }
        """;

    public const string SKY = VERSION + """
        in vec3 vRay;
        out vec4 oColour;
        uniform vec3 uZenith, uFog, uFogSun, uToSun, uSun;
        uniform float uNight;
        float roll(vec3 p) { return fract(sin(dot(p, vec3(127.1, 311.7, 74.7))) * 43758.5453); }
        void main() {
            vec3 v = normalize(vRay);
            float s = max(dot(v, uToSun), 0.0);
            float up = max(v.y, 0.0);
            vec3 c = mix(mix(uFog, uFogSun, s * s * s * s * s * s), uZenith, 1.0 - exp(-up * 3.2));
            c += uSun * (smoothstep(.9995, .9997, s) * 2.0 + pow(s, 60.0) * .25);
            vec3 cell = floor(v * 110.0);
            float star = step(.985, roll(cell)) * smoothstep(.45, .1, length(fract(v * 110.0) - .5)) * (.25 + roll(cell + 7.0));
            c += uNight * star * smoothstep(.04, .35, up) * vec3(.75, .8, 1.0);
            oColour = vec4(sqrt(c), 1.0);
        }
        """;

    public const string WATER = VERSION + POINT + """
        uniform mat4 uView;
        uniform vec3 uPlace, uEye;
        uniform float uTime;
        out vec3 vFromEye;
        out float vDepth;
        void main() {
            vec3 p = aPosition + uPlace;
            vec2 w = p.xz + uEye.xz;
            vDepth = aColour.r * 2.0;
            p.y += min(vDepth, 1.0) * .055 * (sin(w.x * .9 + uTime * 1.1) + sin(w.y * 1.3 - uTime * .8 + w.x * .5) + .6 * sin((w.x - w.y) * 2.1 + uTime * 1.7));
            vFromEye = p;
            gl_Position = uView * vec4(p, 1.0);
        }
        """;

    public static string WaterLight => VERSION + """
        in vec3 vFromEye;
        in float vDepth;
        out vec4 oColour;
        uniform vec3 uSunDirection, uSun, uSky, uGround, uZenith;
        uniform vec4 uColour;

        """ + HAZE + LAMPS + """
        void main() {
            vec3 n = normalize(cross(dFdy(vFromEye), dFdx(vFromEye)));
            if (n.y < 0.0) n = -n;
            vec3 view = normalize(vFromEye), r = reflect(view, n);
            r.y = abs(r.y);
            float mirror = .06 + .94 * pow(1.0 - max(dot(n, -view), 0.0), 4.0);
            vec3 above = mix(hazeColour(r), uZenith, 1.0 - exp(-r.y * 3.2));
            vec3 c = uColour.rgb * (uSky + uSun * (.35 + .65 * max(dot(n, uSunDirection), 0.0)) + lamps(n));
            c = mix(c, above, mirror * .8);
            c += uSun * pow(max(dot(r, uSunDirection), 0.0), 160.0) * .7 + lamps(r) * .25;
            float shore = smoothstep(.22, .02, vDepth + .05 * sin(uMist.w * 1.3 + vFromEye.x + uEye.x));
            c = mix(c, (uSky + uSun) * .55, shore * .5);
            c = mix(c, hazeColour(view), haze(vFromEye));
            float a = mix(.35, uColour.a, clamp(vDepth * 1.3, 0.0, 1.0)) * smoothstep(-.02, .06, vDepth);
            oColour = vec4(sqrt(c), max(a, mirror * step(.05, vDepth)));
        }
        """;

    /// <summary>Quads that are relative to the eye already.</summary>
    private const string QUAD = """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec4 aColour;
        layout(location = 2) in vec2 aSpot;
        layout(location = 3) in vec4 aWays;
        uniform mat4 uView;
        out vec3 vFromEye;
        out vec4 vColour;
        out vec2 vSpot;
        out vec2 vWays;
        void main() {
            vFromEye = aPosition; vColour = aColour; vSpot = aSpot; vWays = aWays.xy;
            gl_Position = uView * vec4(aPosition, 1.0);
        }
        """;

    private const string QUAD_SURFACE = """
        in vec3 vFromEye;
        in vec4 vColour;
        in vec2 vSpot;
        in vec2 vWays;
        out vec4 oColour;

        """;

    public const string EFFECT = VERSION + QUAD;

    /// <summary>
    /// Soft light is added, all else covers what lies behind, or nobody would see a spark by day: the result is multiplied by its
    /// alpha already.
    /// </summary>
    public static string EffectLight => VERSION + QUAD_SURFACE + HAZE + LAMPS + """
        uniform vec3 uSun, uSky;
        void main() {
            float a = vColour.a;
            if (vWays.x > .5) { float r = max(1.0 - dot(vSpot, vSpot), 0.0); a *= r * r; }
            vec3 c = vColour.rgb * vColour.rgb;
            c *= mix(uSky + uSun * .5 + lamps(vec3(0.0, 1.0, 0.0)), vec3(1.0), vWays.y);
            float far = haze(vFromEye);
            c = mix(c, hazeColour(normalize(vFromEye)), far * (1.0 - vWays.y));
            a *= 1.0 - far * vWays.y * .6;
            oColour = vec4(sqrt(c) * a, a * (1.0 - vWays.x * vWays.y * .4));
        }
        """;

    public const string SPRITE = VERSION + QUAD;

    public static string SpriteLight => VERSION + QUAD_SURFACE + LAMPS + """
        uniform sampler2D uPicture;
        uniform vec3 uAmbient;
        void main() {
            vec4 c = texture(uPicture, vSpot) * vColour;
            if (c.a < .004) discard;
            oColour = vec4(c.rgb * min(sqrt(uAmbient * uAmbient + lamps(vec3(0.0, 0.0, -1.0))), vec3(1.3)), c.a);
        }
        """;

    /// <summary>The dark disc under a figure, pulled a little towards the eye so that the ground doesn't cut it.</summary>
    public const string DISC = VERSION + COPIES + """
        uniform mat4 uView;
        uniform vec3 uEye;
        out float vDark;
        void main() {
            vDark = aColour.r;
            gl_Position = uView * vec4(placed() - uEye, 1.0);
            gl_Position.z -= .0008 * gl_Position.w;
        }
        """;

    public const string DARK = VERSION + "in float vDark; out vec4 oColour; void main() { oColour = vec4(.05, .07, .12, vDark * .6); }";
}
