using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A picture whose pixels code can read and write; the first row is the lowest.</summary>
public sealed class Texture2D : Texture
{
    static Texture2D? white;

    /// <summary>The pixels, not premultiplied; null while only the file or the graphics card holds the picture.</summary>
    Color32[]? pixels;
    readonly Action<Memory<byte>>? stored, storedFine;

    /// <summary>The picture for the graphics card, read on another thread or taken from the screen; null once the card has it.</summary>
    Task<Copy>? reading;
    bool pixelsChanged;

    /// <summary>Whether the graphics card has, or gets, the copy with twice the columns and rows.</summary>
    bool isFine;

    /// <summary>The bytes for the graphics card: premultiplied, with all smaller copies.</summary>
    readonly record struct Copy(PixelMemory Pixels, bool IsFine);

    public Texture2D(int width, int height, TextureFormat format = TextureFormat.RGBA32, bool mips = false)
    {
        if (width <= 0 || height <= 0) throw new ArgumentOutOfRangeException(nameof(width), $"A picture of {width} x {height} pixels");
        (Width, Height, Format, pixels, pixelsChanged) = (width, height, format, new Color32[width * height], true);
        if (mips) MipCount = MipLevels.All(width, height);
    }

    /// <summary>
    /// Makes a picture that is read only when somebody draws it or asks for its pixels. The function fills them in: red, green, blue, alpha,
    /// premultiplied, the top row first. Without a function, only what <see cref="Write"/> sends is defined.
    /// </summary>
    /// <param name="storedFine">The same picture with twice the columns and rows, for large windows.</param>
    internal Texture2D(int width, int height, Action<Memory<byte>>? stored, bool mips = false, Action<Memory<byte>>? storedFine = null)
    {
        (Width, Height, this.stored, this.storedFine) = (width, height, stored, storedFine);
        if (mips) MipCount = MipLevels.All(width, height);
    }

    /// <summary>The memory on the graphics card; four times as much for the finer copy.</summary>
    public override long Bytes => isFine ? base.Bytes * 4 : base.Bytes;

    bool WantsFine => storedFine is not null && pixels is null && Painter.WantsFinePictures;

    internal static Texture2D White
    {
        get
        {
            if (white) return white!;
            // Of the same kind as the pages with which it shares draw calls (see PictureMemory).
            white = new Texture2D(3, 3, mips: true) { Name = "White", HideFlags = HideFlags.KeepLoaded };
            Array.Fill(white.pixels!, new Color32(255, 255, 255));
            return white;
        }
    }

    /// <summary>Reads a PNG or JPEG file; null when the bytes are damaged.</summary>
    public static Texture2D? FromBytes(byte[] pngOrJpg)
    {
        var bytes = PictureCodec.Decode(pngOrJpg, out var width, out var height);
        if (bytes is null) return null;
        var texture = new Texture2D(width, height);
        PictureCodec.FlipRows(bytes, width * 4);
        MemoryMarshal.Cast<byte, Color32>(bytes).CopyTo(texture.pixels);
        return texture;
    }

    /// <summary>Takes a picture of a part of <see cref="Graphics.Target"/> or the screen, which only the graphics card will hold.</summary>
    public static Texture2D OfTarget(Rect part)
    {
        var texture = new Texture2D((int)part.width, (int)part.height, stored: null, mips: true);
        var (width, height, levels) = (texture.Width, texture.Height, texture.MipCount);
        var copy = new PixelMemory(MipLevels.Bytes(width, height, levels));
        Painter.ReadPremultiplied(Graphics.Target, new((int)part.x, (int)part.y, width, height), copy.GetSpan()[..(width * height * 4)]);
        MipLevels.Build(copy.Memory, width, height, levels);
        texture.reading = Task.FromResult(new Copy(copy, IsFine: false));
        return texture;
    }

    public byte[] EncodePng()
    {
        var rows = MemoryMarshal.AsBytes<Color32>(Pixels()).ToArray();
        PictureCodec.FlipRows(rows, Width * 4);
        return PictureCodec.EncodePng(rows, Width, Height);
    }

    public Color32[] GetPixels() => Pixels().ToArray();

    /// <summary>Replaces all pixels; the change shows after <see cref="Apply"/>.</summary>
    public void SetPixels(Color32[] pixels)
    {
        if (pixels.Length != Width * Height) throw new ArgumentException($"{pixels.Length} pixels for a picture of {Width} x {Height}");
        this.pixels = pixels.ToArray();
    }

    /// <summary>The colour at a place from 0 to 1, mixed from the pixels around it.</summary>
    public Color Sample(float u, float v)
    {
        var all = Pixels();
        var (x, y) = (u * Width - 0.5f, v * Height - 0.5f);
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (right, up) = (x - left, y - low);
        return (At(left, low) * (1 - right) + At(left + 1, low) * right) * (1 - up)
            + (At(left, low + 1) * (1 - right) + At(left + 1, low + 1) * right) * up;

        Color At(int column, int row) => all[Inside(row, Height) * Width + Inside(column, Width)];
        int Inside(int i, int length) => Wrap == WrapMode.Repeat ? (i % length + length) % length : Math.Clamp(i, 0, length - 1);
    }

    /// <summary>Copies pixels from <see cref="Graphics.Target"/> or the screen; parts outside of either picture are left out.</summary>
    public void ReadTarget(Rect source, int x, int y)
    {
        var target = Graphics.Target;
        var (fullWidth, fullHeight) = target ? (target!.Width, target.Height) : (Screen.Width, Screen.Height);
        var left = Math.Max(Math.Max((int)source.x, 0), (int)source.x - x);
        var low = Math.Max(Math.Max((int)source.y, 0), (int)source.y - y);
        var width = Math.Min(Math.Min((int)source.xMax, fullWidth), (int)source.x - x + Width) - left;
        var height = Math.Min(Math.Min((int)source.yMax, fullHeight), (int)source.y - y + Height) - low;
        if (width <= 0 || height <= 0) return;

        var read = new Color32[width * height];
        Painter.ReadPixels(target, new(left, low, width, height), read);
        var all = Pixels();
        var (toX, toY) = (x + left - (int)source.x, y + low - (int)source.y);
        for (var row = 0; row < height; row++)
            read.AsSpan(row * width, width).CopyTo(all.AsSpan((toY + row) * Width + toX));
    }

    /// <summary>Lets changed pixels be sent to the graphics card when the picture is next drawn.</summary>
    public void Apply() => pixelsChanged = true;

    internal override EngineObject CopyAsset()
    {
        var copy = new Texture2D(Width, Height, Format, MipCount > 1) { Name = Name, Wrap = Wrap, Filter = Filter };
        copy.SetPixels(Pixels());
        return copy;
    }

    private protected override void Upload(IDrawDevice device)
    {
        var wantsOther = Handle != 0 && isFine != WantsFine;
        if (Handle != 0 && !pixelsChanged && !wantsOther) return;
        // The window's size has changed: the present copy stays until the other one has been read.
        if (wantsOther && !pixelsChanged && !(reading ??= Task.Run(ForDevice)).IsCompleted) return;
        pixelsChanged = false;
        if (MipCount > 1) Free();
        var copy = reading is null || pixels is not null ? ForDevice() : reading.GetAwaiter().GetResult();
        using IDisposable read = copy.Pixels;
        (reading, isFine) = (null, copy.IsFine);
        if (Handle != 0) device.UpdateTexture(Handle, 0, 0, Width, Height, copy.Pixels.GetSpan());
        else if (isFine) Handle = device.CreateTexture(Width * 2, Height * 2, copy.Pixels.GetSpan(), MipCount + 1);
        else Handle = device.CreateTexture(Width, Height, copy.Pixels.GetSpan(), MipCount);
    }

    internal override Task ReadAhead()
    {
        // Without a window or a reader of pixels, no picture is read at all.
        if (Handle != 0 && isFine == WantsFine || pixels is not null || stored is null || !Painter.Device.IsWatched) return Task.CompletedTask;
        return reading ??= Task.Run(ForDevice);
    }

    /// <summary>Sends premultiplied pixels of a part, row by row, straight to the graphics card; glyph pages keep no copy.</summary>
    internal void Write(int x, int y, int width, int height, ReadOnlySpan<Color32> premultiplied)
    {
        Painter.Device.UpdateTexture(Ready(Painter.Device), x, y, width, height, MemoryMarshal.AsBytes(premultiplied));
    }

    Copy ForDevice()
    {
        if (pixels is null && stored is null) return new(new(0), IsFine: false);
        var isFine = WantsFine;
        var (width, height, levels) = isFine ? (Width * 2, Height * 2, MipCount + 1) : (Width, Height, MipCount);
        var copy = new PixelMemory(MipLevels.Bytes(width, height, levels));
        var picture = copy.Memory[..(width * height * 4)];
        if (pixels is null) ReadStored(isFine ? storedFine : stored, picture, width);
        else
        {
            var colors = MemoryMarshal.Cast<byte, Color32>(picture.Span);
            pixels.CopyTo(colors);
            PictureCodec.Premultiply(colors);
        }
        MipLevels.Build(copy.Memory, width, height, levels);
        return new(copy, isFine);
    }

    Color32[] Pixels()
    {
        if (pixels is not null) return pixels;
        var read = new Color32[Width * Height];
        if (stored is null && (Handle != 0 || reading is not null)) Painter.ReadTexture(this, read);
        else
        {
            var bytes = new byte[read.Length * 4];
            ReadStored(stored, bytes, Width);
            bytes.CopyTo(MemoryMarshal.AsBytes(read.AsSpan()));
            PictureCodec.Unpremultiply(read);
        }
        return pixels = read;
    }

    void ReadStored(Action<Memory<byte>>? read, Memory<byte> picture, int width)
    {
        try
        {
            read?.Invoke(picture);
            PictureCodec.FlipRows(picture.Span, width * 4);
        }
        catch (Exception exception)
        {
            EngineConsole.Error($"The picture {Name} cannot be read: {exception.GetBaseException().Message}");
            picture.Span.Clear();
        }
    }
}
