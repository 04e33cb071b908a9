/*
 * Gives a graphic a material from a shared cache, chosen by blend mode and, if wanted, by a colour
 * ramp and its strength. Enabling the component or changing a setting leads to SetMaterial, which
 * asks GetCachedMaterial for the material that belongs to the current settings. That method turns
 * the settings into a text key and builds a material only when the cache has none for it. Ramp
 * textures have a cache of their own, so materials that differ only in blend mode or strength use
 * the same texture. Cached materials are shared between components, so changing one changes every
 * picture that uses it.
 */
using System.Text;

namespace Varnok;

/// <summary>
/// Draws a picture with another blend mode, or replaces its shades of grey with a range of colours. Pictures with the same settings
/// share a material.
/// </summary>
public class UIEffect : UIComponent
{
    const string SHADER_NAME = "UI/Effect";
    const int RAMP_WIDTH = 256;

    static readonly Dictionary<string, Material> materialCache = [];
    static readonly Dictionary<string, Texture> rampCache = [];
    /// <summary>
    /// Shared by RampKey and GetCachedMaterial, and both clear it first, so neither may call the
    /// other while its own text is half built.
    /// </summary>
    static readonly StringBuilder keyBuilder = new();

    [Setting("blendMode")] BlendMode blendMode;
    [Setting("useGrayscale")] bool useGrayscale;
    [Setting("grayscaleRamp")] Gradient? grayscaleRamp = new(new GradientKey(0, Color.White), new GradientKey(1, Color.White));
    [Setting("grayscaleStrength")] float grayscaleStrength = 1;

    Graphic? graphic;

    public BlendMode BlendMode
    {
        get => blendMode;
        set
        {
            if (blendMode == value) return;
            blendMode = value;
            SetMaterial();
        }
    }

    public bool UseGrayscale
    {
        get => useGrayscale;
        set
        {
            useGrayscale = value;
            SetMaterial();
        }
    }

    public Gradient? GrayscaleRamp
    {
        get => grayscaleRamp;
        set
        {
            grayscaleRamp = value;
            // Without grayscale the ramp isn't part of the material. The new one is kept, and the
            // UseGrayscale setter applies it later.
            if (useGrayscale) SetMaterial();
        }
    }

    public float GrayscaleStrength
    {
        get => grayscaleStrength;
        set
        {
            // Values outside 0 to 1 are pulled to the nearer end, so 1.5 is stored as 1.
            grayscaleStrength = Math.Clamp(value, 0, 1);
            if (useGrayscale) SetMaterial();
        }
    }

    protected override void OnEnable() => SetMaterial();

    protected override void OnDisable()
    {
        // Null if SetMaterial never got as far as finding a graphic.
        if (!graphic) return;
        // Must come before the material is cleared, or that change would call SetMaterial.
        graphic.MaterialDirty -= SetMaterial;
        graphic.Material = null;
    }

    void SetMaterial()
    {
        // Setters may run while the component is off; OnEnable then applies whatever they stored.
        if (!IsActiveAndEnabled) return;
        graphic ??= GetComponent<Graphic>() ?? Node.AddComponent<Image>();
        // Setting the material would call this method again.
        graphic.MaterialDirty -= SetMaterial;
        graphic.Material = GetCachedMaterial();
        graphic.MaterialDirty += SetMaterial;
    }

    Material? GetCachedMaterial()
    {
        // Must run before the key is begun, because RampKey empties the same builder. A missing
        // ramp gives an empty text, and the material is then made without grayscale.
        var ramp = useGrayscale && grayscaleRamp != null ? RampKey(grayscaleRamp) : "";
        keyBuilder.Clear().Append(blendMode);
        // Additive at strength 0.5 gives "Additive:", the ramp's text, then ":0.5"; without
        // grayscale the key is just "Additive".
        if (useGrayscale) keyBuilder.Append(':').Append(ramp).Append(':').Append(grayscaleStrength);
        var key = keyBuilder.ToString();
        if (materialCache.TryGetValue(key, out var cached) && cached) return cached;
        if (Shader.Find(SHADER_NAME) is not { } shader)
        {
            LogSystem.Error("Shader not found. " + SHADER_NAME);
            return null;
        }
        var material = new Material(shader) { Name = key };
        SetBlendMode(material, blendMode);
        if (ramp.Length > 0) SetGrayscale(material, ramp, grayscaleRamp!, grayscaleStrength);
        return materialCache[key] = material;
    }

    static void SetBlendMode(Material material, BlendMode blendMode)
    {
        // A new blend mode needs a row here, or making its material throws before anything is
        // cached.
        var (operation, source, destination, sourceAlpha, destinationAlpha) = blendMode switch
        {
            BlendMode.Default => (0, 1, 10, 1, 1),
            BlendMode.Additive => (0, 5, 1, 0, 1),
            BlendMode.Multiply => (0, 2, 10, 1, 1),
            BlendMode.Screen => (0, 4, 1, 1, 1),
            BlendMode.Lighten => (4, 1, 1, 1, 1),
            _ => throw new ArgumentOutOfRangeException(nameof(blendMode)),
        };
        material.SetInt("_BlendOp", operation);
        material.SetInt("_SrcBlend", source);
        material.SetInt("_DstBlend", destination);
        material.SetInt("_SrcBlendA", sourceAlpha);
        material.SetInt("_DstBlendA", destinationAlpha);
    }

    static void SetGrayscale(Material material, string rampKey, Gradient ramp, float strength)
    {
        if (!rampCache.TryGetValue(rampKey, out var texture) || !texture) rampCache[rampKey] = texture = DrawRamp(ramp);
        material.SetFloat("_UseUIGrayscale", 1);
        material.EnableKeyword("UI_GRAYSCALE");
        material.SetTexture("_RampTex", texture);
        material.SetFloat("_GrayscaleStrength", strength);
    }

    static string RampKey(Gradient ramp)
    {
        keyBuilder.Clear();
        foreach (var (time, color) in ramp.Keys) keyBuilder.Append(time).Append('=').Append(color).Append(':');
        return keyBuilder.ToString();
    }

    static Texture DrawRamp(Gradient ramp)
    {
        var pixels = new Color32[RAMP_WIDTH];
        // The float divisor keeps the division from being a whole-number one: pixel 0 is time 0,
        // pixel 51 is 0.2 and pixel 255 is exactly 1.
        for (var i = 0; i < RAMP_WIDTH; i++) pixels[i] = ramp.Evaluate(i / (RAMP_WIDTH - 1f));
        var texture = new Texture2D(RAMP_WIDTH, 1) { Wrap = WrapMode.Clamp };
        texture.SetPixels(pixels);
        texture.Apply();
        return texture;
    }
}

public enum BlendMode { Default, Additive, Multiply, Screen, Lighten }
