namespace Engine;

public static class ScreenCapture
{
    /// <summary>Writes the picture at the end of this frame.</summary>
    public static void Save(string pngPath) => throw new NotImplementedException();

    /// <summary>Only while routines run that wait for the end of the frame.</summary>
    public static Texture2D ToTexture() => throw new NotImplementedException();
}
