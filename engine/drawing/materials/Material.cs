/*
 * Looks up a number, vector or colour first in the material's own PropertySheet and then among the
 * defaults that the shader declares. All of these pass through SetVector as a Vector4, textures
 * are kept beside them, and names become numbers through Shader.Id. Two results are derived from
 * this state and kept: Variant, worked out anew when the set of keywords changes, and Blending,
 * which SetVector and CopyPropertiesFrom drop so that the next reader works it out again.
 */
namespace Engine;

/// <summary>A shader together with the values, textures and keywords that it draws with.</summary>
public sealed class Material : EngineObject
{
    const int One = 1, SourceAlpha = 5;

    static Material? plain;

    readonly Shader shader;
    /// <summary>
    /// May hold keywords that the shader doesn't declare; VariantOf gives those no bit.
    /// </summary>
    readonly HashSet<string> keywords = [];
    BlendState? blending;

    public Material(Shader shader) => (this.shader, Name) = (shader, shader.Name);

    public Material(Material source)
    {
        (shader, Name) = (source.shader, source.Name);
        CopyPropertiesFrom(source);
    }

    /// <summary>The material of everything that has none of its own.</summary>
    internal static Material Default => plain ? plain! : plain = new(Shader.Plain) { Name = "Default", HideFlags = HideFlags.KeepLoaded };

    public Shader Shader => shader;
    public Texture? MainTexture { get => GetTexture(Shader.MainTex); set => SetTexture(Shader.MainTex, value); }
    public Color Color { get => GetColor(Shader.ColorId); set => SetColor(Shader.ColorId, value); }

    internal PropertySheet Sheet { get; } = new();

    /// <summary>The keywords that are on, as one bit for each keyword of the shader.</summary>
    internal int Variant { get; private set; }
    internal BlendState Blending => blending ??= ReadBlending();

    public bool Has(string name) => Has(Shader.Id(name));
    public bool Has(int name) => shader.Has(name) || Sheet.Has(name);

    public void EnableKeyword(string keyword)
    {
        if (keywords.Add(keyword)) Variant = shader.VariantOf(keywords);
    }

    public void DisableKeyword(string keyword)
    {
        if (keywords.Remove(keyword)) Variant = shader.VariantOf(keywords);
    }

    /// <summary>Takes over the values and keywords of another material.</summary>
    public void CopyPropertiesFrom(Material other)
    {
        // Copying onto itself would empty the sheet and the keywords before they are read.
        if (ReferenceEquals(other, this)) return;
        Sheet.CopyFrom(other.Sheet);
        keywords.Clear();
        // Variant is worked out below rather than copied, because the other shader may give the
        // same keywords other bits.
        keywords.UnionWith(other.keywords);
        (Variant, blending) = (shader.VariantOf(keywords), null);
    }

    public void SetFloat(string name, float value) => SetFloat(Shader.Id(name), value);
    public void SetInt(string name, int value) => SetInt(Shader.Id(name), value);
    public void SetVector(string name, Vector4 value) => SetVector(Shader.Id(name), value);
    public void SetColor(string name, Color value) => SetColor(Shader.Id(name), value);
    public void SetTexture(string name, Texture? value) => SetTexture(Shader.Id(name), value);
    public float GetFloat(string name) => GetFloat(Shader.Id(name));
    public Vector4 GetVector(string name) => GetVector(Shader.Id(name));
    public Color GetColor(string name) => GetColor(Shader.Id(name));
    public Texture? GetTexture(string name) => GetTexture(Shader.Id(name));

    public void SetFloat(int name, float value) => SetVector(name, new(value, 0, 0, 0));
    /// <summary>
    /// The number is kept as a float, so whole numbers are exact only up to 16,777,216.
    /// </summary>
    public void SetInt(int name, int value) => SetVector(name, new(value, 0, 0, 0));

    public void SetVector(int name, Vector4 value)
    {
        Sheet.Set(name, value);
        blending = null;
    }

    public void SetColor(int name, Color value) => SetVector(name, value);
    /// <summary>
    /// Null is stored as an entry too: afterwards Has is true and GetTexture gives null.
    /// </summary>
    public void SetTexture(int name, Texture? value) => Sheet.Set(name, default, value);
    public float GetFloat(int name) => GetVector(name).X;
    public Vector4 GetVector(int name) => Sheet.Value(name, shader.DefaultOf(name));
    public Color GetColor(int name) => GetVector(name);
    public Texture? GetTexture(int name) => Sheet.TryGet(name, out _, out var texture) ? texture : null;

    internal override EngineObject CopyAsset() => new Material(this);

    /// <summary>
    /// Only the source factor of the colour is replaced: a _SrcBlend of 5 becomes 1, since
    /// otherwise alpha would be multiplied in twice. The factors for alpha pass unchanged.
    /// </summary>
    BlendState ReadBlending()
    {
        var plain = BlendState.Default;
        // Shaders give premultiplied colours, so "times source alpha" has been applied already.
        var source = Number(Shader.SrcBlend, plain.Source);
        if (source == SourceAlpha) source = One;
        return new(
            Number(Shader.BlendOp, plain.Operation), source, Number(Shader.DstBlend, plain.Target),
            Number(Shader.SrcBlendA, plain.SourceAlpha), Number(Shader.DstBlendA, plain.TargetAlpha));

        // Takes the material's own value, else the shader's declared default, else the number from
        // BlendState.Default. Shader.Has is asked first because DefaultOf gives zero for an
        // undeclared name, which would hide the last choice.
        int Number(int name, int otherwise) => (int)Sheet.Value(name, shader.Has(name) ? shader.DefaultOf(name) : new(otherwise, 0, 0, 0)).X;
    }
}
