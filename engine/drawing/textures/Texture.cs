namespace Engine;

public enum TextureFormat { RGBA32, Alpha8 }
public enum WrapMode { Clamp, Repeat }
public enum FilterMode { Point, Bilinear, Trilinear }

/// <summary>A picture that the graphics card can read.</summary>
public class Texture : EngineObject
{
    static readonly List<WeakReference<Texture>> loaded = [];

    WrapMode wrap;
    FilterMode filter = FilterMode.Bilinear;
    bool samplingChanged = true;
    int deviceNumber;

    private protected Texture()
    {
        lock (loaded)
        {
            if (loaded.Count > 64 && loaded.Count == loaded.Capacity) loaded.RemoveAll(t => !t.TryGetTarget(out var texture) || !texture);
            loaded.Add(new(this));
        }
    }

    ~Texture()
    {
        if (Handle != 0 && IsOnDevice) Painter.FreeLater(Handle, 0);
    }

    public int Width { get; internal set; }
    public int Height { get; internal set; }
    public int MipCount { get; internal set; } = 1;
    public TextureFormat Format { get; internal set; }

    public WrapMode Wrap
    {
        get => wrap;
        set => (wrap, samplingChanged) = (value, samplingChanged || value != wrap);
    }

    public FilterMode Filter
    {
        get => filter;
        set => (filter, samplingChanged) = (value, samplingChanged || value != filter);
    }

    /// <summary>The texture's number on the graphics card, which tells textures apart in reports; 0 when it isn't there.</summary>
    public int DeviceId => IsOnDevice ? Handle : 0;

    /// <summary>The memory that the texture takes on the graphics card; its smaller copies add a third.</summary>
    public virtual long Bytes => 4L * Width * Height * (MipCount > 1 ? 4 : 3) / 3;

    /// <summary>The texture's number on the device; 0 until it is first drawn.</summary>
    internal int Handle { get; private protected set; }

    private protected bool IsOnDevice => deviceNumber == Painter.DeviceNumber;

    public static void AllLoaded(List<Texture> found)
    {
        found.Clear();
        lock (loaded)
            foreach (var reference in loaded)
                if (reference.TryGetTarget(out var texture) && texture)
                    found.Add(texture);
    }

    /// <summary>The memory that all textures take on the graphics card now.</summary>
    public static long BytesOnDevice()
    {
        List<Texture> all = [];
        AllLoaded(all);
        return all.Where(texture => texture.DeviceId != 0).Sum(texture => texture.Bytes);
    }

    /// <summary>Sends the picture to the device if need be, and returns its number there.</summary>
    internal int Ready(IDrawDevice device)
    {
        if (!IsOnDevice)
        {
            Forget();
            deviceNumber = Painter.DeviceNumber;
        }
        Upload(device);
        if (samplingChanged && Handle != 0) device.SetSampling(Handle, wrap, filter, MipCount > 1);
        samplingChanged = false;
        return Handle;
    }

    /// <summary>Frees the memory on the device. When the texture is drawn again, it is sent again where it still can.</summary>
    internal virtual void Free()
    {
        if (Handle != 0) Painter.FreeLater(Handle, 0);
        (Handle, samplingChanged) = (0, true);
    }

    internal override void Release() => Free();

    /// <summary>Begins to read a stored picture on another thread, so that it is there when it is drawn.</summary>
    internal virtual Task ReadAhead() => Task.CompletedTask;

    private protected virtual void Upload(IDrawDevice device) { }

    /// <summary>Forgets the texture's number, since its device is gone.</summary>
    private protected virtual void Forget() => (Handle, samplingChanged) = (0, true);
}
