using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Sets the picture that stands for the window in its title bar and in the task bar.</summary>
internal static class WindowIcon
{
    public static unsafe void Show(string path)
    {
        // When pictures are missing, the program is already about to quit.
        if (Application.QuitCode is not null) return;
        if (Resources.Load<Texture>(path) is not Texture2D picture)
        {
            EngineConsole.Warning($"There is no picture {path} for the window's icon");
            return;
        }
        var rows = MemoryMarshal.AsBytes<Color32>(picture.GetPixels()).ToArray();
        PictureCodec.FlipRows(rows, picture.Width * 4);
        fixed (byte* start = rows)
            Raylib.SetWindowIcon(new() { Data = start, Width = picture.Width, Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }
}
