namespace Engine;

/// <summary>What a camera films: a sprite wider than 4:3, and how far the view has moved over it, from 0 at the left to 1.</summary>
public readonly record struct CameraView(string Picture, float Pan);

/// <summary>Provides the cameras of the device. The engine opens no real one; the program may bring some that film drawings.</summary>
public interface ICameraDriver
{
    IReadOnlyList<CameraDevice> Devices { get; }

    /// <param name="seconds">How long the camera has been on.</param>
    CameraView Look(string device, float seconds);
}

/// <summary>The live picture of one of the <see cref="Device.Cameras"/>. It is 4:3 and as large as fits into the wanted size.</summary>
public sealed class CameraTexture : RenderTexture
{
    readonly Action stream;
    float startTime;
    bool isStreaming;

    public CameraTexture(string device, int width, int height) : base(Math.Min(width, height * 4 / 3), Math.Min(height, width * 3 / 4))
    {
        Name = device;
        stream = Stream;
    }

    public bool IsPlaying { get; private set; }

    /// <summary>The degrees by which the picture is turned.</summary>
    public int Rotation => 0;

    /// <summary>Starts the camera; does nothing when there is no such device.</summary>
    public void Play()
    {
        if (IsPlaying || !Device.Cameras.Any(camera => camera.Name == Name)) return;
        IsPlaying = true;
        startTime = Time.UnscaledNow;
        if (!isStreaming) Stream();
    }

    /// <summary>Stops the camera and frees its picture.</summary>
    public void Stop()
    {
        IsPlaying = false;
        Free();
    }

    internal override void Release() => Stop();

    /// <summary>Draws the picture once a frame, before anything else is drawn.</summary>
    void Stream()
    {
        isStreaming = IsPlaying;
        if (!IsPlaying) return;
        Application.Post(stream);
        if (Device.CameraDriver?.Look(Name, Time.UnscaledNow - startTime) is not { } view || Resources.Load<Sprite>(view.Picture) is not { } sprite) return;
        var whole = sprite.UV;
        var width = whole.width * Math.Min(sprite.Rect.height * Width / Height / sprite.Rect.width, 1);
        Graphics.Copy(sprite.Texture, new Rect(whole.x + (whole.width - width) * view.Pan, whole.y, width, whole.height), this);
    }
}
