namespace Vantrel.Desktop.Drawing;

/// <summary>
/// The GLSL sources, built from shared blocks. Lighting is computed in linear (squared) colours; the output is the square
/// root.
/// </summary>
internal static class Shaders
{
    private const string VERSION = "#version 330\n";

    /// <summary>Smooth noise from 0 to 1. Its hash needs no sine, which is slow without a graphics card.</summary>
    private const string NOISE = """
        float noise(vec2 p) {
            vec2 i = floor(p), f = p - i;
            f = f * f * (3.0 - 2.0 * f);
            vec4 x = fract((i.x + vec4(0, 1, 0, 1)) * .3183 + .71) * 50.0;
            vec4 y = fract((i.y + vec4(0, 0, 1, 1)) * .3679 + .113) * 50.0;
            vec4 h = fract(x * y * (x + y));
            vec2 m = mix(h.xz, h.yw, f.x);
            return mix(m.x, m.y, f.y);
        }

        """;

    /// <summary>The colours of the air: of the haze, and of the sky without its clouds.</summary>
    private const string AIR = """
        uniform vec3 uFog, uFogSun, uToSun, uZenith;
        float sunward(vec3 view) { float s = dot(view, uToSun) * .5 + .5; s *= s; return s * s; }
        vec3 hazeColour(vec3 view) { float s = sunward(view); return mix(uFog, uFogSun, s * s * .8); }
        vec3 skyColour(vec3 view) {
            float s = sunward(view), up = max(view.y, 0.0) * (7.0 - 4.0 * s);
            return mix(uZenith, mix(uFog, uFogSun, .72 + .28 * s), 1.0 / (1.0 + up * up));
        }

        """;

    /// <summary>
    /// Haze by distance, and mist that lies on low ground and creeps in patches. Worked out for each vertex: a picture
    /// has far fewer of them than pixels.
    /// </summary>
    private const string HAZE = AIR + """
        uniform vec3 uEye;
        uniform vec4 uMist;         // density, the eye's height above its level, one over its thickness, time
        uniform float uFogDensity;
        out vec4 vHaze;             // its colour; how much it covers
        out float vSunlit;          // less than 1 in the shadow of a cloud
        void haze(vec3 fromEye) {
            float far = length(fromEye), f = far * uFogDensity, depth = f * f;
            vSunlit = 1.0;
            if (uMist.x > 0.0) {
                float from = max(uMist.y * uMist.z, 0.0), to = max((uMist.y + fromEye.y) * uMist.z, 0.0), way = to - from;
                float dense = abs(way) < .01 ? exp(-from) : (exp(-from) - exp(-to)) / way;
                vec2 at = fromEye.xz + uEye.xz;
                float bend = sin(at.x * .083 - at.y * .047 + uMist.w * .05);
                float patches = 1.0 + .75 * sin(at.y * .21 + at.x * .06 + bend * 2.4 + uMist.w * .13);
                depth += dense * max(far - 15.0, 0.0) * uMist.x * patches * patches;
                vSunlit = clamp(.85 + .4 * sin(at.x * .11 + at.y * .05 + bend * 1.7 - uMist.w * .06), .55, 1.0);
            }
            vHaze = vec4(hazeColour(fromEye / max(far, .001)), 1.0 - exp(-depth));
        }

        """;

    /// <summary>Gives equal vertices equal depths in all programs, so that one can draw what another has laid out.</summary>
    private const string EXACT = "invariant gl_Position;\n";

    /// <summary>Converts world positions to camera-relative ones and projects them.</summary>
    private const string EYE = EXACT + HAZE + """
        uniform mat4 uView;
        out vec3 vFromEye;
        out vec4 vColour;           // alpha: 1 is lit, 0 is emissive
        flat out vec2 vSurface;     // alpha; how far the normal is bent upwards
        void place(vec3 world) { vFromEye = world - uEye; haze(vFromEye); gl_Position = uView * vec4(vFromEye, 1.0); }

        """;

    private const string POINT = """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec4 aColour;

        """;

    /// <summary>Skinning: three matrix rows per bone, four weights per vertex.</summary>
    private const string SKIN = POINT + """
        layout(location = 2) in vec4 aJoints;
        layout(location = 3) in vec4 aWeights;
        uniform vec4 uBones[3 * 64];
        vec3 placed() {
            ivec4 j = ivec4(aJoints) * 3;
            vec4 p = vec4(aPosition, 1.0);
            vec4 x = uBones[j.x] * aWeights.x + uBones[j.y] * aWeights.y
                + uBones[j.z] * aWeights.z + uBones[j.w] * aWeights.w;
            vec4 y = uBones[j.x + 1] * aWeights.x + uBones[j.y + 1] * aWeights.y
                + uBones[j.z + 1] * aWeights.z + uBones[j.w + 1] * aWeights.w;
            vec4 z = uBones[j.x + 2] * aWeights.x + uBones[j.y + 2] * aWeights.y
                + uBones[j.z + 2] * aWeights.z + uBones[j.w + 2] * aWeights.w;
            return vec3(dot(x, p), dot(y, p), dot(z, p));
        }

        """;

    /// <summary>Instancing: each instance has three matrix rows, a tint and shading parameters.</summary>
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
        in vec4 vColour, vHaze;
        in float vSunlit;
        flat in vec2 vSurface;
        out vec4 oColour;
        uniform vec3 uSunDirection, uSun, uSky, uGround, uRim;
        vec3 facet() { return normalize(cross(dFdy(vFromEye), dFdx(vFromEye))) * (gl_FrontFacing ? 1.0 : -1.0); }
        // Keeps the hue of what gets too bright.
        vec3 shown(vec3 c) { return sqrt(c / (1.0 + max(max(c.r, max(c.g, c.b)) - .8, 0.0))); }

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

    private const string LIGHT = """
        vec3 daylight(vec3 n) {
            float sun = max(dot(n, uSunDirection), 0.0) * vSunlit;
            if (sun > 0.0) sun *= shadow(n);
            return mix(uGround, uSky, n.y * .5 + .5) + uSun * sun;
        }

        """;

    private const string LIT = LAMPS + """
        void main() {
            vec3 n = normalize(mix(facet(), vec3(0.0, 1.0, 0.0), vSurface.y));
            vec3 base = vColour.rgb * vColour.rgb;
            float edge = 1.0 - max(dot(n, -normalize(vFromEye)), 0.0);
            vec3 light = daylight(n) + lamps(n) + uRim * edge * edge * edge * (.5 + .5 * n.y);
            vec3 c = base * mix(vec3(1.6), light, vColour.a);
            oColour = vec4(shown(mix(c, vHaze.rgb, vHaze.a * (.4 + .6 * vColour.a))), vSurface.x);
        }
        """;

    /// <summary>Mottled ground, with puddles where it is wet and level.</summary>
    private const string LIT_LAND = NOISE + """
        in vec3 vNormal, vLamps;
        uniform vec3 uEye, uZenith;
        void main() {
            vec2 at = vFromEye.xz + uEye.xz;
            float far = length(vFromEye), near = clamp(1.3 - far / 30.0, 0.0, 1.0);
            float coarse = noise(at * .55), fine = .5;
            if (near > 0.0) fine = mix(fine, noise(mat2(2.9, 1.7, -1.7, 2.9) * at + coarse * 3.0), near);
            float mottle = coarse * .6 + fine * .4;
            vec3 base = vColour.rgb * vColour.rgb;
            base *= .8 + .2 * smoothstep(.36, .42, mottle) + .2 * smoothstep(.58, .64, mottle);
            float puddle = (1.0 - vColour.a) * smoothstep(.975, .995, vNormal.y) * .36 - coarse * .86 - fine * .14;
            base *= 1.0 - .4 * smoothstep(-.1, 0.0, puddle);
            vec3 c = base * (daylight(normalize(mix(vNormal, facet(), .35))) + vLamps);
            float glance = 1.0 - abs(vFromEye.y) / far;
            float mirror = smoothstep(0.0, .02, puddle) * (.12 + .55 * glance * glance);
            c = mix(c, mix(uZenith, vHaze.rgb, .2 + fine * .6), mirror);
            oColour = vec4(shown(mix(c, vHaze.rgb, vHaze.a)), 1.0);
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
            return .25 * (texture(uShadowMap, vec3(p.xy + vec2(-t, -t), p.z))
                        + texture(uShadowMap, vec3(p.xy + vec2(t, -t), p.z))
                        + texture(uShadowMap, vec3(p.xy + vec2(-t, t), p.z))
                        + texture(uShadowMap, vec3(p.xy + vec2(t, t), p.z)));
        }

        """;

    public const string SKINNED = VERSION + EYE + SKIN + """
        uniform vec4 uTint;
        uniform float uGlow;
        void main() {
            vColour = vec4(aColour.rgb * uTint.rgb, aColour.a * (1.0 - uGlow));
            vSurface = vec2(uTint.a, 0.0);
            place(placed());
        }
        """;

    public const string COPIED = VERSION + EYE + COPIES + """
        void main() {
            vec4 c = mix(aColour, vec4(.42, .5, .54, 1.0), aWays.w);        // glass with nothing behind it
            vColour = vec4(c.rgb * aTint.rgb, c.a * (1.0 - aWays.x)); vSurface = vec2(aTint.a, aWays.z); place(placed());
        }
        """;

    /// <summary>
    /// Terrain vertices are in world space. The colour's alpha is dryness, and the normal uses the joints attribute. The
    /// mesh is dense enough to compute lamp light per vertex.
    /// </summary>
    public const string LAND = VERSION + EYE + POINT + LAMPS + """
        layout(location = 2) in vec4 aNormal;
        out vec3 vNormal, vLamps;
        void main() {
            vColour = aColour; vNormal = aNormal.xyz / 127.5 - 1.0; vSurface = vec2(1.0, 0.0);
            place(aPosition);
            vLamps = lamps(vNormal);
        }
        """;

    /// <summary>For a veil, aWays holds the centre and half size of its mesh. The colour is the material's.</summary>
    public const string VEIL = VERSION + EYE + COPIES + """
        out vec4 vSpot;
        void main() {
            vec4 p = vec4(aPosition, 1.0);
            vColour = aTint; vSurface = vec2(0.0); vSpot = vec4(p.xy, (p.xy - aWays.xy) / aWays.zw);
            place(vec3(dot(aX, p), dot(aY, p), dot(aZ, p)));
        }
        """;

    /// <summary>Light that rises in wisps, thin in the middle and dense at the rim.</summary>
    public const string VEIL_LIGHT = VERSION + NOISE + """
        in vec4 vColour;
        in vec4 vSpot;
        out vec4 oColour;
        uniform float uTime;
        void main() {
            vec2 p = vSpot.xy;
            float drift = noise(p * 1.3 + vec2(uTime * .21, -uTime * .33));
            float wisps = noise(p * vec2(3.4, 1.1) + vec2(drift * 2.6, -uTime * .7));
            float threads = 1.0 - abs(wisps * 2.0 - 1.0), rim = min(length(vSpot.zw), 1.0);
            threads *= threads * threads * threads;
            float rings = .5 + .5 * sin(rim * 13.0 + drift * 5.0 + uTime * 1.9);
            float bright = clamp(threads * .55 + rim * rim * rim * .8 + rings * .16, 0.0, 1.0);
            vec3 c = mix(vColour.rgb, vec3(1.0, .98, .88), bright * bright);
            oColour = vec4(c, vColour.a * (.36 + .64 * bright));
        }
        """;

    private const string PROJECTED =
        "uniform mat4 uView; uniform vec3 uEye; void main() { gl_Position = uView * vec4(placed() - uEye, 1.0); }";

    public const string SKINNED_DEPTH = VERSION + EXACT + SKIN + PROJECTED;
    public const string COPIED_DEPTH = VERSION + EXACT + COPIES + PROJECTED;
    public const string LAND_DEPTH =
        VERSION + POINT + "uniform mat4 uView; void main() { gl_Position = uView * vec4(aPosition, 1.0); }";
    public const string DEPTH = VERSION + "void main() {}";

    /// <summary>Puts back what a texture has kept of the depth buffer.</summary>
    public const string KEPT_DEPTH = VERSION + """
        uniform sampler2D uKept;
        void main() { gl_FragDepth = texelFetch(uKept, ivec2(gl_FragCoord.xy), 0).r; }
        """;

    public static string Lit(bool hasShadows, bool isLand = false) =>
        VERSION + SURFACE + (hasShadows ? SHADOW : NO_SHADOW) + LIGHT + (isLand ? LIT_LAND : LIT);

    /// <summary>A full-screen triangle on the far plane.</summary>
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

    /// <summary>Stars, long clouds, and on the horizon the Hush: two banks of fog into which the far land fades.</summary>
    public const string SKY = VERSION + NOISE + AIR + """
        in vec3 vRay;
        out vec4 oColour;
        uniform vec3 uSun;
        uniform float uNight, uTime;
        float roll(vec3 p) { return fract(sin(dot(p, vec3(127.1, 311.7, 74.7))) * 43758.5453); }
        void main() {
            vec3 v = normalize(vRay);
            float s = max(dot(v, uToSun), 0.0), up = max(v.y, 0.0);
            vec3 c = skyColour(v), fog = hazeColour(v);
            c += uSun * (smoothstep(.9993, .9997, s) * 1.5 + pow(s, 60.0) * .25);
            if (uNight > 0.0) {
                vec3 cell = floor(v * 110.0);
                float star = step(.985, roll(cell)) * smoothstep(.45, .1, length(fract(v * 110.0) - .5));
                c += uNight * star * (.25 + roll(cell + 7.0)) * smoothstep(.04, .35, up) * vec3(.75, .8, 1.0);
            }
            if (up > .04) {
                vec2 above = v.xz / (up + .14) * vec2(.9, 1.6) + uTime * .006;
                float cloud = noise(above) * .55 + noise(above * 2.7) * .3 + noise(above * 7.3) * .15;
                vec3 shade = mix(mix(c, uFogSun, .55), mix(uZenith, uFog, .6) * .9, smoothstep(.48, .74, cloud));
                c = mix(c, shade, smoothstep(.42, .6, cloud) * smoothstep(.04, .16, up) * .85);
            }
            if (up < .16) {
                vec2 around = normalize(v.xz + 1e-5);
                float swell = noise(around * 4.5 + uTime * .008);
                float billow = noise(around * 19.0 + vec2(up * 26.0, uTime * .02));
                float high = .025 + .085 * swell + .04 * billow - up, low = .052 - .03 * swell + .02 * billow - up;
                vec3 bank = mix(mix(fog, uFogSun, .4), mix(fog, uZenith, .35) * .92, smoothstep(0.0, .045, high));
                c = mix(c, bank, smoothstep(-.003, .007, high));
                c = mix(c, fog * (1.0 + 3.0 * up), smoothstep(-.02, .022, low));
            }
            oColour = vec4(sqrt(c), 1.0);
        }
        """;

    public const string WATER = VERSION + POINT + HAZE + """
        uniform mat4 uView;
        uniform vec3 uPlace;
        out vec3 vFromEye, vLamps;
        out float vDepth;

        """ + LAMPS + """
        void main() {
            vFromEye = aPosition + uPlace;
            vDepth = aColour.r * 2.5 - .5;
            vLamps = lamps(vec3(0.0, 1.0, 0.0));
            haze(vFromEye);
            gl_Position = uView * vec4(vFromEye, 1.0);
        }
        """;

    /// <summary>Still where it is shallow, rippled where it is deep. Banks darken what it mirrors.</summary>
    public const string WATER_LIGHT = VERSION + NOISE + AIR + """
        in vec3 vFromEye, vLamps;
        in vec4 vHaze;
        in float vDepth;
        out vec4 oColour;
        uniform vec3 uEye, uSunDirection, uGlint;
        uniform vec4 uColour;       // in the present light
        uniform float uTime;
        void main() {
            vec2 at = vFromEye.xz + uEye.xz;
            float far = length(vFromEye), near = 1.0 / (1.0 + far * .04);
            vec3 view = vFromEye / far;
            float down = abs(view.y);
            float ripple = noise(at * vec2(.8, 2.8) + uTime * vec2(.12, .3)) - .8;
            ripple += noise(at * vec2(2.3, 5.1) - uTime * vec2(.35, .2)) * .6;
            // Streaks of the low sky, as if on the flanks of small waves.
            float streak = clamp(ripple * 3.4 - .88, 0.0, .55);
            // The sun glints where a wave need not lean far to mirror it: level dashes that come and go, most on crests.
            vec2 lean = (uSunDirection.xz - view.xz) / (uSunDirection.y + down);
            float glint = 0.0, sunny = .45 - dot(lean, lean) * 2.3 - down * .2;
            if (sunny > 0.0) {
                vec2 spot = at * 2.8 + uTime * vec2(.1, .2);
                spot.y += fract(floor(spot.x) * .618);      // or they would stand in rows
                vec2 cell = floor(spot), aside = spot - cell - .5, dice = fract(cell * vec2(.3183, .3679)) * 7.0;
                float along = dot(aside, view.xz), age = fract(dice.x * dice.y) + uTime * .15;
                float size = min(sunny + ripple * .55 - abs(fract(age) * 2.0 - 1.0), .4);
                glint = clamp((size * .3 - dot(aside, aside) - along * along * 12.0) * 30.0 * near, 0.0, 1.0);
            }
            ripple *= (.09 + .05 * vDepth) * near;
            vec3 r = normalize(vec3(view.x + ripple, abs(down + ripple), view.z - ripple));
            float glance = 1.0 - r.y, mirror = .05 + .85 * glance * glance * glance;
            vec3 sky = mix(skyColour(r), uFogSun, streak);
            vec3 c = mix(uColour.rgb, sky, mirror * (.3 + .7 * smoothstep(0.0, .28, vDepth + ripple * 2.0)));
            c += uGlint * glint + vLamps * .1;
            float a = max(mix(.6, uColour.a, clamp(vDepth * 2.0, 0.0, 1.0)), mirror) * smoothstep(-.01, .06, vDepth);
            oColour = vec4(sqrt(mix(c, vHaze.rgb, vHaze.a)), a);
        }
        """;

    /// <summary>Quads with camera-relative positions.</summary>
    private const string QUAD = HAZE + """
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
            haze(aPosition);
            gl_Position = uView * vec4(aPosition, 1.0);
        }
        """;

    private const string QUAD_SURFACE = """
        in vec3 vFromEye;
        in vec4 vColour, vHaze;
        in vec2 vSpot;
        in vec2 vWays;
        out vec4 oColour;

        """;

    public const string EFFECT = VERSION + QUAD;

    /// <summary>
    /// Outputs premultiplied alpha. Soft glowing particles are partly additive; all others are alpha-blended, so that sparks
    /// stay visible by day.
    /// </summary>
    public static string EffectLight => VERSION + QUAD_SURFACE + LAMPS + """
        uniform vec3 uSun, uSky;
        void main() {
            float a = vColour.a;
            if (vWays.x > .5) { float r = max(1.0 - dot(vSpot, vSpot), 0.0); a *= r * r; }
            vec3 c = vColour.rgb * vColour.rgb;
            c *= mix(uSky + uSun * .5 + lamps(vec3(0.0, 1.0, 0.0)), vec3(1.0), vWays.y);
            c = mix(c, vHaze.rgb, vHaze.a * (1.0 - vWays.y));
            a *= 1.0 - vHaze.a * vWays.y * .6;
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

    /// <summary>A blob shadow, with a depth bias so that the ground doesn't clip it.</summary>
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

    public const string DARK =
        VERSION + "in float vDark; out vec4 oColour; void main() { oColour = vec4(.05, .07, .12, vDark * .6); }";
}
