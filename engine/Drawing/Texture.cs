/*
 * Common base of pictures on the graphics card: size, mip count and format are set only from
 * within the engine's assembly, while wrapping and filtering are open to all callers.
 */
namespace Engine;

public enum TextureFormat { RGBA32, Alpha8 }
public enum WrapMode { Clamp, Repeat }
public enum FilterMode { Point, Bilinear, Trilinear }

/// <summary>A picture that the graphics card can read.</summary>
public class Texture : EngineObject
{
    public int Width { get; internal set; }
    public int Height { get; internal set; }
    public int MipCount { get; internal set; } = 1;
    public TextureFormat Format { get; internal set; }
    public WrapMode Wrap { get; set; }
    public FilterMode Filter { get; set; } = FilterMode.Bilinear;

    public static void AllLoaded(List<Texture> found) => throw new NotImplementedException();
}
