namespace Engine;

/// <summary>The live picture of a camera of the device. No device here has one, so it never plays.</summary>
public sealed class CameraTexture : Texture
{
    public CameraTexture(string device, int width, int height) => (Name, Width, Height) = (device, width, height);

    public bool IsPlaying => false;

    /// <summary>Degrees by which the picture lies turned.</summary>
    public int Rotation => 0;
    public bool IsMirrored => false;

    public void Play() { }
    public void Stop() { }
}
