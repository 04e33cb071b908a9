/*
 * Joins a texture on the device with a target for drawing into it, both created on first use.
 * ReadyTarget lets the base class create the texture through Upload, then makes the target from
 * its Handle. Temporary and the static Release share a small pool, so that pictures of equal size
 * are used again.
 */
namespace Engine;

/// <summary>A picture that cameras can draw into.</summary>
public class RenderTexture : Texture
{
    const int MostSpare = 8;
    static readonly List<RenderTexture> spare = [];

    int target;

    public RenderTexture(int width, int height)
    {
        if (width <= 0 || height <= 0) throw new ArgumentOutOfRangeException(nameof(width), $"A picture of {width} x {height} pixels");
        (Width, Height) = (width, height);
    }

    ~RenderTexture()
    {
        // After a change of device the old number could belong to something else, so only a
        // current one is freed.
        if (target != 0 && IsOnDevice) Painter.FreeLater(0, target);
    }

    /// <summary>Lends a cleared picture of the given size, to be given back with <see cref="Release(RenderTexture)"/>.</summary>
    public static RenderTexture Temporary(int width, int height)
    {
        var found = spare.FindIndex(t => t.Width == width && t.Height == height);
        if (found < 0) return new(width, height);
        var texture = spare[found];
        spare.RemoveAt(found);
        Painter.Clear(texture, Color.Clear);
        return texture;
    }

    public static void Release(RenderTexture? texture)
    {
        // A picture given back twice must not enter the pool twice, or two borrowers would draw
        // into it.
        if (!texture || spare.Contains(texture!)) return;
        if (Graphics.Target == texture) Graphics.Target = null;
        if (spare.Count == MostSpare)
        {
            // The picture that has waited longest goes; if somebody still draws into it, it is
            // created again, blank.
            spare[0].Free();
            spare.RemoveAt(0);
        }
        spare.Add(texture!);
    }

    /// <summary>The device's number for drawing into the picture; creates it if need be.</summary>
    internal int ReadyTarget(IDrawDevice device)
    {
        // This comes first, as it sets Handle and, after a change of device, resets target to 0.
        Ready(device);
        if (target == 0) target = device.CreateTarget(Handle);
        return target;
    }

    internal override void Free()
    {
        if (target != 0) Painter.FreeLater(0, target);
        target = 0;
        base.Free();
    }

    private protected override void Forget()
    {
        base.Forget();
        target = 0;
    }

    private protected override void Upload(IDrawDevice device)
    {
        // An existing texture holds what was drawn, which a new upload would lose.
        if (Handle != 0) return;
        var blank = new PixelMemory(Width * Height * 4);
        using IDisposable memory = blank;
        // New PixelMemory has undefined content, so it is cleared to start transparent.
        blank.GetSpan().Clear();
        Handle = device.CreateTexture(Width, Height, blank.GetSpan(), 1);
    }
}
