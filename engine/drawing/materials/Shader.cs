using System.Globalization;

namespace Engine;

/// <summary>
/// Says how pixels are coloured: a file below content/Shaders with a function "vec4 Pixel()" that gives a premultiplied colour.
/// Lines "//! float _Progress 0", "//! color _Tint 1 1 1 1", "//! vector _Focus", "//! texture _RampTex" declare properties with their
/// defaults, "//! keyword UI_GRAYSCALE" a variant. It can use uv, spriteUv, tint, valuesA, valuesB, Picture(uv), _Time, _ScreenRatio.
/// A shader that reads _MainTex itself instead of calling Picture costs a draw call at every change of page.
/// </summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, int> ids = [];

    internal static readonly int MainTex = Id("_MainTex"), ColorId = Id("_Color"), TimeId = Id("_Time"), ScreenRatio = Id("_ScreenRatio"),
        BlendOp = Id("_BlendOp"), SrcBlend = Id("_SrcBlend"), DstBlend = Id("_DstBlend"), SrcBlendA = Id("_SrcBlendA"), DstBlendA = Id("_DstBlendA");

    /// <summary>The shader of sprites and interface alike: it multiplies the picture, the colour of the corners and "_Color".</summary>
    internal static readonly Shader Plain = new("Sprites/Default", """
        //! color _Color 1 1 1 1
        vec4 Pixel() { return Picture(uv) * tint * vec4(_Color.rgb * _Color.a, _Color.a); }
        """);

    internal static readonly Shader Copy = new("Copy", "vec4 Pixel() { return Picture(uv); }");
    static readonly Shader interfacePlain = new("UI/Default", Plain.source);

    readonly string source;
    readonly List<ShaderProperty> properties = [];
    readonly List<string> keywords = [];
    readonly Dictionary<int, ShaderProgram> programs = [];
    int deviceNumber;

    internal Shader(string name, string source)
    {
        (Name, this.source) = (name, source);
        // Programs stay on the device once they are compiled: a shader that was loaded again would add another set each time.
        HideFlags = HideFlags.KeepLoaded;
        foreach (var line in source.AsSpan().EnumerateLines())
            if (line.TrimStart().StartsWith("//!"))
                Declare(line.TrimStart()[3..].ToString());
        CanMixPages = !source.Contains("_MainTex", StringComparison.Ordinal)
            && properties.Count(property => property.Kind == ShaderPropertyKind.Texture) <= ShaderProgram.MostTexturesBesidePages;
    }

    internal IReadOnlyList<ShaderProperty> Properties => properties;

    /// <summary>Whether one draw call with this shader can read from several pages.</summary>
    internal bool CanMixPages { get; }

    /// <summary>Finds a shader by its name; null when there is no such file. One that doesn't compile draws in magenta.</summary>
    public static Shader? Find(string name)
    {
        if (name == Plain.Name) return Plain;
        if (name == interfacePlain.Name) return interfacePlain;
        // Not Load<Shader>: the content check would look for files of the built-in ones.
        return name == Copy.Name ? Copy : (Shader?)Resources.Load("Shaders/" + name, typeof(Shader));
    }

    /// <summary>Turns a property's name into a number, the same for all shaders.</summary>
    public static new int Id(string name)
    {
        if (ids.TryGetValue(name, out var id)) return id;
        return ids[name] = ids.Count + 1;
    }

    internal bool Has(int name) => name == MainTex || properties.Exists(p => p.Id == name);

    internal Vector4 DefaultOf(int name)
    {
        foreach (var property in properties)
            if (property.Id == name)
                return property.Default;
        return default;
    }

    internal int VariantOf(HashSet<string> on)
    {
        var bits = 0;
        for (var i = 0; i < keywords.Count; i++)
            if (on.Contains(keywords[i])) bits |= 1 << i;
        return bits;
    }

    /// <summary>The program for a set of keywords, with or without a mask, for one page or several; compiled at first use.</summary>
    internal ShaderProgram Program(IDrawDevice device, int variant, bool masked, bool mixesPages)
    {
        if (deviceNumber != Painter.DeviceNumber)
        {
            programs.Clear();
            deviceNumber = Painter.DeviceNumber;
        }
        var key = variant << 2 | (mixesPages ? 2 : 0) | (masked ? 1 : 0);
        return programs.TryGetValue(key, out var program) ? program : programs[key] = Compile(device, variant, masked, mixesPages);
    }

    ShaderProgram Compile(IDrawDevice device, int variant, bool masked, bool mixesPages) =>
        ShaderProgram.Compile(device, this, source, keywords.Where((_, i) => (variant >> i & 1) != 0), masked, mixesPages);

    void Declare(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words is ["keyword", var keyword]) keywords.Add(keyword);
        else if (words is [var type, var name, .. var numbers]
            && Enum.TryParse<ShaderPropertyKind>(type, ignoreCase: true, out var kind) && TryNumbers(numbers, out var value))
            properties.Add(new(Id(name), name, kind, value));
        else EngineConsole.Error($"Shader {Name}: cannot read the line \"//!{line}\"");
    }

    static bool TryNumbers(ReadOnlySpan<string> words, out Vector4 value)
    {
        value = default;
        for (var i = 0; i < words.Length; i++)
        {
            if (i > 3 || !float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) return false;
            value[i] = number;
        }
        return true;
    }
}

internal enum ShaderPropertyKind { Float, Int, Color, Vector, Texture }

internal readonly record struct ShaderProperty(int Id, string Name, ShaderPropertyKind Kind, Vector4 Default)
{
    public bool IsBlending => Name is "_BlendOp" or "_SrcBlend" or "_DstBlend" or "_SrcBlendA" or "_DstBlendA";
}
