namespace Engine;

public static class ScreenCapture
{
    static readonly List<string> wanted = [];

    /// <summary>Writes a picture of the screen at the end of this frame.</summary>
    public static void Save(string pngPath) => wanted.Add(pngPath);

    /// <summary>Copies the screen into a texture. Works only in routines that wait for the end of the frame.</summary>
    public static Texture2D ToTexture()
    {
        var texture = new Texture2D(Screen.Width, Screen.Height) { Name = "Screen" };
        texture.SetPixels(Read(new(0, 0, Screen.Width, Screen.Height)));
        return texture;
    }

    /// <summary>Reads pixels of a part of the screen, the lowest row first. Works only at the end of the frame.</summary>
    public static Color32[] Read(Rect part)
    {
        var pixels = new Color32[(int)part.width * (int)part.height];
        Painter.ReadPixels(null, new((int)part.x, (int)part.y, (int)part.width, (int)part.height), pixels);
        return pixels;
    }

    /// <summary>Writes the pictures that were asked for, when everything is drawn and before it is shown.</summary>
    internal static void SaveWanted()
    {
        if (wanted.Count == 0) return;
        if (!Painter.Device.IsWatched)
        {
            EngineConsole.Warning($"Nothing is drawn here, so there is no picture for {string.Join(", ", wanted)}");
            wanted.Clear();
            return;
        }
        try
        {
            var file = ToTexture().EncodePng();
            foreach (var path in wanted)
            {
                if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
                File.WriteAllBytes(path, file);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            EngineConsole.Error($"The picture of the screen could not be saved: {e.Message}");
        }
        wanted.Clear();
    }
}
