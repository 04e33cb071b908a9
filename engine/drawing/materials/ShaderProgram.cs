/*
 * Builds the text of a pixel shader around a shader's own source, has the device compile it with
 * the shared corner shader, and looks up where its uniforms are. Compile joins the version,
 * defines, PixelStart, a Picture function, the property uniforms, the source and PixelEnd, in that
 * order. The source has to supply Pixel(), which the main function in PixelEnd calls. The private
 * constructor then asks the device for all places once, so that later readers need no lookup by
 * name.
 */
using System.Text;

namespace Engine;

/// <summary>A compiled shader on the graphics card, and the places of the values that it takes.</summary>
internal sealed class ShaderProgram
{
    /// <summary>The slot of a batch's second page. Slot 0 has the first; between them are the material's textures and the mask.</summary>
    public const int SecondPageSlot = 16 - (DrawBatch.MostPages - 1);
    /// <summary>
    /// Slot 0 and the mask's slot are taken off. With four pages, for example, the later pages
    /// would have slots 13 to 15, leaving 1 to 12 for eleven textures and the mask.
    /// </summary>
    public const int MostTexturesBesidePages = SecondPageSlot - 2;

    /// <summary>
    /// The locations 0 to 6 have to match the layout of the corner data. Each pair of X and Y
    /// uniforms holds the rows of a flat transformation whose third number is the shift: _ViewX (2,
    /// 0, -1) takes x = 0.5 to 0. Flat outputs aren't blended across a triangle but come from one
    /// of its corners, so its corners should agree on page and values.
    /// </summary>
    const string Corners = """
        #version 330
        layout(location = 0) in vec2 cornerPosition;
        layout(location = 1) in vec4 cornerColor;
        layout(location = 2) in vec2 cornerUv;
        layout(location = 3) in vec2 cornerSpriteUv;
        layout(location = 4) in float cornerPage;
        layout(location = 5) in vec4 cornerValuesA;
        layout(location = 6) in vec4 cornerValuesB;
        flat out int pageNumber;
        flat out vec4 valuesA;
        flat out vec4 valuesB;
        out vec2 uv;
        out vec2 spriteUv;
        out vec4 tint;
        out vec2 maskUv;
        uniform vec4 _ViewX;
        uniform vec4 _ViewY;
        uniform vec4 _MaskX;
        uniform vec4 _MaskY;
        void main()
        {
            vec3 place = vec3(cornerPosition, 1);
            gl_Position = vec4(dot(_ViewX.xyz, place), dot(_ViewY.xyz, place), 0, 1);
            maskUv = vec2(dot(_MaskX.xyz, place), dot(_MaskY.xyz, place));
            uv = cornerUv;
            spriteUv = cornerSpriteUv;
            tint = cornerColor;
            pageNumber = int(cornerPage);
            valuesA = cornerValuesA;
            valuesB = cornerValuesB;
        }
        """;

    /// <summary>
    /// Has no #version, because Compile must write that and the defines ahead of it. The blank line
    /// at the end makes the next piece start on a line of its own.
    /// </summary>
    const string PixelStart = """
        flat in int pageNumber;
        flat in vec4 valuesA;
        flat in vec4 valuesB;
        in vec2 uv;
        in vec2 spriteUv;
        in vec4 tint;
        in vec2 maskUv;
        out vec4 _result;
        uniform sampler2D _MainTex;
        uniform float _Time;
        uniform float _ScreenRatio;

        """;

    /// <summary>
    /// The blank line at the start keeps #ifdef on its own line, even if the source ends without a
    /// line break. Outside the mask, "inside" is 0 and hides the pixel, while the clamp keeps the
    /// reading within _MaskRect. A threshold cuts the mask with an edge about a pixel wide: with
    /// threshold 0.5 and edge 0.2, alpha 0.4 gives 0, 0.5 gives 0.5 and 0.6 gives 1. The minimum of
    /// 0.001 prevents a division by zero where alpha is even. All four channels are scaled, as
    /// premultiplied colours need.
    /// </summary>
    const string PixelEnd = """

        #ifdef MASKED
        uniform sampler2D _MaskTex;
        uniform vec4 _MaskRect;
        uniform float _MaskThreshold;
        void main()
        {
            vec2 inside = step(0.0, maskUv) * step(maskUv, vec2(1.0));
            float shown = texture(_MaskTex, _MaskRect.xy + clamp(maskUv, 0.0, 1.0) * _MaskRect.zw).a * inside.x * inside.y;
            if (_MaskThreshold > 0.0)
            {
                float edge = max(fwidth(shown), 0.001);
                shown = clamp((shown - _MaskThreshold) / edge + 0.5, 0.0, 1.0);
            }
            _result = Pixel() * shown;
        }
        #else
        void main() { _result = Pixel(); }
        #endif
        """;

    readonly int[] locations, furtherPages;

    ShaderProgram(IDrawDevice device, int number, Shader shader, bool mixesPages)
    {
        Number = number;
        // Keeps the order of shader.Properties, so that an index fits both. Blending properties
        // get -1 because they are no uniforms.
        locations = [.. shader.Properties.Select(p => p.IsBlending ? -1 : device.FindUniform(number, p.Name))];
        TextureCount = shader.Properties.Where((p, i) => p.Kind == ShaderPropertyKind.Texture && locations[i] >= 0).Count();
        (ViewX, ViewY) = (device.FindUniform(number, "_ViewX"), device.FindUniform(number, "_ViewY"));
        (Time, ScreenRatio) = (device.FindUniform(number, "_Time"), device.FindUniform(number, "_ScreenRatio"));
        // When pages are mixed, Picture reads the first page from _Pages[0] and not from _MainTex.
        MainTex = device.FindUniform(number, mixesPages ? "_Pages[0]" : "_MainTex");
        furtherPages = [.. Enumerable.Range(1, DrawBatch.MostPages - 1).Select(page => device.FindUniform(number, $"_Pages[{page}]"))];
        (MaskTex, MaskRect, MaskThreshold) = (device.FindUniform(number, "_MaskTex"), device.FindUniform(number, "_MaskRect"), device.FindUniform(number, "_MaskThreshold"));
        (MaskX, MaskY) = (device.FindUniform(number, "_MaskX"), device.FindUniform(number, "_MaskY"));
    }

    public int Number { get; }
    public int ViewX { get; }
    public int ViewY { get; }
    public int Time { get; }
    public int ScreenRatio { get; }
    public int MainTex { get; }
    /// <summary>
    /// The mask's texture, rectangle and threshold are declared only in programs compiled with
    /// MASKED.
    /// </summary>
    public int MaskTex { get; }
    public int MaskRect { get; }
    public int MaskThreshold { get; }
    public int MaskX { get; }
    public int MaskY { get; }

    /// <summary>How many textures the program reads besides the main one and the mask.</summary>
    public int TextureCount { get; }

    /// <summary>The place of each property of the shader; -1 for one that the graphics card doesn't use.</summary>
    public ReadOnlySpan<int> Locations => locations;

    /// <summary>The places of a batch's second and later pages.</summary>
    public ReadOnlySpan<int> FurtherPages => furtherPages;

    public static ShaderProgram Compile(IDrawDevice device, Shader shader, string source, IEnumerable<string> keywords, bool masked, bool mixesPages)
    {
        var text = new StringBuilder("#version 330\n");
        var byIndex = mixesPages && device.IsSoftware;
        // GLSL 3.30 lets an array of samplers be indexed by constants only; this extension lifts
        // that, and has to be requested before any code.
        if (byIndex) text.Append("#extension GL_ARB_gpu_shader5 : require\n");
        foreach (var keyword in keywords) text.Append("#define ").Append(keyword).Append('\n');
        if (masked) text.Append("#define MASKED\n");
        text.Append(PixelStart);
        text.Append(mixesPages ? PictureOfPages(byIndex) : "vec4 Picture(vec2 place) { return texture(_MainTex, place); }\n");
        // Time, screen ratio and main texture are left out because PixelStart declares them
        // already.
        foreach (var property in shader.Properties)
            if (!property.IsBlending && property.Id != Shader.TimeId && property.Id != Shader.ScreenRatio && property.Id != Shader.MainTex)
                text.Append("uniform ").Append(TypeOf(property.Kind)).Append(' ').Append(property.Name).Append(";\n");

        var number = device.CreateProgram(Corners, $"{text}#line 1\n{source}{PixelEnd}", out var log);
        if (number != 0) return new(device, number, shader, mixesPages);
        EngineConsole.Error($"Shader {shader.Name} does not compile: {log}");
        // The same start and end with a Pixel() that gives magenta, so callers get a program even
        // for a broken source.
        number = device.CreateProgram(Corners, $"{text}vec4 Pixel() {{ return vec4(1, 0, 1, 1); }}{PixelEnd}", out _);
        return new(device, number, shader, mixesPages);
    }

    /// <summary>
    /// Writes the function that reads from the right page. A graphics card may shade several triangles at once and has to branch;
    /// without a card every branch would run, but one triangle is shaded at a time, so the page can be chosen by its index.
    /// </summary>
    static string PictureOfPages(bool byIndex)
    {
        var choice = byIndex ? "color = texture(_Pages[pageNumber], place);" : Choose(0, DrawBatch.MostPages);
        return $"uniform sampler2D _Pages[{DrawBatch.MostPages}];\nvec4 Picture(vec2 place) {{ vec4 color; {choice} return color; }}\n";

        // Halves the range until one page is left. For four pages it asks "< 2" and then "< 1" or
        // "< 3", so two comparisons find any page; three pages split into one and two.
        static string Choose(int first, int count) => count == 1
            ? $"color = texture(_Pages[{first}], place);"
            : $"if (pageNumber < {first + count / 2}) {{ {Choose(first, count / 2)} }} else {{ {Choose(first + count / 2, count - count / 2)} }}";
    }

    /// <summary>
    /// Int becomes a float as well, since materials keep their numbers in a Vector4.
    /// </summary>
    static string TypeOf(ShaderPropertyKind kind) => kind switch
    {
        ShaderPropertyKind.Float or ShaderPropertyKind.Int => "float",
        ShaderPropertyKind.Texture => "sampler2D",
        _ => "vec4"
    };
}
