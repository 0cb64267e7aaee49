namespace Vantrel.Desktop.Widgets;

internal static class WidgetShader
{
    /// <summary>uToClip projects the positions, and uTexels normalizes the texture coordinates.</summary>
    public const string VERTEX = """
        #version 330
        layout(location = 0) in vec3 aPlace;
        layout(location = 1) in vec2 aTexel;
        layout(location = 2) in vec4 aColor;
        uniform mat4 uToClip;
        uniform vec2 uTexels;
        out vec2 vTexel;
        out vec4 vColor;
        void main() {
            vTexel = aTexel * uTexels;
            vColor = aColor;
            gl_Position = uToClip * vec4(aPlace, 1.0);
        }
        """;

    public const string FRAGMENT = """
        #version 330
        in vec2 vTexel;
        in vec4 vColor;
        out vec4 oColor;
        uniform sampler2D uPicture;
        void main() { oColor = texture(uPicture, vTexel) * vColor; }
        """;
}
